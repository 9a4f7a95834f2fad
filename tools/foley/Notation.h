#pragma once

#include <string>
#include <vector>

// A value that may change in the course of a sound: "300", "300>200", "0>1>0.2>0".
class Curve {
public:
    explicit Curve(const std::string& text);
    double at(double part) const; // from 0, the beginning, to 1

private:
    std::vector<double> points_;
};

// A word of a description and the values that follow it.
struct Word {
    std::string name;
    std::vector<std::string> values;

    double number(std::size_t i = 0) const;
    bool isNoise() const; // it is a sound in itself, without a voice
    Curve curve(std::size_t i = 0) const { return Curve(values[i]); }
};

// The words of one layer; layers are heard together.
using Layer = std::vector<Word>;

// Throws std::runtime_error for what it does not understand.
std::vector<Layer> readNotation(const std::string& text);
