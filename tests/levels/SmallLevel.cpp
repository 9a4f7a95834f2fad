#include "SmallLevel.h"

#include "stage/Members.h"
#include "stage/MovieReader.h"

namespace {

const char* const movie = R"(
SmallLevel:
  children:
    _ground: zone 0 0 800 480
    quenby:  {like: Somebody, at: 100 400}
    quenby2: {like: Somebody, at: 600 400}
    mom:     {like: Somebody, at: 300 400}
    seat:    Seat at 460 400
    teddy:   thing teddy at 200 440
    ball:    thing ball at 700 440
    apples:  Apples at 60 440
    Dapples: carried apple
    hats:    Apples at 380 440, zone -30 -30 60 60
    Dhats:   carried apple
    box:     {looks: {shut: gift, opens: Opens, open: gift}}
    door:    zone 700 100 60 100, taps none
    Dquenby: carried quenby
    Dmom:    carried mom
    bubble:  {like: WishBubble, with: {WishPictures: Wishes_}}
    bubble2: {like: WishBubble, with: {WishPictures: Wishes_}}
    _frame:  LevelFrameWithStars
Somebody:
  looks:
    normal:  zone -40 -160 80 160
    watch:   zone -40 -160 80 160
    tense:   zone -40 -160 80 160
    sobbing: zone -40 -160 80 160
    eats:    Eats
    dances:  zone -40 -160 80 160
    talks:   zone -40 -160 80 160
    laugh:   zone -40 -160 80 160
    looksLeft:  zone -40 -160 80 160
    looksRight: zone -40 -160 80 160
    gives:   quenby gives ball
    combs:   mom combs quenby
Eats:   {shows: zone -40 -160 80 160, 30 end: }
Opens:  {shows: gift, 10 end: }
Seat:
  looks:
    empty:  zone -40 -100 80 100
    quenby: {children: {figure: Somebody}}
Apples: {looks: {two: apple, one: apple, none: }}
Wishes_: {looks: {teddy: teddy, ball: ball, apple: apple, sit: wish-sit, door: door}}
)";

} // namespace

SmallLevelTest::SmallLevelTest() {
    SmallLevel::rules = {};
    SmallLevel::tables = SmallLevel::story = [](SmallLevel&) {};
}

SmallLevelTest::~SmallLevelTest() {
    if (!game_) return;
    EXPECT_EQ(game_->stage.mistakes, std::set<std::string>());
}

void SmallLevelTest::start(const std::string& episode) {
    game_ = std::make_unique<LevelGame>(episode, 1);
    while (game_->stage.rests()) tick();
    game_->episode().progress = {};
    game_->stage.library.native<SmallLevel>("SmallLevel");
    MovieReader reader(game_->stage.pictures, game_->stage.library, episode);
    reader.addClips("small.yaml", movie);
    reader.finish();
    Clip& container = *game_->level()->parent();
    game_->level()->drop();
    container.addNew("SmallLevel", "SmallLevel");
    level().prepare();
    level().init();
}

void SmallLevelTest::press(const std::string& path) {
    const Box box = at(path).box();
    press(Point{box.x + box.width / 2, box.y + box.height / 2});
}

void SmallLevelTest::press(Point at) {
    game_->move(at);
    game_->down(at);
    game_->up(at);
}
