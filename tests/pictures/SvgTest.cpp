/*
 * Reads scraps of SVG and checks the boxes and styles that come of them, and that what cannot be
 * drawn is refused with an exception.
 */
#include <gtest/gtest.h>

#include "pictures/Svg.h"

TEST(SvgTest, ReadsWhereShapesAre) {
    // For the Q path the box takes in the control points of the curve written as a cubic, at 2/3 *
    // 6 = 4, though the curve itself only reaches 3. Turned by 90 degrees round (10, 0), the
    // circle's centre goes from (0, 0) to (10, -10). A stroke 4 wide adds 2 on each side.
    const std::pair<const char*, Box> cases[] = {
        {"<path d='M-10 0a10 10 0 0 1 20 0z'/>", {-10, -10, 20, 10}},
        {"<path d='M-10,0a10,10,0,0120,0'/>", {-10, -10, 20, 10}}, // flags may stand without a space
        {"<path d='M0 0h10v5H0zm20 0l5 5'/>", {0, 0, 25, 5}},
        {"<path d='M1.5.5L3-2'/>", {1.5, -2, 1.5, 2.5}},
        {"<path d='M0 0Q6 6 12 0T24 0'/>", {0, -4, 24, 8}},
        {"<g transform='translate(5 1)'><rect width='2' height='3' transform='scale(2)'/></g>", {5, 1, 4, 6}},
        {"<circle r='4' transform='rotate(90 10 0)'/>", {6, -14, 8, 8}},
        {"<path d='M0 0H10' stroke='#f00' stroke-width='4'/>", {-2, -2, 14, 4}},
    };
    for (const auto& [text, box] : cases) {
        const Box read = readShapes(text).box();
        EXPECT_NEAR(read.x, box.x, 0.01) << text;
        EXPECT_NEAR(read.y, box.y, 0.01) << text;
        EXPECT_NEAR(read.width, box.width, 0.01) << text;
        EXPECT_NEAR(read.height, box.height, 0.01) << text;
    }
}

TEST(SvgTest, GroupsHandOnWhatTheySay) {
    const Shapes shapes =
        readShapes("<g fill='#102030' opacity='.5'><rect width='1' height='1' opacity='.5'/></g><circle r='1' fill='{skin}'/>");
    ASSERT_EQ(shapes.shapes().size(), 2u);
    EXPECT_EQ(shapes.shapes()[0].style.fill, 0x102030u);
    // The opacities of group and shape are multiplied: 0.5 * 0.5.
    EXPECT_DOUBLE_EQ(shapes.shapes()[0].style.opacity, 0.25);
    // {skin} is read as the ink of a dye and not as a fixed colour.
    EXPECT_EQ(shapes.shapes()[1].style.fill, ink(Dye::Skin));
}

TEST(SvgTest, RefusesWhatItCanNotDraw) {
    for (const char* text : {"<text>a</text>", "<path d='M0'/>", "<path d='M0 0B1 1'/>", "<rect fill='nice'/>", "</g>"})
        EXPECT_THROW(readShapes(text), std::runtime_error) << text;
}
