/*
 * Turns a tune into a MIDI file with a single track. The channel settings of the parts go straight
 * into the track, while their notes are first collected as events with absolute times, then sorted
 * and written with the distance from one to the next. The tempo makes a tick one millisecond, so
 * the times of the tune need no conversion.
 */
#include "Midi.h"

#include <algorithm>
#include <fstream>
#include <stdexcept>
#include <tuple>

namespace {

constexpr int percussion = 9;                     // the channel that General MIDI keeps for it
constexpr int sides[] = {64, 44, 84, 64, 52, 76}; // where the parts sit, from left to right

struct Event {
    int time = 0;
    bool starts = false; // a note that ends makes room for one that starts
    std::string bytes;
};

// The kind must leave its low four bits free for the channel, and both data bytes must stay below
// 128.
std::string message(int kind, int channel, int first, int second) {
    return {static_cast<char>(kind | channel), static_cast<char>(first), static_cast<char>(second)};
}

std::string number(int value, int bytes) {
    std::string result;
    for (int i = bytes - 1; i >= 0; --i) result += static_cast<char>(value >> (8 * i) & 0xff);
    return result;
}

// As many bytes as it takes, seven bits each.
std::string distance(int value) {
    // 200 becomes 0x81 0x48: only the last byte has its top bit clear. The value must not be
    // negative, or the shifting would never reach 0.
    std::string result(1, static_cast<char>(value & 0x7f));
    while (value >>= 7) result.insert(result.begin(), static_cast<char>(0x80 | (value & 0x7f)));
    return result;
}

} // namespace

void writeMidi(const Tune& tune, int before, const std::string& path) {
    std::string track;
    std::vector<Event> events;
    int next = 0;
    for (const Part& part : tune.parts) {
        int channel = percussion;
        if (!part.isPercussion) {
            // Channels 0 to 8 and 10 to 15 are handed out; percussion parts all share channel 9.
            if (next == percussion) ++next;
            if (next > 15) throw std::runtime_error("a tune can have 15 instruments, beside percussion");
            track += distance(0) + message(0xb0, next, 7, part.volume);
            track += distance(0) + message(0xb0, next, 10, sides[static_cast<std::size_t>(next) % std::size(sides)]);
            track += distance(0) + static_cast<char>(0xc0 | next) + static_cast<char>(part.program);
            channel = next++;
        }
        // With 4000 before and a length of 8000 the first pass starts at -4000, so its note from
        // 3000 to 5000 is heard from 0 to 1000.
        for (const int start : {before - tune.length, before})
            for (const Note& note : part.notes) {
                if (start + note.end <= 0) continue;
                events.push_back({std::max(0, start + note.start), true, message(0x90, channel, note.pitch, note.loudness)});
                events.push_back({start + note.end, false, message(0x80, channel, note.pitch, 0)});
            }
    }
    // The distances below can not be negative once the times are in order.
    std::ranges::sort(events, {}, [](const Event& event) { return std::tie(event.time, event.starts, event.bytes); });

    int time = 0;
    for (const Event& event : events) {
        track += distance(event.time - time) + event.bytes;
        time = event.time;
    }
    // The closing zero comes from number(), as a zero byte in the literal would just end it.
    track += distance(before + tune.length + 100 - time) + "\xff\x2f" + number(0, 1);

    // A second has a thousand ticks: a quarter is 1000 ticks long and lasts 1,000,000 microseconds.
    const std::string tempo = distance(0) + "\xff\x51\x03" + number(1'000'000, 3);
    std::ofstream file(path, std::ios::binary);
    file << "MThd" << number(6, 4) << number(0, 2) << number(1, 2) << number(1000, 2);
    file << "MTrk" << number(static_cast<int>(tempo.size() + track.size()), 4) << tempo << track;
    // A file that did not open is noticed here too, as the stream stays failed.
    if (!file.flush()) throw std::runtime_error(path + " can not be written");
}
