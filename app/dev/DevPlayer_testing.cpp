#include "app/dev/DevPlayer_testing.h"

#include "app/dev/DevelopmentTools.h"
#include "client/debug/menu/windows/DebugMenuSystem.h"
#include "engine/core/Scene.h"
#include "engine/pointer/Hand.h"

namespace Tallow {

using Brindle::DebugMenu::DebugMenuRegistry;

namespace {

using Brindle::DebugMenu::DrawnItem;
using Brindle::DebugMenu::ImGuiDebugWindowView;

std::optional<DrawnItem> FindIn(const ImGuiDebugWindowView& window, const DevPlayer::Path& path,
                                const std::string& part) {
    const auto* node = window.Model.Tree().GetNode(path);
    for (const DrawnItem& item : window.Drawn())
        if (item.Part == part && item.Path == (node ? node->Path : path)) return item;
    return std::nullopt;
}

const ImGuiDebugWindowView& WindowWith(const DevPlayer::Path& path, const std::string& part) {
    for (const auto& window : DevPlayer::Menu().OpenWindows())
        if (FindIn(*window, path, part)) return *window;
    throw std::runtime_error("No window shows " + path.StringValue() + " " + part);
}

}  // namespace

DevPlayer::DevPlayer() { Program::Tools = &DevelopmentTools(); }

DevPlayer::~DevPlayer() { Program::Tools = nullptr; }

Brindle::DebugMenu::CommandPtr DevPlayer::Command(const Path& path) {
    auto find = [&] { return DebugMenuRegistry::Instance().GetDebugMenuCommand(path); };
    WaitUntil("the command " + path.StringValue(), [&] { return find() != nullptr; });
    return find();
}

void DevPlayer::Run(const Path& path, const std::optional<Value>& value) {
    Command(path)->Run(value);
    Frame();
}

std::string DevPlayer::Page(const Path& path) { return Command(path)->Read(); }

std::vector<std::string> DevPlayer::Paths(const Path& level) {
    const std::string prefix = level == Path() ? "" : level.StringValue() + '/';
    std::vector<std::string> paths;
    for (const auto& [path, command] : DebugMenuRegistry::Instance().Entries())
        if (path.StringValue().starts_with(prefix)) paths.push_back(path.StringValue());
    return paths;
}

Brindle::DebugMenu::DebugMenuSystem& DevPlayer::Menu() {
    return *Engine::Scene::Get<Brindle::DebugMenu::DebugMenuSystem>();
}

void DevPlayer::ToggleMenu() {
    using Engine::InputEvent;
    for (auto kind : {InputEvent::Kind::PointerDown, InputEvent::Kind::PointerUp}) {
        Engine::Input::Post({.kind = kind, .button = InputEvent::kRight});
        Frame();
    }
}

void DevPlayer::Choose(const Path& path) {
    if (!Menu().MainMenu().Model.IsOpen) ToggleMenu();
    while (Menu().MainMenu().Model.CanGoBack())
        TapEntry("/", "back");
    std::string level;
    for (const std::string& name : path.Components())
        TapEntry(level += '/' + name);
}

Engine::Vector2 DevPlayer::PointOf(const Path& path, const std::string& part) {
    const ImGuiDebugWindowView& window = WindowWith(path, part);
    auto turnWheel = [&](float notches) {
        Hand().MoveTo(FindIn(window, window.Model.RootPath, "list")->Shown.Center());
        Engine::Input::Post({.kind = Engine::InputEvent::Kind::Wheel, .wheel = {0, notches}});
        Wait(0.1);
    };
    auto shown = [&] { return FindIn(window, path, part).value().Shown; };
    constexpr float kEnoughToTap = 8;
    for (int turns = 0; shown().height < kEnoughToTap; ++turns) {
        if (turns == 1000) throw std::runtime_error("Can't scroll to " + path.StringValue());
        turnWheel(turns == 0 ? 1e4f : -1);
    }
    return shown().Center();
}

void DevPlayer::TapEntry(const Path& path, const std::string& part) {
    Hand().Tap(PointOf(path, part));
    Wait(0.1);
}

std::string DevPlayer::ReadEntry(const Path& path, const std::string& part) {
    return FindIn(WindowWith(path, part), path, part)->Text;
}

void DevPlayer::TypeInto(const Path& path, const std::string& text) {
    TapEntry(path, "input");
    TypeText(text);
}

void DevPlayer::TypeText(const std::string& text) {
    Engine::Input::Post({.kind = Engine::InputEvent::Kind::Text, .text = text});
    Wait(0.1);
}

}  // namespace Tallow
