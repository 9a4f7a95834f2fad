/*
 * Turns the text of a notation into a tune whose notes are in milliseconds. The head comes in a
 * fixed order, tempo, metre, key, then swing and rounds if wanted, then the chords, because the
 * parts can only be read against them. Each part after a "+" is read once for all its players, bar
 * by bar, and then copied to the rounds in which they play. Positions are counted in beats until
 * toTime() makes milliseconds of them. Errors are thrown where they are found, and read() adds the
 * place at which the shared cursor stands.
 */
#include "Notation.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>
#include <stdexcept>
#include <string_view>

#include "Instruments.h"

namespace {

using Text = std::string_view;

// Being noreturn, it can stand at the end of a function that must return a value, as in
// readMetre().
[[noreturn]] void fail(const std::string& what) { throw std::runtime_error(what); }

std::string quoted(Text text) { return '"' + std::string(text) + '"'; }

bool has(Text signs, char sign) { return signs.find(sign) != Text::npos; }

// The whole text must be the number: an empty one, "12x" and "+5" fail, while "-5" is read and
// then checked against the range.
int toNumber(Text text, int low, int high) {
    int number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc{} || end != text.data() + text.size() || number < low || number > high)
        fail(quoted(text) + " is no number from " + std::to_string(low) + " to " + std::to_string(high));
    return number;
}

// Goes through the words and knows where it is.
class Words {
public:
    // Only views the text, which must outlive this and its copies. A copy is cheap and serves as a
    // bookmark, which readPart() uses to read bars again.
    explicit Words(Text text) : text_(text) { next(); }

    Text word() const { return word_; }
    bool atEnd() const { return word_.empty(); }
    std::size_t place() const { return place_ + 1; }

    void next() {
        // Past the last word the place stays at the end of the text and the word is empty, so
        // further calls change nothing.
        place_ = std::min(text_.find_first_not_of(" \t\n", place_ + word_.size()), text_.size());
        // If no blank follows, the count is far too large and substr() cuts it to what is left.
        word_ = text_.substr(place_, text_.find_first_of(" \t\n", place_) - place_);
    }

private:
    Text text_;
    Text word_;
    std::size_t place_ = 0;
};

struct Metre {
    int beats = 4; // in a bar
    // 6/8 has two beats but a count of six, so each beat divides into three.
    int count = 4; // the upper figure: what the steps of a bar must fit
};

struct Key {
    int tonic = 60; // its pitch
    std::array<int, 7> steps{};

    // Steps count from 1.
    int pitch(int step) const { return tonic + steps[static_cast<std::size_t>(step - 1)]; }
};

struct Chord {
    int root = 0;           // a pitch
    std::vector<int> tones; // above the root
};

Metre readMetre(Text word) {
    if (word == "2/4") return {2, 2};
    if (word == "3/4") return {3, 3};
    if (word == "4/4") return {4, 4};
    if (word == "6/8") return {2, 6};
    fail("the metre is 2/4, 3/4, 4/4 or 6/8");
}

Key readKey(Text word) {
    // The position in this string is the distance from C in half tones: D is at 2, F at 5, B at
    // 11. The word must not be empty, which read() checks before.
    const std::size_t letter = Text("C D EF G A B").find(word[0]);
    if (letter == Text::npos || word[0] == ' ') fail("the key is a letter, as C, F#, Bb or Am");
    int pitch = 60 + static_cast<int>(letter);
    word.remove_prefix(1);
    if (word.starts_with('#')) ++pitch;
    if (word.starts_with('b')) --pitch;
    if (word.starts_with('#') || word.starts_with('b')) word.remove_prefix(1);
    // Keeps the tonic from 55 to 66: G goes from 67 down to 55, while F# stays at 66.
    if (pitch > 66) pitch -= 12;
    if (word == "m") return {pitch, {0, 2, 3, 5, 7, 8, 10}};
    if (!word.empty()) fail("the key is a letter, as C, F#, Bb or Am");
    return {pitch, {0, 2, 4, 5, 7, 9, 11}};
}

