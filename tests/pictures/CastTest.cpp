/*
 * Builds phrases from the cast's vocabulary and checks that the book turns them into pictures, or
 * says why it cannot. One book is filled from the movie file and shared by the tests of the suite.
 * It also remembers what people wear and hold: find draws only what the words say, while dressed
 * adds these outfits to the picture found.
 */
#include <gtest/gtest.h>

#include "pictures/PictureBook.h"
#include "stage/MovieFile.h"

namespace {

// The real cast, and all pictures.
struct CastTest : testing::Test {
    // Run once before the first test of the suite, so the movie file is read and its texts are
    // added only once.
    static void SetUpTestSuite() {
        book = new PictureBook;
        for (const auto& [name, text] : MovieFile::read(MOVIES "/Festwyn.movie").files)
            if (name.starts_with("cast/") || name.starts_with("pictures/")) book->add(name, text);
    }

    static void TearDownTestSuite() { delete book; }

    // A refusal is reported with the book's reason but does not stop the test, so one run names
    // all the phrases that fail. The picture returned may then be null.
    static std::shared_ptr<const Picture> look(const std::string& words) {
        std::string why;
        const std::shared_ptr<const Picture> picture = book->find(words, &why);
        EXPECT_TRUE(picture) << words << ": " << why;
        if (picture) {
            EXPECT_FALSE(picture->shapes().empty()) << words;
        }
        return picture;
    }

    static inline PictureBook* book = nullptr;
};

TEST_F(CastTest, EveryoneCanTakeEveryPosture) {
    auto words = book->vocabulary();
    for (const std::string& person : words["people"])
        for (const std::string& posture : words["postures"]) look(person + " " + posture);
}

TEST_F(CastTest, EveryWordCanBeDrawn) {
    auto words = book->vocabulary();
    for (const std::string& face : words["faces"]) look("quenby " + face);
    for (const std::string& view : words["views"]) look("quenby " + view);
    for (const std::string& action : words["actions"]) look("mom " + action);
    for (const std::string& action : words["actions with things"]) look("tobrin sits, " + action + " ball");
    for (const std::string& action : words["actions with somebody"]) look("mom " + action + " tobrin sits, talks");
    for (const std::string& garment : words["clothes"]) look("renjo wears blue " + garment);
}

TEST_F(CastTest, PeopleStandAndSitOnTheirPoint) {
    // The point (0, 0) is between the feet and y grows downwards. The lower edge, y + height, is
    // therefore near 0, and a box 165 high begins near y = -165.
    const Box stands = book->find("quenby")->box();
    EXPECT_NEAR(stands.y + stands.height, 0, 2);
    EXPECT_NEAR(stands.height, 165, 5);
    EXPECT_NEAR(stands.x + stands.width / 2, 0, 2);
    const Box sits = book->find("quenby sits")->box();
    EXPECT_NEAR(sits.y + sits.height, 0, 4);
    EXPECT_LT(sits.height, stands.height);
}

TEST_F(CastTest, WordsGoTogether) {
    for (const char* words :
         {"quenby sits, laughs, hugs ball", "quenby, wears red dress and white shoes, tiara", "pirra holds ball, waves",
          "mom carries tobrin laughs", "aunty feeds tessaly sits high, holds ball", "dad back, wears red nose", "calira"})
        look(words);
}

TEST_F(CastTest, WhatIsPutOnIsSeenOnAllPictures) {
    // seen goes through the outfits and plain does not, so the right side of each comparison
    // spells out in words what the outfit must amount to.
    const auto seen = [](const std::string& words) { return book->dressed(book->find(words))->shapes(); };
    const auto plain = [](const std::string& words) { return book->find(words)->shapes(); };
    EXPECT_TRUE(book->wear("quenby", "yellow gown, tiara"));
    // The red gown takes the place of the yellow one, while the tiara, which nothing here
    // replaces, stays on.
    EXPECT_TRUE(book->wear("quenby", "no shoes, red gown"));
    EXPECT_EQ(seen("quenby sits"), plain("quenby sits, wears tiara, no shoes, red gown"));
    // The second word takes back the first, and neither leaves a trace in the outfit.
    EXPECT_TRUE(book->wear("quenby", "wet, no wet"));
    EXPECT_EQ(book->outfits.at("quenby").wears, "tiara, no shoes, red gown");
    // What the phrase itself says goes before the outfit: the blue dress replaces the red gown,
    // and the rest stays on.
    EXPECT_EQ(seen("quenby wears blue dress"), plain("quenby wears tiara, no shoes, blue dress"));
    // The outfit also reaches somebody who is only the second person of a phrase.
    EXPECT_EQ(seen("mom carries quenby"), plain("mom carries quenby wears tiara no shoes red gown"));
    EXPECT_EQ(seen("pirra"), plain("pirra"));

    EXPECT_TRUE(book->hold("pirra", "ball"));
    EXPECT_EQ(seen("pirra sits"), plain("pirra sits, holds ball"));
    // When hitting or clapping, she does not get the ball from her outfit as well; the picture is
    // the one that the words alone give.
    EXPECT_EQ(seen("pirra hits ball"), plain("pirra hits ball"));
    EXPECT_EQ(seen("pirra claps"), plain("pirra claps"));
    EXPECT_TRUE(book->hold("pirra", ""));
    EXPECT_EQ(seen("pirra sits"), plain("pirra sits"));

    // A copy, to compare with after the refusals.
    const Outfits before = book->outfits;
    std::string why;
    // curls hair would be accepted by itself, as is seen below, but one unknown word in the list
    // keeps all of it from being put on.
    EXPECT_FALSE(book->wear("quenby", "curls hair, gwon", &why));
    EXPECT_NE(why.find("gwon"), std::string::npos);
    EXPECT_FALSE(book->hold("quenby", "mooon", &why));
    EXPECT_EQ(before.at("quenby").wears, book->outfits.at("quenby").wears);
    EXPECT_TRUE(book->wear("quenby", "curls hair"));
    EXPECT_NE(seen("quenby back"), plain("quenby back, wears tiara, no shoes, red gown"));
    // The other tests use the same book and must find nobody dressed.
    book->outfits.clear();
    EXPECT_EQ(seen("quenby"), plain("quenby"));
}

TEST_F(CastTest, RefusesWithAReason) {
    // Each phrase stands with a word that its refusal has to contain. Mostly this is the word that
    // is unknown, does not fit or lacks what should follow; "three" and "two" go with phrases that
    // have a third person or a third action.
    const std::pair<const char*, const char*> cases[] = {{"quenby flies", "flies"},
                                                         {"quenby sits, laughs, hugs", "hugs"},
                                                         {"quenby hugs mooon", "mooon"},
                                                         {"quenby feeds ball", "ball"},
                                                         {"quenby feeds", "feeds"},
                                                         {"mom hugs quenby hugs tobrin", "three"},
                                                         {"quenby wears red", "red"},
                                                         {"quenby wears", "wears"},
                                                         {"quenby wears laughs", "laughs"},
                                                         {"quenby waves, claps, points", "two"}};
    for (const auto& [words, reason] : cases) {
        std::string why;
        EXPECT_FALSE(book->find(words, &why)) << words;
        EXPECT_NE(why.find(reason), std::string::npos) << words << ": " << why;
    }
}

} // namespace
