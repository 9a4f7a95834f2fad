/*
 * Checks what MovieReader makes of short texts in the language of movies. A test hands its text to
 * make, which reads it and puts the main clip on the stage. Then seen turns a clip and its
 * children back into one line of picture words that can be compared. Where a clip has several
 * looks, the test steps through its frames and notes the label and the words of each.
 */
#include <gtest/gtest.h>

#include "Game.h"
#include "stage/MovieReader.h"

// What the language of movies makes of the pictures that all share. Each movie here has a main clip of its name.
class Notation : public testing::Test {
protected:
    Ref make(const std::string& clips, const std::string& movie = "Party") {
        MovieReader reader(game_.stage.pictures, game_.stage.library, movie);
        reader.addClips("party.yaml", clips);
        reader.finish();
        // Only after finish is the library asked for the clip, by the name of the movie.
        const Ref clip = game_.stage.library.make(movie);
        game_.stage.root().add(clip);
        return clip;
    }

    // The words of all pictures that are seen in it, back to front.
    static std::string seen(const Clip& clip) {
        std::string all;
        // A clip without a graphic, or with one of another kind, adds no words of its own.
        if (const auto* picture = dynamic_cast<const PictureGraphic*>(clip.graphic())) all = picture->words();
        for (const auto& child : clip.children()) {
            // The separator is put only between two parts that both have words, so empty clips
            // leave no gap. Whether a clip is visible is not asked: the hidden dad further down is
            // told like the others.
            const std::string inside = seen(*child);
            all += (all.empty() || inside.empty() ? "" : " + ") + inside;
        }
        return all;
    }

    Game game_;
};

TEST_F(Notation, AllMoodsOfAPoseStandInALine) {
    const Ref party = make(R"(
Party:
  children:
    quenby: {moods: quenby sits high, looks: {laugh claps: quenby laughs, tense: quenby shouts}}
    dad:    {moods: {normal tense: [sofa, dad sits at 0 -20], watch: dad}}
    friend: {like: Waits, moods: friend sits}
Waits: {looks: {empty: , normal: friend}}
)");
    const auto looks = [&](const std::string& who) {
        std::string all;
        const Ref clip = party->child(who);
        // Frames count from 1.
        for (int frame = 1; frame <= clip->frames(); ++frame) {
            clip->go(frame);
            all += clip->label() + ": " + seen(*clip) + "\n";
        }
        return all;
    };
    // A mood without a look of its own shows the common picture with a word added, as in "quenby
    // sits high, sobs". The look given for tense replaces that picture but keeps its place in the
    // line, and "laugh claps" adds two frames with one picture.
    EXPECT_EQ(looks("quenby"), "normal: quenby sits high\nwatch: quenby sits high, watch\ntense: quenby shouts\n"
                               "sobbing: quenby sits high, sobs\ncrying: quenby sits high, cries\nlaugh: quenby laughs\n"
                               "claps: quenby laughs\n");
    // Only the moods that are listed become frames here, and the added word goes to dad, not to
    // the sofa.
    EXPECT_EQ(looks("dad"), "normal: sofa + dad sits\ntense: sofa + dad sits, tense\nwatch: dad, watch\n");
    // The looks of Waits come first, so "empty" leads. For "normal" the friend's own moods win
    // over the picture in Waits.
    EXPECT_EQ(looks("friend"), "empty: \nnormal: friend sits\nwatch: friend sits, watch\ntense: friend sits, tense\n"
                               "sobbing: friend sits, sobs\ncrying: friend sits, cries\n");
}

TEST_F(Notation, OneLineMakesALookForEachOfItsWords) {
    const Ref party = make(R"(
Party:
  looks:
    heart: heart
    the(Dad Mom)Cake: [cake, "quenby holds ball"]
    for-(dad mom):
      - cake
      - dad head at 20 0
)");
    std::string all;
    for (int frame = 1; frame <= party->frames(); ++frame) {
        party->go(frame);
        all += party->label() + ": " + seen(*party) + "\n";
    }
    // The words in brackets are put into the label one at a time. Where the picture names the
    // first of them, it changes along: "dad head" turns into "mom head" on the frame for-mom. A
    // picture that names none of them stays the same.
    EXPECT_EQ(all, "heart: heart\ntheDadCake: cake + quenby holds ball\ntheMomCake: cake + quenby holds ball\n"
                   "for-dad: cake + dad head\nfor-mom: cake + mom head\n");
}

TEST_F(Notation, TheSameClipIsToldAboutSomebodyElse) {
    const Ref party = make(R"(
Party:
  children:
    quenby: Guest at 100 0
    dad:    {like: Guest, with: {quenby: dad, hugs teddy: eats cake, teddy: ball}, at: "220 420, hidden"}
Guest:
  children: {teddy: thing teddy, _: Seat, other: red-lolly}
  2: teddy > 1
Seat: {looks: {quenby: Hugs}}
Hugs: {shows: "quenby sits, hugs teddy"}
)");
    EXPECT_EQ(seen(*party->child("quenby")), "teddy + quenby sits, hugs teddy + red-lolly + teddy");
    // The exchange reaches down through Seat into Hugs, where "quenby sits" becomes "dad sits".
    // "hugs teddy" is exchanged as a whole for "eats cake", although teddy alone would become
    // ball.
    EXPECT_EQ(seen(*party->child("dad")), "ball + dad sits, eats cake + red-lolly + ball");
    EXPECT_EQ(party->child("dad")->place(), (Point{220, 420}));
    EXPECT_FALSE(party->child("dad")->visible);
    // Names of children are exchanged as well: what Guest calls teddy is found as ball inside dad.
    EXPECT_TRUE(party->child("dad.ball"));
    EXPECT_TRUE(party->child("dad.Dball"));
}

TEST_F(Notation, WhatIsMirroredIsSoAtAnySize) {
    const Ref party = make(R"(
Party:
  children:
    a: ball at 0 0, mirrored, scaled 0.5 2
    b: ball at 0 0, scaled 0.5 2, mirrored
)");
    for (const char* name : {"a", "b"}) {
        const Ref ball = party->child(name);
        // The order of the words must not matter: scaling after mirroring keeps the sign, so x is
        // -0.5 both times and y stays 2.
        EXPECT_EQ((Point{ball->scaleX, ball->scaleY}), (Point{-0.5, 2})) << name;
    }
}

TEST_F(Notation, ClipNamesBelongToTheirMovie) {
    const Ref party = make("Party: {children: {a: Cake_, b: Nothing}}\nCake_: {shows: cake}");
    const Ref picnic = make("Picnic: {children: {a: Cake_}}\nCake_: {shows: ball}", "Picnic");
    // Both movies define Cake_, and reading the second must not change what the first one shows.
    EXPECT_EQ(seen(*party), "cake");
    EXPECT_EQ(seen(*picnic), "ball");
    EXPECT_EQ(seen(*party->child("b")->addNew("Cake_", "")), "cake"); // what all share finds it, too
    // The root belongs to neither movie, so the name is unknown there and no clip is added.
    EXPECT_FALSE(game_.stage.root().addNew("Cake_", ""));
}