// The numeral picks the step of the key for the root, and its first letter decides between a major
// and a minor third. In C, V7 has the root 67 and the tones 0, 4, 7 and 10; bVII has the root 71 -
// 1 = 70.
Chord readChord(Text word, const Key& key) {
    constexpr std::array<Text, 7> numerals = {"I", "II", "III", "IV", "V", "VI", "VII"};
    const bool isFlat = word.starts_with('b');
    if (isFlat) word.remove_prefix(1);
    std::string numeral(word.substr(0, word.find_first_not_of("IViv")));
    const Text kind = word.substr(numeral.size());
    const bool isMinor = !numeral.empty() && has("iv", numeral[0]);
    // The table has capitals only, so the case had to be noted before this.
    for (char& letter : numeral) letter = has("iI", letter) ? 'I' : 'V';
    const auto found = std::ranges::find(numerals, numeral);
    if (found == numerals.end()) fail(quoted(word) + " is no chord, as I, vi, V7 or bVII");

    Chord chord;
    chord.root = key.pitch(static_cast<int>(found - numerals.begin()) + 1) - (isFlat ? 1 : 0);
    chord.tones = {0, isMinor ? 3 : 4, 7};
    if (kind == "7")
        chord.tones.push_back(10);
    else if (kind == "maj7")
        chord.tones.push_back(11);
    else if (kind == "6")
        chord.tones.push_back(9);
    else if (kind == "sus")
        chord.tones[1] = 5;
    else if (kind == "dim")
        chord.tones = {0, 3, 6};
    else if (!kind.empty())
        fail("a chord ends in 7, maj7, 6, sus, dim or nothing, not in " + quoted(kind));
    return chord;
}

std::vector<Chord> readChords(Text word, const Key& key) {
    std::vector<Chord> chords;
    while (true) {
        const std::size_t end = word.find('-');
        // An empty piece, as in "I--V" or "I-", is refused by readChord(), so a bar has at least
        // one chord and chordAt() can rely on it.
        chords.push_back(readChord(word.substr(0, end), key));
        if (end == Text::npos) return chords;
        word.remove_prefix(end + 1);
    }
}

// The steps of a bar or of a group, each with the signs that belong to it.
std::vector<Text> splitSteps(Text text) {
    std::vector<Text> steps;
    while (!text.empty()) {
        std::size_t end = 1;
        // Without a closing bracket, npos + 1 wraps to 0, which the next line tests. The first
        // closing bracket ends the group, so a group within a group fails when its inside is
        // split.
        if (text[0] == '(') end = text.find(')') + 1;
        if (end == 0 || text.starts_with("()")) fail("a group is empty or has no end");
        while (end < text.size() && has("',#", text[end])) ++end;
        steps.push_back(text.substr(0, end));
        text.remove_prefix(end);
    }
    return steps;
}

// The pitch in the twelve half tones from the lowest on.
int fold(int pitch, int lowest) { return lowest + ((pitch - lowest) % 12 + 12) % 12; }

class Reader {
public:
    explicit Reader(const std::string& text) : words_(text) {}

    Tune read() try {
        tempo_ = toNumber(words_.word(), 30, 300);
        words_.next();
        metre_ = readMetre(words_.word());
        words_.next();
        if (words_.atEnd()) fail("the key is missing");
        key_ = readKey(words_.word());
        words_.next();
        if (words_.word() == "swing") {
            swings_ = true;
            words_.next();
        }
        if (words_.word() == "rounds") {
            rounds_.clear();
            // Stops at the first word that does not begin like a number, which is then taken for a
            // chord.
            for (words_.next(); !words_.word().empty() && has("-0123456789", words_.word()[0]); words_.next())
                rounds_.push_back(toNumber(words_.word(), -12, 12));
            if (rounds_.empty()) fail("how many half tones is each round higher?");
        }
        for (; !words_.atEnd() && words_.word() != "+"; words_.next())
            chords_.push_back(readChords(words_.word(), key_));
        if (chords_.empty()) fail("the chords are missing");

        Tune tune;
        // The length is a multiple of the rounded round, not rounded by itself, so the last round
        // ends exactly at the end of the tune. Eight bars of 4/4 at tempo 120 are 32 beats, or
        // 16000 ms a round.
        round_ = toTime(static_cast<double>(chords_.size()) * metre_.beats);
        tune.length = round_ * static_cast<int>(rounds_.size());
        while (!words_.atEnd()) {
            // Steps over the "+" at which the chords or the previous part stopped.
            words_.next();
            for (Part& part : readParts()) tune.parts.push_back(std::move(part));
        }
        if (tune.parts.empty()) fail("nobody plays");
        return tune;
    } catch (const std::runtime_error& error) {
        // The cursor is still where the error arose: while readPart() goes through the bars, that
        // is the bar being read.
        fail("at character " + std::to_string(words_.place()) + ", " + quoted(words_.word()) + ": " + error.what());
    }

private:
    // Even, as the synthesiser works in steps of two milliseconds: so each pass sounds exactly like the one before.
    int toTime(double beat) const {
        if (swings_) {
            // Whole beats stay where they are. The first half of a beat is stretched to two thirds
            // and the second squeezed into the last third: 0.25 becomes 1/3, 0.5 becomes 2/3, 0.75
            // becomes 5/6.
            const double whole = std::floor(beat);
            const double part = beat - whole;
            beat = whole + (part < 0.5 ? part * 4 / 3 : 2.0 / 3 + (part - 0.5) * 2 / 3);
        }
        // Takes the beat counted from the start, not the length of a step, so rounding errors do
        // not add up. At tempo 130 a beat is 2 * 231 = 462 ms and two beats are 2 * 462 = 924.
        return 2 * static_cast<int>(std::lround(beat * 30000 / tempo_));
    }

