#include "stage/ScriptReader.h"

#include <algorithm>
#include <map>
#include <sstream>
#include <stdexcept>

namespace {

using Kind = Step::Kind;

[[noreturn]] void fail(const std::string& why) { throw std::runtime_error(why); }

double number(const std::string& word) {
    std::size_t read = 0;
    double value = 0;
    try {
        value = std::stod(word, &read);
    } catch (const std::exception&) {
    }
    if (read == 0 || read != word.size()) fail("\"" + word + "\" is no number");
    return value;
}

Address address(std::string word) {
    Address result;
    const auto leads = [&word](const std::string& name) {
        if (word != name && word.rfind(name + ".", 0) != 0) return false;
        word.erase(0, name.size() + 1);
        return true;
    };
    if (word.front() == '.') {
        result.from = Address::From::Self;
        word.erase(0, 1);
    } else if (leads("self")) {
        result.from = Address::From::Self;
    } else if (leads("holder")) {
        result.from = Address::From::Holder;
    } else {
        leads("level");
    }
    std::istringstream names(word);
    for (std::string name; std::getline(names, name, '.');) result.path.push_back(name);
    return result;
}

std::vector<Address> addresses(const std::vector<std::string>& words, std::size_t from, std::size_t to) {
    std::vector<Address> result;
    for (std::size_t i = from; i < to; ++i) result.push_back(address(words[i]));
    return result;
}

} // namespace

Script ScriptReader::read(const std::string& text, const Source& source) {
    ScriptReader reader(text, source);
    Script script = reader.sequence(true);
    if (!reader.ended()) fail("\"" + reader.words_[reader.at_] + "\" does not belong here");
    return script;
}

ScriptReader::ScriptReader(const std::string& text, const Source& source) : source_(source) {
    std::string spaced;
    for (const char c : text) {
        if (c == ',' || c == ';')
            spaced += std::string(" ") + c + ' ';
        else
            spaced += c;
    }
    std::istringstream words(spaced);
    for (std::string word; words >> word;) words_.push_back(word);
}

std::string ScriptReader::take(const char* what) {
    if (ended()) fail(std::string("the line ends where ") + what + " should stand");
    return words_[at_++];
}

// An inner sequence ends at a semicolon, which ends everything that is open, or at an "else".
Script ScriptReader::sequence(bool outermost) {
    Script script;
    while (!ended()) {
        script.push_back(step());
        if (next(",") || (outermost && next(";")))
            ++at_;
        else
            break;
    }
    return script;
}

Step ScriptReader::step() {
    if (next("if")) return choice();
    if (next("after") || next("from")) return passes();
    std::vector<std::string> words;
    while (!ended() && !next(",") && !next(";") && !next("else")) words.push_back(words_[at_++]);
    if (words.empty()) fail("a step is missing");
    Step step = plain(words);
    step.source = source_;
    return step;
}

Step ScriptReader::choice() {
    Step step{.kind = Kind::If, .source = source_};
    ++at_;
    step.tests = tests();
    if (take("\"then\"") != "then") fail("\"then\" is missing");
    step.then = sequence(false);
    if (next("else")) {
        ++at_;
        step.otherwise = sequence(false);
    }
    return step;
}

Step ScriptReader::passes() {
    Step step{.kind = Kind::After, .source = source_};
    if (take("a step") == "from") {
        step.label = take("a label");
        if (take("\"after\"") != "after") fail("\"after\" is missing");
    }
    step.text = take("a number of passes");
    step.name = take("\"passes\"");
    if (step.name == "passes") step.name.clear(); // it counts its own
    if (next(",")) {
        ++at_;
        step.then = sequence(false);
    }
    return step;
}

