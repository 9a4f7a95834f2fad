/*
 * Fills small books from texts and checks what they find, how a picture moves and how mistakes are
 * told. A phrase that cannot be read gives null and a reason, whereas a bad file makes add throw;
 * complaint turns that error into a string.
 */
#include <gtest/gtest.h>

#include "pictures/PictureBook.h"

namespace {

struct PictureBookTest : testing::Test {
    PictureBookTest() {
        book.add("pictures/door.svg", R"(<svg viewBox="-20 -80 40 80"><rect width="9" height="9"/></svg>)");
        book.add("pictures/1f9f8.svg", R"(<svg viewBox="0 0 36 36"><circle r="9"/></svg>)");
        // The drawing of 36 by 36 gets 60 units wide and is centred on (0, 0), so its box begins
        // at -30.
        book.add("pictures/things.yaml", "teddy: 1f9f8 60\n");
        book.add("cast/movements.yaml", "hops: {ticks: 5, steps: [0 0 0 1, 0 -10 0 1]}\n");
    }

    std::string whyNot(const std::string& words) {
        std::string why;
        EXPECT_EQ(book.find(words, &why), nullptr);
        return why;
    }

    PictureBook book;
};

// Uses a book of its own for each text, and returns an empty string when the text is accepted.
std::string complaint(const std::string& file, const std::string& text) {
    PictureBook book;
    try {
        book.add(file, text);
    } catch (const std::runtime_error& error) {
        return error.what();
    }
    return "";
}

TEST_F(PictureBookTest, FindsDrawingsAndThingsWithTheirBoxes) {
    EXPECT_EQ(book.find("door")->box(), (Box{-20, -80, 40, 80}));
    EXPECT_EQ(book.find("teddy")->box(), (Box{-30, -30, 60, 60}));
    // Enlarged by 60 / 36, the radius 9 becomes 15; round the corner at -30 the circle reaches
    // from -45 to -15.
    EXPECT_EQ(book.find("teddy")->shapes().box(), (Box{-45, -45, 30, 30})); // a circle round the corner of its drawing
    // The same words give the very same picture, not an equal copy.
    EXPECT_EQ(book.find("teddy"), book.find("teddy"));
}

TEST_F(PictureBookTest, AWholePictureMoves) {
    // Each step takes 5 ticks and the last leads back to the first, so a whole hop is over after
    // 10.
    const auto teddy = book.find("teddy hops");
    EXPECT_EQ(teddy->motionAt(0).dy, 0);
    EXPECT_DOUBLE_EQ(teddy->motionAt(5).dy, -10);
    EXPECT_DOUBLE_EQ(teddy->motionAt(10).dy, 0);
}

TEST_F(PictureBookTest, TheFirstMeaningOfANameStays) {
    book.add("pictures/door.svg", R"(<svg viewBox="0 0 1 1"></svg>)");
    EXPECT_EQ(book.find("door")->box().width, 40);
}

TEST_F(PictureBookTest, SaysWhichWordIsUnknown) {
    EXPECT_NE(whyNot("tedy").find("tedy"), std::string::npos);
    EXPECT_NE(whyNot("teddy sings").find("sings"), std::string::npos);
    EXPECT_FALSE(whyNot("").empty());
}

TEST(PictureBookFiles, NamesFileAndLineOfAMistake) {
    EXPECT_TRUE(
        complaint("pictures/things.yaml", "teddy: 1f9f8 60\nball: 26bd\n").starts_with("pictures/things.yaml:2"));
    // The line given is that of the entry happy, though eys stands on the line below it.
    EXPECT_TRUE(complaint("cast/faces.yaml", "happy:\n  eys: open\n").starts_with("cast/faces.yaml:1"));
    EXPECT_TRUE(complaint("cast/hair.yaml", "a: {\n").starts_with("cast/hair.yaml:"));
    EXPECT_FALSE(complaint("cast/nonsense.yaml", "a: 1\n").empty());
}

} // namespace
