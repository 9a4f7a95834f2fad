#pragma once

// How a text is spoken.
struct Speech {
    double size = 1.05;  // so much smaller than a woman
    double lively = 3;   // how far the voice goes up and down; 0 is a robot
    double slow = 1.2;
};

// A voice. Whoever is small has short formants and a high pitch.
struct Person {
    double pitch = 220;         // of the voice at rest, in hertz
    double size = 1.17;         // of the formants of what is sung: 1 a man, 1.17 a woman, 1.4 a small child
    Speech speech;
    double rough = 0;           // from 0 to 1: growls
    double breath = 0.06;       // from 0 to 1: whispers
    double vibratoRate = 5;     // a second
    double vibratoDepth = 0.01; // part of the pitch
    double vary = 0;            // by which part a syllable may be longer or higher than said
};