std::vector<Test> ScriptReader::tests() {
    std::vector<Test> all;
    do {
        if (next("and")) ++at_;
        Test test;
        if (next("not")) {
            test.wanted = false;
            ++at_;
        }
        const std::string first = take("a test");
        if (first == "in") {
            test.kind = Test::Kind::In;
            test.name = take("a level");
        } else if (next("=") || next(">=")) {
            test.kind = take("a comparison") == "=" ? Test::Kind::Equal : Test::Kind::Reached;
            test.name = first;
            test.value = take("a value");
        } else if (next("at")) {
            ++at_;
            test.kind = Test::Kind::At;
            test.who = address(first);
            test.value = take("a label");
        } else if (next("shown")) {
            ++at_;
            test.kind = Test::Kind::Shown;
            test.who = address(first);
        } else {
            test.name = first;
        }
        if (test.value == "true" || test.value == "false") test.value = test.value == "true" ? "1" : "0";
        all.push_back(test);
    } while (next("and"));
    return all;
}

Step ScriptReader::plain(const std::vector<std::string>& words) const {
    const std::string& first = words.front();
    const std::size_t count = words.size();
    const auto expect = [&](bool right) {
        if (!right) fail("\"" + first + "\" is used wrongly");
    };
    Step step{};

    // Steps for clips that are named behind the word, or for the clip itself.
    static const std::map<std::string, Kind> forClips{
        {"play", Kind::Play}, {"stop", Kind::Stop}, {"hide", Kind::Hide}, {"flip", Kind::Flip}, {"raise", Kind::Raise}};
    // Steps with one word of their own.
    static const std::map<std::string, Kind> withWord{
        {"cue", Kind::Cue}, {"sound", Kind::Sound}, {"silence", Kind::Silence}, {"open", Kind::Open}};

    if (count == 2 && words[1] == "pointer" && (first == "show" || first == "hide")) {
        step.kind = first == "show" ? Kind::ShowPointer : Kind::HidePointer;
    } else if (const auto found = forClips.find(first); found != forClips.end()) {
        step.kind = found->second;
        step.who = addresses(words, 1, count);
    } else if (const auto found = withWord.find(first); found != withWord.end()) {
        expect(count == 2);
        step.kind = found->second;
        step.text = words[1];
    } else if (first == "show") {
        step.kind = Kind::Show;
        const auto when = static_cast<std::size_t>(std::find(words.begin(), words.end(), "when") - words.begin());
        step.who = addresses(words, 1, when);
        if (when < count) {
            std::string test;
            for (std::size_t i = when + 1; i < count; ++i) test += words[i] + ' ';
            step.tests = ScriptReader(test, source_).tests();
        }
    } else if (first == "place") {
        expect(count == 4 || (count == 5 && (words[4] == "mirrored" || words[4] == "overturned" || words[4] == "plain")));
        step.kind = Kind::Place;
        step.who = {address(words[1])};
        step.x = number(words[2]);
        step.y = number(words[3]);
        if (count == 5) step.text = words[4];
    } else if (first == "taps") {
        expect(count >= 2 && (words.back() == "whole" || words.back() == "parts" || words.back() == "all" ||
                              words.back() == "none"));
        step.kind = Kind::Taps;
        step.who = addresses(words, 1, count - 1);
        step.text = words.back();
    } else if (first == "call") {
        expect(count == 2 || count == 3);
        step.kind = Kind::Call;
        step.name = words[1];
        if (count == 3) step.text = words[2];
    } else if (first == "add") {
        expect(count == 2);
        step.kind = Kind::Add;
        step.name = words[1];
    } else {
        static const std::map<std::string, Kind> between{{">", Kind::Send}, {">>", Kind::SendOn}, {":=", Kind::Set},
                                                         {"over", Kind::Over}, {"under", Kind::Under},
                                                         {"+", Kind::Next}, {"-", Kind::Back}};
        const auto found = count >= 3 ? between.find(words[count - 2]) : between.end();
        if (found == between.end()) fail("\"" + first + "\" begins no step; steps are as \"tv > on\", \"cue BELL\", \"show tv\"");
        step.kind = found->second;
        if (step.kind == Kind::Set) {
            expect(count == 3);
            step.name = first;
            step.text = words[2] == "true" ? "1" : words[2] == "false" ? "0" : words[2];
        } else {
            step.who = addresses(words, 0, count - 2);
            if (step.kind == Kind::Over || step.kind == Kind::Under)
                step.other = address(words.back());
            else
                step.text = words.back();
        }
    }
    return step;
}
