#include "client/debug/game/network/HttpProxyDebugMenu.h"

#include "client/debug/paths/DebugMenuPaths.h"
#include "client/foundation/frame/RoutineCreator.h"
#include "client/foundation/preferences/Preferences.h"
#include "client/network/http/HttpClient.h"
#include "engine/platform/Input.h"

namespace Tallow {

namespace {

void RemoveLastCharacter(std::string& text) {
    while (text.size() > 1 && (text.back() & 0xC0) == 0x80)
        text.pop_back();
    text.pop_back();
}

Engine::Routine ReadLine(AsciiKeyboardInputProvider::OnText onUpdate,
                         AsciiKeyboardInputProvider::OnText onComplete, std::string text) {
    using Kind = Engine::InputEvent::Kind;
    for (bool hasEnded = false; !hasEnded; co_await Engine::NextFrame()) {
        for (const Engine::InputEvent& event : Engine::Input::Events()) {
            const Engine::Key key = event.kind == Kind::KeyDown ? event.key : Engine::Key::None;
            hasEnded |= key == Engine::Key::Enter;
            if (key == Engine::Key::Backspace && !text.empty())
                RemoveLastCharacter(text);
            else if (event.kind == Kind::Text)
                text += event.text;
            else
                continue;
            onUpdate(text);
        }
    }
    onComplete(text);
}

}  // namespace

INJECT_FIELDS(AsciiKeyboardInputProvider, Larkhill::Object, _routines)

void AsciiKeyboardInputProvider::GetStringFromKeyboard(OnText onUpdate, OnText onComplete,
                                                       std::string initialValue) {
    _routines->StartRoutine(ReadLine(std::move(onUpdate), std::move(onComplete), std::move(initialValue)));
}

INJECT_FIELDS(HttpProxyDebugMenu, Larkhill::Object, _asciiKeyboardInputProvider)

void HttpProxyDebugMenu::SetUp() {
    HttpClient::SetDefaultProxy(std::nullopt);
    TrySetCustomHttpProxy(Preferences::GetText(CustomHttpProxyPlayerPrefKey));

    namespace Paths = TallowDebugMenuPaths::Network;
    Register(this, Paths::HttpProxy, [this] { return _httpProxy; }, {.RefreshInterval = 0});
    Register(this, Paths::HttpProxyEdit, &HttpProxyDebugMenu::OnSetHttpProxy);
    Register(this, Paths::HttpProxyReset, &HttpProxyDebugMenu::OnResetHttpProxy);
}

void HttpProxyDebugMenu::OnSetHttpProxy() {
    _asciiKeyboardInputProvider->GetStringFromKeyboard([this](const std::string& text) { _httpProxy = text; },
                                                       {this, &HttpProxyDebugMenu::TrySetCustomHttpProxy},
                                                       _httpProxy);
}

void HttpProxyDebugMenu::TrySetCustomHttpProxy(const std::string& text) {
    try {
        HttpClient::SetDefaultProxy(Uri(text));
        _httpProxy = text;
        Preferences::SetText(CustomHttpProxyPlayerPrefKey, text);
    } catch (const std::invalid_argument&) {
        _httpProxy = DefaultHttpProxyPlayerPrefValue;
    }
}

void HttpProxyDebugMenu::OnResetHttpProxy() {
    HttpClient::SetDefaultProxy(std::nullopt);
    _httpProxy = DefaultHttpProxyPlayerPrefValue;
    Preferences::SetText(CustomHttpProxyPlayerPrefKey, _httpProxy);
}

}  // namespace Tallow
