#include "engine/platform/Alert.h"

#include <pthread.h>
#include <SDL.h>
#include <signal.h>
#include <sys/prctl.h>

#include <clocale>
#include <cstdlib>
#include <optional>

#include "engine/core/Frame.h"
#include "engine/core/Log.h"

namespace Engine {
namespace {

struct ShownAlert {
    Alert::Texts texts;
    std::function<void()> onPressed;
};

std::optional<ShownAlert> shownAlert;

// Sets a UTF-8 locale while the message box is drawn, if the environment gives none. Otherwise the texts
// would be cut off at their first accented letter.
class LocaleForBox {
  public:
    LocaleForBox() {
        const std::string current = std::setlocale(LC_ALL, nullptr);
        std::setlocale(LC_ALL, "");
        const bool knowsAccents = MB_CUR_MAX > 1;
        std::setlocale(LC_ALL, current.c_str());
        if (knowsAccents) return;
        if (const char* name = std::getenv(kVariable)) _before = name;
        setenv(kVariable, "C.UTF-8", true);
        _isChanged = true;
    }
    LocaleForBox(const LocaleForBox&) = delete;
    ~LocaleForBox() {
        if (!_isChanged) return;
        if (_before)
            setenv(kVariable, _before->c_str(), true);
        else
            unsetenv(kVariable);
    }

  private:
    static constexpr const char* kVariable = "LC_ALL";

    bool _isChanged = false;
    std::optional<std::string> _before;
};

// Lets SIGINT and SIGTERM end the program while a message box is shown. Otherwise SDL would turn them into
// window events, which nobody reads while the box is open. The box runs in a child process, which is killed
// when the program ends.
class EndsBySignal {
  public:
    EndsBySignal() {
        [[maybe_unused]] static const int once = pthread_atfork(nullptr, nullptr, [] {
            if (_showsBox) prctl(PR_SET_PDEATHSIG, SIGKILL);
        });
        _showsBox = true;
        const struct sigaction ending{};
        sigaction(SIGINT, &ending, &_interrupt);
        sigaction(SIGTERM, &ending, &_terminate);
    }
    EndsBySignal(const EndsBySignal&) = delete;
    ~EndsBySignal() {
        _showsBox = false;
        sigaction(SIGINT, &_interrupt, nullptr);
        sigaction(SIGTERM, &_terminate, nullptr);
    }

  private:
    static inline bool _showsBox = false;
    struct sigaction _interrupt, _terminate;
};

// Returns true when the player has pressed the button or closed the box. Returns false if the box can't be
// shown.
bool RunMessageBox(const Alert::Texts& texts, SDL_Window* window) {
    const SDL_MessageBoxButtonData button{SDL_MESSAGEBOX_BUTTON_RETURNKEY_DEFAULT, 0, texts.Button.c_str()};
    const SDL_MessageBoxData box{
        SDL_MESSAGEBOX_ERROR, window, texts.Title.c_str(), texts.Message.c_str(), 1, &button, nullptr};
    const LocaleForBox locale;
    const EndsBySignal signals;
    int pressed;
    return SDL_ShowMessageBox(&box, &pressed) == 0;
}

void RunShownAlert() {
    SDL_Window* window = SDL_GL_GetCurrentWindow();
    if (!shownAlert || !window) return;
    if (RunMessageBox(shownAlert->texts, window)) return Alert::Press();
    Log::Error("Can't show the alert \"" + shownAlert->texts.Message + "\": " + SDL_GetError());
    Alert::Dismiss();  // otherwise no later alert would be shown
}

}  // namespace

void Alert::Show(Texts texts, std::function<void()> onPressed) {
    if (shownAlert) return;
    shownAlert = {std::move(texts), std::move(onPressed)};
    Post(RunShownAlert);  // the message box blocks this thread, so it must not open in the middle of a frame
}

void Alert::ShowAtOnce(const Texts& texts) { RunMessageBox(texts, nullptr); }

const Alert::Texts* Alert::Current() { return shownAlert ? &shownAlert->texts : nullptr; }

void Alert::Press() {
    if (shownAlert && shownAlert->onPressed) Post(std::move(shownAlert->onPressed));
    Dismiss();
}

void Alert::Dismiss() { shownAlert.reset(); }

}  // namespace Engine
