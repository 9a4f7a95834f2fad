#include <iostream>
#include <random>

#include "episodes/Episodes.h"
#include "platform/MixerOutput.h"
#include "platform/ProgramFolder.h"
#include "platform/SdlMachine.h"
#include "platform/Window.h"
#include "shell/Start.h"

int main() {
    try {
        const std::string folder = programFolder();
        Window window("Festwyn");
        SdlMachine machine;
        MixerOutput sounds(folder + "sounds");
        Stage stage(machine, folder, std::random_device()());
        addEpisodes(stage.library, sounds);
        startShell(stage);
        window.run(stage, machine, {*stage.file("fonts/plain"), *stage.file("fonts/title")});
        return 0;
    } catch (const std::exception& error) {
        std::cerr << "Festwyn: " << error.what() << '\n';
        return 1;
    }
}
