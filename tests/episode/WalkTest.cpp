#include <gtest/gtest.h>

#include <sstream>

#include "EpisodeGame.h"

namespace {

// Does what a line says before its colon: taps a button, or
//
//     won, lost       the running level ends
//     scene 11        a scene hands over to another one
//     pause           the level's pause button
//     level-up        the level shows its level-up pop-up
//     leave, return   the app loses and gets back the focus
void act(EpisodeGame& game, const std::string& action) {
    Episode& episode = *game.episode();
    if (action == "begin") {
    } else if (action == "won" || action == "lost") {
        episode.endLevel(action == "won");
    } else if (action.starts_with("scene ")) {
        episode.visit.sceneCode = std::stoi(action.substr(6));
        episode.startLevel();
    } else if (action == "pause") {
        episode.pauseGame();
    } else if (action == "level-up") {
        episode.visit.isLevelUp = true;
    } else if (action == "leave") {
        game.stage.deactivate();
    } else if (action == "return") {
        game.stage.activate();
    } else {
        game.press(action);
        if (game.shows("exitpopup") && !game.at("exitpopup.btnYes").at("quit")) game.agree();
    }
}

struct Walk {
    const char* episode;
    const char* lines; // what is done: what is then seen and heard, and what the machine is asked for
};

void PrintTo(const Walk& walk, std::ostream* out) { *out << walk.episode; }

class WalkTest : public testing::TestWithParam<Walk> {};

TEST_P(WalkTest, LeadsWhereItShould) {
    EpisodeGame game(GetParam().episode);
    std::istringstream lines(GetParam().lines);
    std::ostringstream found;
    for (std::string line; std::getline(lines, line);) {
        const std::string action = line.substr(0, line.find(':'));
        ASSERT_TRUE(game.episode()) << action;
        act(game, action);
        found << action << ": " << game.screen() << ", " << game.heard() << game.asked() << '\n';
        game.tick(27); // until the click has ended, and short enough for two steps on a win or lose screen
        game.listen();
    }
    EXPECT_EQ(found.str(), GetParam().lines);
}

std::string nameOf(const testing::TestParamInfo<Walk>& test) { return test.param.episode; }

// Every button of every screen.
constexpr Walk buttons[] = {
    {"Quillet", R"(begin: Welcome_Quillet, MUSIC_WELCOME 60/60
BtnInstruction: Instruction_Quillet, MUSIC_WELCOME 60/60, CLICK
BtnBack: Welcome_Quillet, MUSIC_WELCOME 60/60, CLICK
BtnCredit: CreditScreen_Quillet, MUSIC_WELCOME 60/60, CLICK
btnUrl: CreditScreen_Quillet, MUSIC_WELCOME 60/60, page https://games.example/
btnUrl1: CreditScreen_Quillet, MUSIC_WELCOME 60/60, page https://family.example/
BtnBack: Welcome_Quillet, MUSIC_WELCOME 60/60, CLICK
soundBn.s1: Welcome_Quillet, MUSIC_WELCOME 0/60
soundBn.s2: Welcome_Quillet, MUSIC_WELCOME 50/60
soundBnEffects.s3: Welcome_Quillet, MUSIC_WELCOME 50/0
soundBnEffects.s4: Welcome_Quillet, MUSIC_WELCOME 50/100
BtnPlay: Tutorial_Quillet 1, MUSIC_INGAME1 50/100, CLICK, screen Primpora1
circleLogo.btnLogo: Tutorial_Quillet 1, MUSIC_INGAME1 50/100, page https://family.example/
btnStart: Step1_Quillet, MUSIC_INGAME1 50/100, CLICK
won: Tutorial_Quillet 2, MUSIC_INGAME2 50/100, screen Festwyn2
btnStart: Step2_Quillet, MUSIC_INGAME2 50/100, CLICK
pause: PauseScreen_Quillet, MUSIC_INGAME2 0/0
circleLogo.btnLogo: PauseScreen_Quillet, MUSIC_INGAME2 0/0, page https://family.example/
btnPlay: Step2_Quillet, MUSIC_INGAME2 50/100, CLICK
won: Tutorial_Quillet 3, MUSIC_INGAME3 50/100, screen Festwyn3
btnStart: Step3_Quillet, MUSIC_INGAME3 50/100, CLICK
won: Tutorial_Quillet 4, MUSIC_INGAME4 50/100, screen Festwyn4
btnStart: Step4_Quillet, MUSIC_INGAME4 50/100, CLICK
won: YouWin_Quillet, MUSIC_YOUWIN 50/100, screen FestwynGameWin
BtnPlayAgain: Welcome_Quillet, MUSIC_WELCOME 50/100, CLICK
BtnPlay: Tutorial_Quillet 1, MUSIC_INGAME1 50/100, CLICK, screen Primpora2
btnStart: Step1_Quillet, MUSIC_INGAME1 50/100, CLICK
lost: YouLose_Quillet, MUSIC_GAMEOVER 50/100, screen FestwynGameLose
BtnPlayAgain: Welcome_Quillet, MUSIC_WELCOME 50/100, CLICK
btnClose: Welcome_Quillet, MUSIC_WELCOME 50/100
)"},
    {"Kestova", R"(begin: Welcome_Kestova, MUSIC_WELCOME 80/80, BEACH
BtnInstruction: Instruction_Kestova, MUSIC_WELCOME 40/100, SELECTION
BtnBack: Welcome_Kestova, MUSIC_WELCOME 80/80, BEACH, SELECTION
BtnCredit: CreditScreen_Kestova, MUSIC_WELCOME 80/80, SELECTION
btnUrl: CreditScreen_Kestova, MUSIC_WELCOME 80/80, page https://games.example/
btnUrl1: CreditScreen_Kestova, MUSIC_WELCOME 80/80, page https://family.example/
BtnBack: Welcome_Kestova, MUSIC_WELCOME 80/80, BEACH, SELECTION
BtnPlay: Step4_Kestova, MUSIC_INGAME2 80/80, SELECTION, screen Primpora1
won: Tutorial_Kestova 1, MUSIC_INGAME1 40/100
btnStart: Step1_Kestova, MUSIC_INGAME1 80/100, SELECTION
pause: PauseScreen_Kestova, MUSIC_INGAME1 0/0
btnPlay: Step1_Kestova, MUSIC_INGAME1 80/80, CLICK
won: Tutorial_Kestova 2, MUSIC_INGAME2 40/100, screen Festwyn2
btnStart: Step2_Kestova, MUSIC_INGAME2 80/100, SELECTION
won: Tutorial_Kestova 3, MUSIC_INGAME3 40/100, screen Festwyn3
btnStart: Step3_Kestova, MUSIC_INGAME3 80/100, SELECTION
won: YouWin_Kestova, MUSIC_YOUWIN 40/100, BEACH, screen FestwynGameWin
btnPlayAgain: Welcome_Kestova, MUSIC_WELCOME 80/80, SELECTION
BtnPlay: Step4_Kestova, MUSIC_INGAME2 80/80, SELECTION, screen Primpora2
won: Tutorial_Kestova 1, MUSIC_INGAME1 40/100
btnStart: Step1_Kestova, MUSIC_INGAME1 80/100, SELECTION
lost: YouLose_Kestova, MUSIC_GAMEOVER 40/100, BEACH, screen FestwynGameLose
btnPlayAgain: Welcome_Kestova, MUSIC_WELCOME 80/80, BEACH, SELECTION
)"},
    {"Brannock", R"(begin: Brannock_Welcome, MUSIC_WELCOME 40/100
BtnInstruction: Brannock_Instruction, MUSIC_WELCOME 40/100, SELECTION
BtnBack: Brannock_Welcome, MUSIC_WELCOME 40/100
BtnSetting: Brannock_SettingScreen, MUSIC_WELCOME 40/100, SELECTION
soundBnEffects.s3: Brannock_SettingScreen, MUSIC_WELCOME 40/0
soundBnEffects.s4: Brannock_SettingScreen, MUSIC_WELCOME 40/70
BtnCredit: Brannock_CreditScreen, MUSIC_WELCOME 40/70, SELECTION
BtnBack: Brannock_SettingScreen, MUSIC_WELCOME 40/70, SELECTION
BtnBack: Brannock_Welcome, MUSIC_WELCOME 40/70, SELECTION
BtnPlay: Brannock_Tutorial 1, MUSIC_INGAME1 40/70, SELECTION, screen Primpora1
btnStart: Brannock_Step1, MUSIC_INGAME1 40/70, SELECTION
scene 11: Brannock_MiniStep, MUSIC_INGAME1 40/70
pause: Brannock_PauseScreen, MUSIC_INGAME1 0/0
soundBn.s1: Brannock_PauseScreen, MUSIC_INGAME1 0/0
btnPlay: Brannock_MiniStep, MUSIC_INGAME1 0/60, SELECTION
pause: Brannock_PauseScreen, MUSIC_INGAME1 0/0
soundBn.s2: Brannock_PauseScreen, MUSIC_INGAME1 0/0
btnPlay: Brannock_MiniStep, MUSIC_INGAME1 60/60, SELECTION
scene 1: Brannock_Step1, MUSIC_INGAME1 60/60
won: Brannock_Tutorial 2, MUSIC_INGAME2 60/60
btnStart: Brannock_Step3, MUSIC_INGAME2 60/60, SELECTION
scene 22: Brannock_Step2, MUSIC_INGAME2 60/60
scene 3: Brannock_Step3, MUSIC_INGAME3 60/60
won: Brannock_Tutorial 3, MUSIC_INGAME31 60/60
btnStart: Brannock_Step4, MUSIC_INGAME31 60/60, SELECTION
scene 5: Brannock_Step5, MUSIC_INGAME31 60/60
won: Brannock_Tutorial 4, MUSIC_INGAME4 60/60
btnStart: Brannock_Step6, MUSIC_INGAME4 60/60, SELECTION
won: Brannock_YouWin, MUSIC_YOUWIN 60/60
BtnPlayAgain: Brannock_Welcome, MUSIC_WELCOME 60/60, SELECTION
BtnPlay: Brannock_Tutorial 1, MUSIC_INGAME1 60/60, SELECTION, screen Primpora2
btnStart: Brannock_Step1, MUSIC_INGAME1 60/60, SELECTION
won: Brannock_Tutorial 2, MUSIC_INGAME2 60/60
btnStart: Brannock_Step3, MUSIC_INGAME2 60/60, SELECTION
lost: Brannock_YouLose, MUSIC_GAMEOVER 60/60
BtnReplay: Brannock_Step1, MUSIC_INGAME1 60/60, SELECTION
lost: Brannock_YouLose, MUSIC_GAMEOVER 60/60
BtnPlayAgain: Brannock_Welcome, MUSIC_WELCOME 60/60, SELECTION
BtnPlay: Brannock_Tutorial 1, MUSIC_INGAME1 60/60, SELECTION, screen Primpora3
btnStart: Brannock_Step1, MUSIC_INGAME1 60/60, SELECTION
leave: Brannock_PauseScreen, MUSIC_INGAME1 0/0
return: Brannock_PauseScreen, MUSIC_INGAME1 0/0, keepAwake 
btnPlay: Brannock_Step1, MUSIC_INGAME1 80/80, SELECTION
pause: Brannock_PauseScreen, MUSIC_INGAME1 0/0
BtnHome: Brannock_Welcome, MUSIC_WELCOME 80/80, SELECTION
)"},
    {"Ennisk", R"(begin: Welcome_ennisk, MUSIC_WELCOME 80/80
BtnInstruction: Instruction_ennisk, MUSIC_WELCOME 80/80, LAUGH, SELECTION
BtnBack: Welcome_ennisk, MUSIC_WELCOME 80/80, LAUGH, SELECTION
BtnSetting: SettingScreen_ennisk, MUSIC_WELCOME 80/100, LAUGH, SELECTION
soundBn.s1: SettingScreen_ennisk, MUSIC_WELCOME 0/100
soundBn.s2: SettingScreen_ennisk, MUSIC_WELCOME 80/100
soundBnEffects.s3: SettingScreen_ennisk, MUSIC_WELCOME 80/0
soundBnEffects.s4: SettingScreen_ennisk, MUSIC_WELCOME 80/100
BtnFacebook: SettingScreen_ennisk, MUSIC_WELCOME 80/100, SELECTION, page https://social.example/family
BtnRateUs: SettingScreen_ennisk, MUSIC_WELCOME 80/100, LAUGH, SELECTION, page https://play.example/details?id=ennisk
BtnCredit: CreditScreen_ennisk, MUSIC_WELCOME 80/100, LAUGH, SELECTION
btnDBKUrl: CreditScreen_ennisk, MUSIC_WELCOME 80/100, page https://games.example/
btnQNGUrl: CreditScreen_ennisk, MUSIC_WELCOME 80/100, page https://family.example/
BtnBack: SettingScreen_ennisk, MUSIC_WELCOME 80/100, SELECTION
BtnBack: Welcome_ennisk, MUSIC_WELCOME 80/100, SELECTION
BtnPlay: Tutorial_ennisk 1, MUSIC_INGAME1 80/100, SELECTION, screen Primpora1
circleLogo.btnLogo: Tutorial_ennisk 1, MUSIC_INGAME1 80/100, page https://family.example/
btnStart: Step1_ennisk, MUSIC_INGAME1 80/100, SELECTION
won: Tutorial_ennisk 2, MUSIC_INGAME2 80/100
btnStart: Step2_ennisk, MUSIC_INGAME2 80/100, SELECTION
lost: YouLose_ennisk, MUSIC_GAMEOVER 80/100
BtnReplay: Step2_ennisk, MUSIC_INGAME2 80/100, SELECTION
won: Tutorial_ennisk 3, MUSIC_INGAME3 80/100
btnStart: Step3_ennisk, MUSIC_INGAME3 80/100, SELECTION
won: Tutorial_ennisk 4, MUSIC_INGAME4 80/100
btnStart: Step4_ennisk, MUSIC_INGAME4 80/100, SELECTION
won: Tutorial_ennisk 5, MUSIC_INGAME5 80/100
btnStart: Step5_ennisk, MUSIC_INGAME5 80/100, SELECTION
pause: PauseScreen_ennisk, MUSIC_INGAME5 0/0
soundBnEffects.s3: PauseScreen_ennisk, MUSIC_INGAME5 0/0
soundBnEffects.s4: PauseScreen_ennisk, MUSIC_INGAME5 0/0
circleLogo.btnLogo: PauseScreen_ennisk, MUSIC_INGAME5 0/0, page https://family.example/
btnPlay: Step5_ennisk, MUSIC_INGAME5 80/100, CLICK
won: YouWin_ennisk, MUSIC_YOUWIN 80/100
BtnPlayAgain: Welcome_ennisk, MUSIC_WELCOME 80/100, SELECTION
BtnPlay: Tutorial_ennisk 1, MUSIC_INGAME1 80/100, SELECTION, screen Primpora2
btnStart: Step1_ennisk, MUSIC_INGAME1 80/100, SELECTION
pause: PauseScreen_ennisk, MUSIC_INGAME1 0/0
BtnHome: Welcome_ennisk, MUSIC_WELCOME 80/100, CLICK
BtnClose: Welcome_ennisk, MUSIC_WELCOME 80/100, LAUGH
)"},
    {"Amberlo", R"(begin: Welcome_Amberlo, MUSIC_WELCOME 60/100
BtnInstruction: Instruction_Amberlo, MUSIC_WELCOME 60/100, SELECTION
BtnBack: Welcome_Amberlo, MUSIC_WELCOME 60/100, SELECTION
BtnSetting: SettingScreen_Amberlo, MUSIC_WELCOME 60/100, SELECTION
soundBn.s1: SettingScreen_Amberlo, MUSIC_WELCOME 0/100
soundBn.s2: SettingScreen_Amberlo, MUSIC_WELCOME 80/100
soundBnEffects.s3: SettingScreen_Amberlo, MUSIC_WELCOME 80/0
soundBnEffects.s4: SettingScreen_Amberlo, MUSIC_WELCOME 80/80
BtnFacebook: SettingScreen_Amberlo, MUSIC_WELCOME 80/80, SELECTION, page https://social.example/family
BtnRate: SettingScreen_Amberlo, MUSIC_WELCOME 80/80, SELECTION, page https://play.example/developer
BtnCredit: CreditScreen_Amberlo, MUSIC_WELCOME 80/80, SELECTION
btnDBKUrl: CreditScreen_Amberlo, MUSIC_WELCOME 80/80, page https://games.example/
btnQNGUrl: CreditScreen_Amberlo, MUSIC_WELCOME 80/80, page https://family.example/
BtnBack: SettingScreen_Amberlo, MUSIC_WELCOME 80/80, SELECTION
BtnBack: Welcome_Amberlo, MUSIC_WELCOME 80/80, SELECTION
BtnPlay: Tutorial_Amberlo 1, MUSIC_INGAME1 80/80, SELECTION, screen Primpora1
circleLogo.btnLogo: Tutorial_Amberlo 1, MUSIC_INGAME1 80/80, page https://family.example/
btnStart: Step1_Amberlo, MUSIC_INGAME1 80/80, SELECTION
scene 2: Step2_Amberlo, MUSIC_INGAME2 80/80
scene 1: Step1_Amberlo, MUSIC_INGAME1 80/80
won: Tutorial_Amberlo 3, MUSIC_INGAME3 80/80
btnStart: Step3_Amberlo, MUSIC_INGAME3 80/80, SELECTION
scene 4: Step4_Amberlo, MUSIC_INGAME3 80/80
scene 5: Step5_Amberlo, MUSIC_INGAME2 80/80
scene 4: Step4_Amberlo, MUSIC_INGAME3 80/80
won: Tutorial_Amberlo 6, MUSIC_INGAME4 80/80
btnStart: Step6_Amberlo, MUSIC_INGAME4 80/80, SELECTION
pause: PauseScreen_Amberlo, MUSIC_INGAME4 0/0
soundBn.s1: PauseScreen_Amberlo, MUSIC_INGAME4 0/0
soundBn.s2: PauseScreen_Amberlo, MUSIC_INGAME4 0/0
circleLogo.btnLogo: PauseScreen_Amberlo, MUSIC_INGAME4 0/0, page https://family.example/
btnPlay: Step6_Amberlo, MUSIC_INGAME4 60/100, SELECTION
scene 7: Step7_Amberlo, MUSIC_INGAME2 60/100
scene 6: Step6_Amberlo, MUSIC_INGAME4 60/100
won: Tutorial_Amberlo 8, MUSIC_INGAME5 60/100
btnStart: Step8_Amberlo, MUSIC_INGAME5 60/100, SELECTION
scene 10: Step10_Amberlo, MUSIC_INGAME2 60/100
scene 8: Step8_Amberlo, MUSIC_INGAME5 60/100
scene 9: Step9_Amberlo, MUSIC_INGAME6 60/100
scene 8: Step8_Amberlo, MUSIC_INGAME5 60/100
won: YouWin_Amberlo, MUSIC_YOUWIN 60/100
BtnPlayAgain: Welcome_Amberlo, MUSIC_WELCOME 60/100, SELECTION
BtnPlay: Tutorial_Amberlo 1, MUSIC_INGAME1 60/100, SELECTION, screen Primpora2
btnStart: Step1_Amberlo, MUSIC_INGAME1 60/100, SELECTION
lost: YouLose_Amberlo, MUSIC_GAMEOVER 60/100
applePlayBtn: YouLose_Amberlo, MUSIC_GAMEOVER 60/100, page https://apps.example/amberlo
BtnPlayAgain: Welcome_Amberlo, MUSIC_WELCOME 60/100, SELECTION
BtnPlay: Tutorial_Amberlo 1, MUSIC_INGAME1 60/100, SELECTION, screen Primpora3
btnStart: Step1_Amberlo, MUSIC_INGAME1 60/100, SELECTION
leave: PauseScreen_Amberlo, MUSIC_INGAME1 0/0
return: PauseScreen_Amberlo, MUSIC_INGAME1 0/0, keepAwake 
BtnHome: Welcome_Amberlo, MUSIC_WELCOME 40/100, SELECTION
)"},
    {"Tovrin", R"(begin: Welcome_Tovrin, MUSIC_WELCOME 80/80, NATURE
BtnInstruction: Instruction_Tovrin, MUSIC_WELCOME 80/100, SELECTION
BtnBack: Welcome_Tovrin, MUSIC_WELCOME 80/80, NATURE, SELECTION
BtnCredit: CreditScreen_Tovrin, MUSIC_WELCOME 80/80, SELECTION
btnDBKUrl: CreditScreen_Tovrin, MUSIC_WELCOME 80/80, page https://games.example/
btnQNGUrl: CreditScreen_Tovrin, MUSIC_WELCOME 80/80, page https://family.example/
BtnBack: Welcome_Tovrin, MUSIC_WELCOME 80/80, NATURE, SELECTION
soundBnEffects.s3: Welcome_Tovrin, MUSIC_WELCOME 80/0, NATURE
BtnPlay: Tutorial_Tovrin 1, MUSIC_INGAME1 80/0, SELECTION, screen Primpora1
soundBnEffects.s4: Tutorial_Tovrin 1, MUSIC_INGAME1 80/100
circleLogo.btnLogo: Tutorial_Tovrin 1, MUSIC_INGAME1 80/100, page https://family.example/
btnStart: Step1_Tovrin, MUSIC_INGAME1 80/100, SELECTION
pause: PauseScreen_Tovrin, MUSIC_INGAME1 0/0
circleLogo.btnLogo: PauseScreen_Tovrin, MUSIC_INGAME1 0/0, page https://family.example/
btnPlay: Step1_Tovrin, MUSIC_INGAME1 80/80, CLICK
won: Tutorial_Tovrin 2, MUSIC_INGAME2 80/100, screen Festwyn2
btnStart: Step2_Tovrin, MUSIC_INGAME2 80/100, SELECTION
won: Tutorial_Tovrin 3, MUSIC_INGAME3 80/100, screen Festwyn3
btnStart: Step3_Tovrin, MUSIC_INGAME3 80/100, SELECTION
won: YouWin_Tovrin, MUSIC_YOUWIN 80/100, NATURE, screen FestwynGameWin
btnPlayAgain: Welcome_Tovrin, MUSIC_WELCOME 80/80, SELECTION
BtnPlay: Tutorial_Tovrin 1, MUSIC_INGAME1 80/100, SELECTION, screen Primpora2
btnStart: Step1_Tovrin, MUSIC_INGAME1 80/100, SELECTION
lost: YouLose_Tovrin, MUSIC_GAMEOVER 80/100, SOB, NATURE, screen FestwynGameLose
btnPlayAgain: Welcome_Tovrin, MUSIC_WELCOME 80/80
)"},
    {"Orvelle", R"(begin: Welcome_Orvelle, MUSIC_WELCOME 80/80, NIGHT
BtnInstruction: Instruction_Orvelle, MUSIC_WELCOME 80/80, NIGHT, CLICK
BtnBack: Welcome_Orvelle, MUSIC_WELCOME 80/80, NIGHT, CLICK
BtnSetting: SettingScreen_Orvelle, MUSIC_WELCOME 80/80, NIGHT, CLICK
soundBn.s1: SettingScreen_Orvelle, MUSIC_WELCOME 0/80, NIGHT
soundBn.s2: SettingScreen_Orvelle, MUSIC_WELCOME 80/80, NIGHT
soundBnEffects.s3: SettingScreen_Orvelle, MUSIC_WELCOME 80/0, NIGHT
soundBnEffects.s4: SettingScreen_Orvelle, MUSIC_WELCOME 80/80, NIGHT
BtnFacebook: SettingScreen_Orvelle, MUSIC_WELCOME 80/80, NIGHT, CLICK, page https://social.example/family
btnStar: SettingScreen_Orvelle, MUSIC_WELCOME 80/80, NIGHT, CLICK, page https://play.example/details?id=orvelle
BtnCredit: CreditScreen_Orvelle, MUSIC_WELCOME 80/80, NIGHT, CLICK
btnDBKUrl: CreditScreen_Orvelle, MUSIC_WELCOME 80/80, NIGHT, page https://games.example/
btnQNGUrl: CreditScreen_Orvelle, MUSIC_WELCOME 80/80, NIGHT, page https://family.example/
BtnBack: SettingScreen_Orvelle, MUSIC_WELCOME 80/80, NIGHT, CLICK
BtnBack: Welcome_Orvelle, MUSIC_WELCOME 80/80, NIGHT, CLICK
BtnPlay: Tutorial_Orvelle 1, MUSIC_INGAME1 80/80, CLICK, screen Primpora1
circleLogo.btnLogo: Tutorial_Orvelle 1, MUSIC_INGAME1 80/80, page https://family.example/
btnStart: Step1_Orvelle, MUSIC_INGAME1 80/80, CLICK
won: Tutorial_Orvelle 2, MUSIC_INGAME2 80/80
btnStart: Step2_Orvelle, MUSIC_INGAME2 80/80, CLICK
lost: YouLose_Orvelle, MUSIC_GAMEOVER 80/80, AIR
BtnReplay: Step2_Orvelle, MUSIC_INGAME2 80/80, CLICK
pause: PauseScreen_Orvelle, MUSIC_INGAME2 0/0
soundBn.s1: PauseScreen_Orvelle, MUSIC_INGAME2 0/0
soundBn.s2: PauseScreen_Orvelle, MUSIC_INGAME2 0/0
circleLogo.btnLogo: PauseScreen_Orvelle, MUSIC_INGAME2 0/0, page https://family.example/
btnPlay: Step2_Orvelle, MUSIC_INGAME2 80/80, CLICK
won: Tutorial_Orvelle 3, MUSIC_INGAME3 80/80
btnStart: Step3_Orvelle, MUSIC_INGAME3 80/80, CLICK
won: Tutorial_Orvelle 4, MUSIC_INGAME4 80/80
btnStart: Step4_Orvelle, MUSIC_INGAME4 80/80, CLICK
won: YouWin_Orvelle, MUSIC_YOUWIN 80/80, DAY
BtnPlayAgain: Welcome_Orvelle, MUSIC_WELCOME 80/80, NIGHT, CLICK
BtnPlay: Tutorial_Orvelle 1, MUSIC_INGAME1 80/80, CLICK, screen Primpora2
btnStart: Step1_Orvelle, MUSIC_INGAME1 80/80, CLICK
lost: YouLose_Orvelle, MUSIC_GAMEOVER 80/80, AIR
BtnPlayAgain: Welcome_Orvelle, MUSIC_WELCOME 80/80, NIGHT, CLICK
BtnPlay: Tutorial_Orvelle 1, MUSIC_INGAME1 80/80, CLICK, screen Primpora3
btnStart: Step1_Orvelle, MUSIC_INGAME1 80/80, CLICK
pause: PauseScreen_Orvelle, MUSIC_INGAME1 0/0
BtnHome: Welcome_Orvelle, MUSIC_WELCOME 80/80, NIGHT
)"},
    {"Pelloma", R"(begin: Welcome_Pelloma, MUSIC_WELCOME 60/70
BtnInstruction: Instruction_Pelloma, MUSIC_WELCOME 60/70, CLICK
BtnBack: Welcome_Pelloma, MUSIC_WELCOME 60/70, CLICK
BtnCredit: CreditScreen_Pelloma, MUSIC_WELCOME 60/70, CLICK
btnDBKUrl: CreditScreen_Pelloma, MUSIC_WELCOME 60/70, page https://games.example/
btnQNGUrl: CreditScreen_Pelloma, MUSIC_WELCOME 60/70, page https://family.example/
BtnBack: Welcome_Pelloma, MUSIC_WELCOME 60/70, CLICK
soundBnEffects.s3: Welcome_Pelloma, MUSIC_WELCOME 60/0
soundBnEffects.s4: Welcome_Pelloma, MUSIC_WELCOME 60/70
BtnPlay: Tutorial_Pelloma 1, MUSIC_INGAME1 60/70, CLICK, screen Primpora1
circleLogo.btnLogo: Tutorial_Pelloma 1, MUSIC_INGAME1 60/70, page https://family.example/
btnStart: Step1_Pelloma, MUSIC_INGAME1 80/70, CLICK
leave: PauseScreen_Pelloma, MUSIC_INGAME1 0/0
return: PauseScreen_Pelloma, MUSIC_INGAME1 0/0, keepAwake 
circleLogo.btnLogo: PauseScreen_Pelloma, MUSIC_INGAME1 0/0, page https://family.example/
btnPlay: Step1_Pelloma, MUSIC_INGAME1 80/80, CLICK
won: Tutorial_Pelloma 2, MUSIC_INGAME2 80/70
btnStart: Step2_Pelloma, MUSIC_INGAME2 80/70, CLICK
won: Tutorial_Pelloma 3, MUSIC_INGAME3 80/70
btnStart: Step3_Pelloma, MUSIC_INGAME3 80/70, CLICK
won: Tutorial_Pelloma 4, MUSIC_INGAME4 80/70
btnStart: Step4_Pelloma, MUSIC_INGAME4 80/70, CLICK
won: YouWin_Pelloma, MUSIC_YOUWIN 80/70
btnPlayAgain: Welcome_Pelloma, MUSIC_WELCOME 80/70, CLICK
BtnPlay: Tutorial_Pelloma 1, MUSIC_INGAME1 80/70, CLICK, screen Primpora2
btnStart: Step1_Pelloma, MUSIC_INGAME1 80/70, CLICK
lost: YouLose_Pelloma, MUSIC_GAMEOVER 80/70
btnPlayAgain: Welcome_Pelloma, MUSIC_WELCOME 80/70, CLICK
)"},
};

INSTANTIATE_TEST_SUITE_P(Buttons, WalkTest, testing::ValuesIn(buttons), nameOf);

// Losing the focus and getting it back on a menu, a card, a level, its level-up pop-up and a win screen.
constexpr Walk departures[] = {
    {"Quillet", R"(begin: Welcome_Quillet, MUSIC_WELCOME 60/60
leave: Welcome_Quillet, MUSIC_WELCOME 0/0
return: Welcome_Quillet, MUSIC_WELCOME 40/100, keepAwake 
BtnPlay: Tutorial_Quillet 1, MUSIC_INGAME1 40/100, CLICK, screen Primpora1
leave: Tutorial_Quillet 1, MUSIC_INGAME1 0/0
return: Tutorial_Quillet 1, MUSIC_INGAME1 40/100, keepAwake 
won: Tutorial_Quillet 2, MUSIC_INGAME2 40/100, screen Festwyn2
btnStart: Step2_Quillet, MUSIC_INGAME2 40/100, CLICK
leave: PauseScreen_Quillet, MUSIC_INGAME2 0/0
leave: PauseScreen_Quillet, MUSIC_INGAME2 0/0
return: PauseScreen_Quillet, MUSIC_INGAME2 0/0, keepAwake 
btnPlay: Step2_Quillet, MUSIC_INGAME2 50/100, CLICK
level-up: Step2_Quillet, MUSIC_INGAME2 50/100
leave: Step2_Quillet, MUSIC_INGAME2 0/0
return: Step2_Quillet, MUSIC_INGAME2 40/100, keepAwake 
won: Tutorial_Quillet 3, MUSIC_INGAME3 40/100, screen Festwyn3
soundBn.s1: Tutorial_Quillet 3, MUSIC_INGAME3 0/100
btnStart: Step3_Quillet, MUSIC_INGAME3 0/100, CLICK
pause: PauseScreen_Quillet, MUSIC_INGAME3 0/0
btnPlay: Step3_Quillet, MUSIC_INGAME3 0/100, CLICK
lost: YouLose_Quillet, MUSIC_GAMEOVER 0/100, screen FestwynGameLose
leave: YouLose_Quillet, MUSIC_GAMEOVER 0/0
return: YouLose_Quillet, MUSIC_GAMEOVER 0/100, keepAwake 
)"},
    {"Brannock", R"(begin: Brannock_Welcome, MUSIC_WELCOME 40/100
BtnSetting: Brannock_SettingScreen, MUSIC_WELCOME 40/100, SELECTION
leave: Brannock_SettingScreen, MUSIC_WELCOME 0/0
return: Brannock_SettingScreen, MUSIC_WELCOME 60/80, keepAwake 
BtnBack: Brannock_Welcome, MUSIC_WELCOME 60/80, SELECTION
BtnPlay: Brannock_Tutorial 1, MUSIC_INGAME1 60/80, SELECTION, screen Primpora1
btnStart: Brannock_Step1, MUSIC_INGAME1 60/80, SELECTION
level-up: Brannock_Step1, MUSIC_INGAME1 60/80
leave: Brannock_PauseScreen, MUSIC_INGAME1 0/0
return: Brannock_PauseScreen, MUSIC_INGAME1 0/0, keepAwake 
btnPlay: Brannock_Step1, MUSIC_INGAME1 80/80, SELECTION
)"},
    {"Ennisk", R"(begin: Welcome_ennisk, MUSIC_WELCOME 80/80
leave: Welcome_ennisk, MUSIC_WELCOME 0/0, LAUGH
return: Welcome_ennisk, MUSIC_WELCOME 40/100, LAUGH, keepAwake 
BtnPlay: Tutorial_ennisk 1, MUSIC_INGAME1 80/100, SELECTION, screen Primpora1
leave: Tutorial_ennisk 1, MUSIC_INGAME1 0/0
return: Tutorial_ennisk 1, MUSIC_INGAME1 40/100, keepAwake 
btnStart: Step1_ennisk, MUSIC_INGAME1 80/100, SELECTION
leave: PauseScreen_ennisk, MUSIC_INGAME1 0/0
return: PauseScreen_ennisk, MUSIC_INGAME1 0/0, keepAwake 
BtnHome: Welcome_ennisk, MUSIC_WELCOME 80/100, CLICK
)"},
};

INSTANTIATE_TEST_SUITE_P(Departures, WalkTest, testing::ValuesIn(departures), nameOf);

} // namespace
