/*
 * Registers SWCClass before the movie is read and addNew asks for it.
 */
#include "shell/Start.h"

#include "shell/SWCClass.h"

void startShell(Stage& stage) {
    stage.library.native<SWCClass>("SWCClass");
    stage.read("Festwyn");
    stage.root().addNew("SWCClass", "");
    stage.activate();
}