    // Who plays in which round: "clarinet", "clarinet/flute", "-/harp". After the last one it is the first one's turn again.
    std::vector<Text> readPlayers() {
        std::vector<Text> players;
        for (Text left = words_.word(); true;) {
            const std::size_t end = left.find('/');
            players.push_back(left.substr(0, end));
            if (end == Text::npos) break;
            left.remove_prefix(end + 1);
        }
        words_.next();
        return players;
    }

    // One for each player, with the same notes at their rounds.
    std::vector<Part> readParts() {
        const std::vector<Text> players = readPlayers();
        drum_ = 0;
        // A single drum among the players is enough for the steps to be read as drum strokes. This
        // must be known before readPart().
        for (const Text player : players)
            if (const auto drum = findDrum(player)) drum_ = drum->pitch;
        const Part notes = readPart();
        std::vector<Part> parts;
        for (std::size_t i = 0; i < players.size(); ++i) {
            // A "-" takes its turn in the rounds but makes no part, so it uses up no channel.
            if (players[i] == "-") continue;
            Part part;
            int shift = 0;
            if (findDrum(players[i])) {
                part.isPercussion = true;
            } else if (const auto instrument = findInstrument(players[i])) {
                part.program = instrument->program;
                part.volume = instrument->volume;
                shift = 12 * instrument->octave;
            } else {
                fail("there is no instrument " + quoted(players[i]));
            }
            // With four rounds and two players, the first has rounds 0 and 2 and the second 1 and
            // 3.
            for (std::size_t round = i; round < rounds_.size(); round += players.size()) {
                const int start = static_cast<int>(round) * round_;
                // On the percussion channel the pitch selects the drum, so it must not move with
                // the rounds.
                const int higher = part.isPercussion ? 0 : shift + rounds_[round];
                for (const Note& note : notes.notes)
                    part.notes.push_back({note.start + start, note.end + start, std::clamp(note.pitch + higher, 0, 127),
                                          note.loudness});
            }
            parts.push_back(std::move(part));
        }
        return parts;
    }

    Part readPart() {
        Part part;
        part.isPercussion = drum_ != 0;
        shift_ = 0;
        loudness_ = 100;
        // A "-" before the first note has nothing to hold and is silent, even if the part before
        // ended with a note.
        rests_ = true;
        // These words may come in any order. "high" and "low" add up when repeated, while for
        // "loud" the last number counts.
        for (; words_.word() == "high" || words_.word() == "low" || words_.word() == "loud"; words_.next()) {
            if (words_.word() == "high") shift_ += 12;
            if (words_.word() == "low") shift_ -= 12;
            if (words_.word() == "loud") {
                words_.next();
                loudness_ = toNumber(words_.word(), 1, 200);
            }
        }

        std::vector<Words> bars;
        for (; !words_.atEnd() && words_.word() != "+"; words_.next()) bars.push_back(words_);
        // Two bars under eight bars of chords are played four times, each time with the chords of
        // that place.
        if (bars.empty() || chords_.size() % bars.size() != 0)
            fail(std::to_string(bars.size()) + " bars do not go into the " + std::to_string(chords_.size()) +
                 " bars of the chords");
        const Words end = words_;
        for (std::size_t i = 0; i < chords_.size(); ++i) {
            // Moving the cursor itself lets an error in a step name this bar. It goes back to the
            // end of the part after the loop.
            words_ = bars[i % bars.size()];
            const std::size_t steps = splitSteps(words_.word()).size();
            const auto count = static_cast<std::size_t>(metre_.count);
            // Either number may be a multiple of the other: a 4/4 bar takes 1, 2, 4, 8 or 12
            // steps, but not 3 or 6. A bar is never an empty word, so there is no division by
            // zero.
            if (steps % count != 0 && count % steps != 0) fail(std::to_string(steps) + " steps do not fit the metre");
            readSteps(part, words_.word(), static_cast<double>(i) * metre_.beats, metre_.beats);
        }
        words_ = end;
        return part;
    }

    // Shares the length evenly among the steps, and a group shares the one step it fills. In a 4/4
    // bar "1(23)4-" the 2 and the 3 last half a beat each, and the 4 is held for two.
    void readSteps(Part& part, Text text, double start, double length) {
        const std::vector<Text> steps = splitSteps(text);
        const auto count = static_cast<double>(steps.size());
        for (std::size_t i = 0; i < steps.size(); ++i) {
            const Text sign = steps[i];
            const double from = start + length * static_cast<double>(i) / count;
            const double to = start + length * static_cast<double>(i + 1) / count;
            if (sign[0] == '(')
                readSteps(part, sign.substr(1, sign.find(')') - 1), from, to - from);
            else if (sign != "-")
                play(part, sign, from, to);
            else if (!rests_)
                hold(part, to);
        }
    }

