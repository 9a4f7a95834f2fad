#pragma once

#include <optional>
#include <string>
#include <vector>

#include "stage/Clip.h"
#include "stage/Script.h"

// Carries out the steps of a script for the clip whose script it is.
class ScriptRunner {
public:
    explicit ScriptRunner(Clip& self);

    void run(const Script& script);

private:
    void run(const Step& step);
    void send(const Step& step);
    void place(const Step& step);
    void after(const Step& step);
    bool holds(const Test& test) const;
    Ref find(const Address& address) const;
    template <class Do>
    void each(const Step& step, Do what) const;
    // A word with the values of fields in the place of their names in braces.
    std::string filled(const std::string& text) const;
    Value get(const std::string& field) const;
    void set(const std::string& field, const Value& value) const;
    void call(const std::string& operation, const std::string& argument) const;

    // The nearest clip, from this one up, whose members have what is looked for.
    template <class Has>
    Clip* owner(Has has) const;

    Clip& self_;
    // Who is above when the script begins. It may take its own clip away and still goes on to its end.
    std::vector<std::shared_ptr<Clip>> above_;
    Clip* level_;
    Clip* holder_;
    bool mute_;
};
