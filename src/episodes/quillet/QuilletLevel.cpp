#include "episodes/quillet/QuilletLevel.h"

#include <map>

#include "stage/Members.h"

namespace {

const std::map<std::string, std::string_view, std::less<>> cues = {
    // moods
    {"watch", "WATCH"},
    {"tense", "TENSED"},
    {"sob", "SOB"},
    {"cry", "CRY"},
    {"watch1", "WATCH1"},
    {"tense1", "TENSED1"},
    {"laugh", "LAUGH"},
    {"laugh1", "LAUGH1"},
    {"clap", "CLAP"},
    {"hShock", "HSHOCK"},
    {"fShock", "FSHOCK"},
    // carrying
    {"click", "CLICK"},
    {"drop", "DROP"},
    // the living room
    {"teddy", "TEDDY"},
    {"lolly", "LOLLY"},
    {"doorOpen", "DOOROPEN"},
    {"doorClose", "DOORCLOSE"},
    {"carrot", "DOGEAT"},
    {"water", "DOGMILK"},
    {"jump", "JUMP"},
    {"smell", "SMELL"},
    {"remote", "REMOTE"},
    {"party1", "PARTY1"},
    {"think", "THINK"},
    {"dial", "DIAL"},
    {"ring", "RING"},
    {"talk", "TALK"},
    // the yard before the party
    {"think1", "THINK"},
    {"drum", "DRUM"},
    {"pipe", "PIPE"},
    {"color", "COLOR"},
    {"eat", "EAT"},
    {"bell", "BELL"},
    {"hello", "HELLO"},
    {"hello1", "HELLO1"},
    {"hello2", "HELLO2"},
    {"juice", "JUICE"},
    {"milk", "MILK"},
    {"blow", "BBLOW"},
    {"baloonDrop", "BDROP"},
    // swings and pool
    {"swing", "SWING"},
    {"swing1", "SWING1"},
    {"splash", "SWIM"},
    {"splash1", "SWIM1"},
    {"slide", "SLIDER"},
    {"japak", "FALLWATER"},
    {"baloonThrow", "BTHROW"},
    {"shower", "SHOWER"},
    {"dance", "DANCE"},
    // the party
    {"lolly1", "LOLLY1"},
    {"skipping", "SKIPPING"},
    {"stick", "STICK"},
    {"pinataHit", "PINATAHIT"},
    {"pinataBreak", "PINATABREAK"},
    {"candy", "CANDY"},
    {"candy1", "CANDY1"},
    {"jokerTense", "JTENSE"},
    {"jokerLaugh", "JLAUGH"},
    {"jokerBye", "JBYE"},
    {"hurray", "HURRAY"},
    {"lighter", "LIGHTER"},
    {"fireWorks", "FIREWORKS"},
    {"light", "LIGHT"},
    {"car", "CAR"},
};

} // namespace

void QuilletLevel::describe(Members& members) {
    Level::describe(members);
    members.cues([](const std::string& cue) { return cues.contains(cue); });
}

std::string_view QuilletLevel::soundOf(const std::string& cue) const {
    const auto found = cues.find(cue);
    return found == cues.end() ? std::string_view() : found->second;
}

const Moods QuilletLevel::quenby{
    .waiting = {{"normal", "watch", "watch"},
                {"watch", "tense", "tense"},
                {"tense", "sobbing", "sob"},
                {"sobbing", "tense", "tense"},
                {"crying", "sobbing", "sob"}},
    .wrongDrop = {{"normal", "tense", "tense"}, {"watch", "tense", "tense"}, {"tense", "sobbing", "sob"}},
    .calm = {{"normal", "watch", "watch"}, {"watch", "normal"}}};

const Moods QuilletLevel::quenbyShort{
    .waiting = {{"normal", "tense", "tense"}, {"tense", "sobbing", "sob"}},
    .wrongDrop = {{"normal", "tense", "tense"}, {"tense", "sobbing", "sob"}}};

const Moods QuilletLevel::girl{
    .waiting = {{"normal", "watch", "watch1"}, {"watch", "tense", "tense1"}},
    .wrongDrop = {{"normal", "tense", "tense1"}, {"watch", "tense", "tense1"}},
    .calm = {{"normal", "watch", "watch1"}, {"watch", "normal"}}};
