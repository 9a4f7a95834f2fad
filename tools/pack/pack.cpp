// Packs the files of one movie into one:
//
//     pack MOVIE DRAWINGS NAME=PATH...

#include <iostream>

#include "Packing.h"

int main(int count, char** words) {
    try {
        if (count < 4) throw MovieError("pack MOVIE DRAWINGS NAME=PATH...");
        packed(words[2], {words + 3, words + count}).write(words[1]);
        return 0;
    } catch (const std::exception& error) {
        std::cerr << "pack: " << error.what() << '\n';
        return 1;
    }
}