    // A note ends a little before the next begins, or the two would run into each other.
    int toEnd(int start, double beat) const {
        const int end = toTime(beat);
        // A note of 160 ms loses 20, and from 320 ms on it is always 40.
        return end - std::min(40, (end - start) / 8);
    }

    // Must only be called while rests_ is false, as then play() has already added a note to this
    // part. The notes of a chord are found by their common start. Their ends are worked out anew
    // from there, so the gap suits the whole length.
    void hold(Part& part, double end) const {
        const int start = part.notes.back().start;
        for (Note& note : part.notes)
            if (note.start == start) note.end = toEnd(start, end);
    }

    void play(Part& part, Text sign, double start, double end) {
        // Set before returning, so that a "-" after a "." prolongs the silence and not the note
        // before it.
        rests_ = sign == ".";
        if (rests_) return;
        std::vector<int> pitches;
        // The chord at the start of the note counts; a note held into the next chord keeps its
        // pitches.
        const Chord& chord = chordAt(start);
        int loudness = 74;
        if (part.isPercussion) {
            if (sign != "x") fail("a drum knows x, - and .");
            pitches = {drum_};
            loudness = 100;
        } else if (sign[0] == 'x') {
            // Of four notes the root is left to the bass: it would rub against the seventh.
            for (std::size_t i = chord.tones.size() > 3 ? 1 : 0; i < chord.tones.size(); ++i)
                pitches.push_back(fold(chord.root + chord.tones[i], 55) + shift_);
            loudness = 58;
        } else if (sign[0] >= 'a' && sign[0] <= 'f') {
            // Letters beyond the tones of the chord begin again an octave higher. For V in C the
            // root 67 is folded to 55, so a, b, c and d are 55, 59, 62 and 67; with V7, d is the
            // seventh, 65.
            const auto i = static_cast<std::size_t>(sign[0] - 'a');
            const std::size_t count = chord.tones.size();
            pitches = {fold(chord.root, 48) + chord.tones[i % count] + 12 * static_cast<int>(i / count) + shift_};
        } else if (sign[0] >= '1' && sign[0] <= '7') {
            pitches = {key_.pitch(sign[0] - '0') + shift_};
            loudness = 96;
        } else {
            fail("a step is no " + quoted(sign.substr(0, 1)));
        }
        // splitSteps() lets only these three marks follow a sign, so what is left is "#", a half
        // tone up. For a chord they move all its notes.
        for (const char mark : sign.substr(1))
            for (int& pitch : pitches) pitch += mark == '\'' ? 12 : mark == ',' ? -12 : 1;

        // The bar leans on its first beat, and a little on the others.
        if (std::fmod(start, 1) != 0)
            loudness -= 10;
        else if (std::fmod(start, metre_.beats) != 0)
            loudness -= 4;
        // At least 1, because MIDI takes a start with loudness 0 for an end. A melody note on the
        // first beat with loud 80 has 96 * 80 / 100 = 76.
        loudness = std::clamp(loudness * loudness_ / 100, 1, 127);
        const int time = toTime(start);
        for (const int pitch : pitches)
            part.notes.push_back({time, toEnd(time, end), std::clamp(pitch, 0, 127), loudness});
    }

    const Chord& chordAt(double beat) const {
        const double bar = beat / metre_.beats + 1e-6; // thirds of a beat do not add up exactly
        const auto& chords = chords_[static_cast<std::size_t>(bar)];
        // The fraction of the bar selects among its chords, which all last equally long: in 4/4
        // beat 6 is bar 1.5, and of "I-V" that is the V.
        return chords[static_cast<std::size_t>((bar - std::floor(bar)) * static_cast<double>(chords.size()))];
    }

    Words words_;
    int tempo_ = 120; // beats a minute
    Metre metre_;
    Key key_;
    bool swings_ = false;
    // Without "rounds" there is a single one, at its own pitch.
    std::vector<int> rounds_{0}; // by how many half tones each is higher
    int round_ = 0;              // how long one is
    std::vector<std::vector<Chord>> chords_; // one after the other in a bar

    // Of the part that is being read:
    int drum_ = 0;
    int shift_ = 0;
    int loudness_ = 100; // in percent
    // Whether a "-" would find nothing to hold. It carries over from bar to bar, so a "-" at the
    // start of a bar can prolong the last note of the bar before.
    bool rests_ = true;
};

} // namespace

// The reader and its views into the text are gone after this line, but the tune holds only numbers
// and keeps nothing of the text.
Tune readTune(const std::string& text) { return Reader(text).read(); }
