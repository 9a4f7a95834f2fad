// Measures what a player would feel, without a window or a GPU: how long the game takes to start, to open
// an episode, to go on by a tick and to draw a frame of 1600 by 960.

#include <benchmark/benchmark.h>
#include <unistd.h>

#include <chrono>
#include <fstream>
#include <stdexcept>

#include "Game.h"
#include "episode/Episode.h"
#include "platform/ImageCanvas.h"
#include "stage/Graphic.h"

namespace {

// The game with a picture to draw on.
struct Played {
    Game game;
    // The game is declared first, as the canvas reads its two fonts from the game's stage when it
    // is built.
    ImageCanvas canvas{1600, 960, {*game.stage.file("fonts/plain"), *game.stage.file("fonts/title")}, stageBox};

    void draw() {
        game.stage.draw(canvas.begin());
        canvas.end();
    }

    void openMenu() {
        game.tick(82);
        game.tap("mc2.bar1.start2");
        draw();
    }

    void openEpisode() {
        game.tap("btn_Games.Quillet");
        game.tick();
        draw();
    }

    Episode& episode() {
        // Looks through the children of the root's first child and takes the first that is an
        // Episode. The root must have a child, as front() needs one.
        for (const auto& child : game.stage.root().children().front()->children())
            if (const auto found = dynamic_cast<Episode*>(child.get())) return *found;
        throw std::runtime_error("the episode has not started");
    }

    void startLevel(int level) {
        openMenu();
        openEpisode();
        // The level is set on the visit before startLevel() is called, as that call takes no
        // argument.
        episode().visit.sceneCode = level;
        episode().startLevel();
        // Until all that moves has been drawn once.
        for (int i = 0; i < 10 * ticksPerSecond; ++i) {
            game.tick();
            draw();
        }
    }
};

double megabytes() {
    long all = 0;
    long resident = 0;
    // The first two numbers of statm are pages: all, then those in memory. 25600 pages of 4096
    // bytes make 100 megabytes. If the file can't be read, both stay 0 and so does the result.
    std::ifstream("/proc/self/statm") >> all >> resident;
    return static_cast<double>(resident * sysconf(_SC_PAGESIZE)) / (1 << 20);
}

void startToFirstPicture(benchmark::State& state) {
    // The temporary game is built, drawn and destroyed within the measured time, so tearing it
    // down counts too.
    for (auto _ : state) Played().draw();
}
BENCHMARK(startToFirstPicture)->Unit(benchmark::kMillisecond);

void tapToWelcomeScreen(benchmark::State& state) {
    for (auto _ : state) {
        state.PauseTiming();
        auto played = std::make_unique<Played>();
        played->openMenu();
        state.ResumeTiming();
        played->openEpisode();
        state.PauseTiming();
        // Throws if the tap opened no episode, so that a tap on nothing is not measured as a quick
        // start.
        played->episode();
        played.reset();
        // The clock must run again before the loop comes round, as the library stops it itself
        // after the last turn.
        state.ResumeTiming();
    }
}
BENCHMARK(tapToWelcomeScreen)->Unit(benchmark::kMillisecond);

void tickOfLevel(benchmark::State& state) {
    Played played;
    played.startLevel(static_cast<int>(state.range()));
    for (auto _ : state) played.game.tick();
}
// The same game goes on through the whole run, so a fixed count makes each run cover the same
// stretch of the level.
BENCHMARK(tickOfLevel)->DenseRange(1, 4)->Iterations(2000)->Unit(benchmark::kMicrosecond);

void frameOfLevel(benchmark::State& state) {
    Played played;
    played.startLevel(static_cast<int>(state.range()));
    for (auto _ : state) {
        state.PauseTiming();
        // Moves the game on between frames without counting the tick, so that the same picture is
        // not drawn 500 times.
        played.game.tick();
        state.ResumeTiming();
        played.draw();
    }
    // This is the memory of the whole process, so what earlier benchmarks still hold is in it.
    state.counters["MB"] = megabytes();
}
BENCHMARK(frameOfLevel)->DenseRange(1, 4)->Iterations(500)->Unit(benchmark::kMillisecond);

// Five people in a room change their looks at once. What counts is the longest frame until they are there.
void crowd(benchmark::State& state) {
    Played played;
    const auto show = [&](const std::string& words) {
        return std::make_unique<PictureGraphic>(played.game.stage.pictures.find(words));
    };
    Clip& stage = played.game.stage.root();
    for (const auto& child : stage.children()) child->visible = false;
    std::vector<std::shared_ptr<Clip>> people;
    // Clip 0 is the room and clips 1 to 5 are the people, hence the i + 1 in change().
    for (int i = 0; i <= 5; ++i) people.push_back(std::make_shared<Clip>());
    for (const auto& clip : people) stage.add(clip);
    people[0]->graphic(show("living-room"));
    const char* const who[] = {"quenby", "mom", "dad", "pirra", "granny"};
    const char* const looks[] = {"", " laughs", " sits, cries", " walks", " hugs teddy", " dances", " claps, wears gown"};
    std::size_t look = 0;
    const auto change = [&] {
        for (int i = 0; i < 5; ++i) {
            people[i + 1]->x = 100 + 150 * i;
            people[i + 1]->y = 440;
            people[i + 1]->graphic(show(who[i] + std::string(looks[look])));
        }
        look = (look + 1) % std::size(looks);
    };
    change();
    played.draw();
    for (auto _ : state) {
        change();
        double longest = 0;
        for (int i = 0; i < ticksPerSecond; ++i) {
            played.game.tick();
            const auto start = std::chrono::steady_clock::now();
            played.draw();
            const std::chrono::duration<double> time = std::chrono::steady_clock::now() - start;
            longest = std::max(longest, time.count());
        }
        // Ticks and the change itself are left out: of the frames in the second after a change,
        // the slowest is the result.
        state.SetIterationTime(longest);
    }
}
// With seven looks, 21 turns show each look three times.
BENCHMARK(crowd)->UseManualTime()->Iterations(21)->Unit(benchmark::kMillisecond);

} // namespace

BENCHMARK_MAIN();
