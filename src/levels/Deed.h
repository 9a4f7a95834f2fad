#pragma once

#include <functional>
#include <optional>
#include <string>

#include "levels/People.h"
#include "levels/Target.h"

// Where a hint hand helps with a deed.
enum class Hint {
    Goal,  // at where it goes, once it is carried; but not at who wishes for it
    Thing, // at what is to be taken, or tapped, as well; else only once who wishes for it is worried
    None
};

// A row of the table: what the player does for a wish. It is open while `who` has that wish and `when` holds; with
// `nobody` it is a step on the way, open while somebody has the wish (or always, with "") and `when` holds. What can
// be taken, which zones are there and where the hint hands point follows from the open rows.
//
//     {&quenby_, "giveTeddy", "teddy", &quenby_, then}     brings it to her
//     {&quenby_, "openDoor", "", "door", then}             taps it
//     {&quenby_, "wannaSit", &quenby_, "chair1", then}     carries her there; at a place of hers she settles by
//                                                          herself, if it is free; at a zone `then` settles her
//     {&pirra_, "toSeats", {&pirra_, &mom_}, "seat", then} carries both; the first one settles, `then` the others
struct Deed {
    Character* who;
    std::string wish;
    Target thing; // what is carried; "" if `to` is tapped
    Target to;
    Then then = {};
    std::optional<Hint> hint = {}; // if not as in the rules of the level
    std::function<bool()> when = {};
    std::optional<int> points = {}; // 100, or none for a step on the way; where there are points the bar rises
};
