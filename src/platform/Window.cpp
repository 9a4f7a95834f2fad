#include "platform/Window.h"

#include <SDL.h>

#include <algorithm>
#include <filesystem>
#include <stdexcept>

#include "platform/SdlCanvas.h"
#include "platform/SdlMachine.h"
#include "platform/SdlPointers.h"
#include "platform/StageEvents.h"
#include "platform/TickClock.h"

namespace {

struct Video {
    Video() {
        // Fingers and mouse are told apart, and each is told once.
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
        // A click that brings the window back is one on what it hits, too.
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
        SDL_SetHint(SDL_HINT_ANDROID_TRAP_BACK_BUTTON, "1");
        // Before there is a stage to ask.
        SDL_SetHint(SDL_HINT_ORIENTATIONS, "LandscapeLeft LandscapeRight");
#if defined(__linux__) && !defined(__ANDROID__)
        // Only what shows something: a driver for no display at all would step in unasked.
        SDL_SetHint(SDL_HINT_VIDEODRIVER, SDL_getenv("XDG_RUNTIME_DIR") ? "x11,wayland,KMSDRM" : "x11,KMSDRM");
#endif
        if (SDL_Init(SDL_INIT_VIDEO) != 0) throw std::runtime_error("there is no display to open a window on");
    }
    ~Video() { SDL_Quit(); }
    Video(const Video&) = delete;
    Video& operator=(const Video&) = delete;
};

// Without one, a Linux system would pretend: slower than drawing without, and in much more memory.
bool hasGpu() {
#if defined(__linux__) && !defined(__ANDROID__)
    std::error_code none;
    return std::filesystem::exists("/dev/dri", none) || std::filesystem::exists("/dev/nvidiactl", none);
#else
    return true;
#endif
}

SDL_Window* createWindow(const std::string& title) {
    SDL_Rect room{0, 0, 1280, 800};
    SDL_GetDisplayUsableBounds(0, &room);
    // In the stage's own ratio, and with some of the screen around it.
    const double scale = std::min({2.0, 0.9 * room.w / stageBox.width, 0.9 * room.h / stageBox.height});
    return SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                            static_cast<int>(stageBox.width * scale), static_cast<int>(stageBox.height * scale),
                            SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
}

// F11 and Alt+Enter let the game fill the screen, and make a window of it again.
bool switchesScreen(const SDL_Event& event) {
    if (event.type != SDL_KEYDOWN || event.key.repeat != 0) return false;
    const SDL_Keysym& key = event.key.keysym;
    return key.sym == SDLK_F11 || ((key.sym == SDLK_RETURN || key.sym == SDLK_KP_ENTER) && (key.mod & KMOD_ALT) != 0);
}

void switchScreen(SDL_Window* window) {
    const bool fills = (SDL_GetWindowFlags(window) & SDL_WINDOW_FULLSCREEN) != 0;
    SDL_SetWindowFullscreen(window, fills ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
}

SDL_Renderer* createRenderer(SDL_Window* window) {
    if (hasGpu())
        if (SDL_Renderer* renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED | SDL_RENDERER_PRESENTVSYNC))
            return renderer;
    SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
    return SDL_CreateRenderer(window, -1, SDL_RENDERER_SOFTWARE);
}

} // namespace

struct Window::Parts {
    explicit Parts(const std::string& title) : window(createWindow(title)) {
        if (window) renderer.reset(createRenderer(window.get()));
        if (!renderer) throw std::runtime_error(std::string("no window can be opened: ") + SDL_GetError());
    }

    Video video;
    SdlPointer<SDL_Window> window;
    SdlPointer<SDL_Renderer> renderer;
};

Window::Window(const std::string& title) : parts_(std::make_unique<Parts>(title)) {}

Window::~Window() = default;

void Window::run(Stage& stage, SdlMachine& machine, const FontFiles& fonts) {
    SDL_Renderer* renderer = parts_->renderer.get();
    SdlCanvas canvas(renderer, fonts, stageBox);
    StageEvents events(stage, parts_->window.get());
    TickClock clock(ticksPerSecond, SDL_GetTicks64());
    SDL_RendererInfo info;
    SDL_GetRendererInfo(renderer, &info);
    const bool keepsPicture = (info.flags & SDL_RENDERER_SOFTWARE) != 0;
    bool isSpoilt = true; // the window does not show the last picture any more
    int unwatched = 0;    // frames

    while (!machine.quitting()) {
        SDL_Event event;
        for (bool more = SDL_WaitEventTimeout(&event, clock.untilNext(SDL_GetTicks64())) != 0; more;
             more = SDL_PollEvent(&event) != 0) {
            if (event.type == SDL_QUIT) return;
            if (event.type == SDL_RENDER_DEVICE_RESET) canvas.renew();
            if (event.type == SDL_WINDOWEVENT) isSpoilt = true;
            if (switchesScreen(event)) switchScreen(parts_->window.get());
            events.take(event);
            if (machine.quitting()) return;
        }

        const int ticks = clock.due(SDL_GetTicks64());
        for (int i = 0; i < ticks && !machine.quitting(); ++i) stage.tick();
        if (ticks == 0 || SDL_GetWindowFlags(parts_->window.get()) & SDL_WINDOW_MINIMIZED) continue;
        // Behind another window the picture stands still, as soon as it has become crisp.
        unwatched = events.active() || isSpoilt ? 0 : unwatched + 1;
        if (unwatched > ticksPerSecond) continue;
        canvas.begin();
        stage.draw(canvas);
        const std::vector<SDL_Rect>& changed = canvas.end(isSpoilt || !keepsPicture);
        if (!keepsPicture) {
            SDL_RenderPresent(renderer);
        } else if (!changed.empty()) {
            SDL_RenderFlush(renderer);
            SDL_UpdateWindowSurfaceRects(parts_->window.get(), changed.data(), static_cast<int>(changed.size()));
        }
        isSpoilt = false;
    }
}
