#include "client/debug/menu/windows/StickyDebugWindowManager.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "client/debug/menu/windows/DebugWindowOptions.h"
#include "client/foundation/preferences/Preferences.h"
#include "engine/math/Random.h"

namespace Brindle::DebugMenu {

namespace {

// Reads the pinned windows from their stored text: the path and the bounds of each window. If any part of the
// text is damaged, returns no windows.
std::vector<std::pair<std::string, Engine::Rect>> ReadWindows(const std::string& text) {
    std::vector<std::pair<std::string, Engine::Rect>> windows;
    try {
        const nlohmann::json list = nlohmann::json::parse(text);
        for (const nlohmann::json& window : list.at("WindowData")) {
            auto number = [&](const char* name) {
                return std::clamp(window.at("Bounds").at(name).get<double>(), -1e4, 1e4);
            };
            windows.emplace_back(window.at("Path"),
                                 Engine::Rect(number("x"), number("y"), number("width"), number("height")));
        }
    } catch (const nlohmann::json::exception&) {
        return {};
    }
    return windows;
}

}  // namespace

StickyDebugWindowManager::StickyDebugWindowManager(const DebugMenuTree& tree, Engine::SceneObject& backings)
    : _tree(tree), _backings(backings) {
    for (const auto& [path, bounds] : ReadWindows(Tallow::Preferences::GetText(PersistenceDataKey)))
        AddWindow(path, bounds, DebugWindowOptions::Pinned);
}

void StickyDebugWindowManager::CreateStickyDebugWindow(const PathString& path) {
    const float x = Engine::Random::Range(0, 201), y = Engine::Random::Range(200, 501);
    CreateStickyDebugWindow(path, {x, y, 200, 100}, DebugWindowOptions::Pinned);
}

void StickyDebugWindowManager::CreateStickyDebugWindow(const PathString& path, Engine::Rect bounds,
                                                       int32_t options) {
    AddWindow(path, bounds, options);
    Save();
}

void StickyDebugWindowManager::DestroyStickyDebugWindow(const PathString& path) {
    std::erase_if(_stickyMenuViews, [&](const Window& window) { return window->Model.RootPath == path; });
    Save();
}

void StickyDebugWindowManager::AddWindow(const PathString& path, Engine::Rect bounds, int32_t options) {
    if (std::ranges::any_of(_stickyMenuViews,
                            [&](const Window& window) { return window->Model.RootPath == path; }))
        return;
    // Keep the title strip on the screen, or else the window could be neither moved nor closed.
    bounds.y = std::clamp(bounds.y, 0.0f,
                          ImGuiDebugMenuScaler::SourceScreenHeight - ImGuiDebugWindowView::DragAreaHeight);
    _stickyMenuViews.push_back(std::make_shared<ImGuiDebugWindowView>(DebugMenuViewModel(_tree, path, true),
                                                                      options, bounds, _backings));
}

void StickyDebugWindowManager::Save() const {
    nlohmann::json windows = nlohmann::json::array();
    for (const Window& window : _stickyMenuViews) {
        const Engine::Rect bounds = window->Bounds();
        windows.push_back(
            {{"Path", window->Model.RootPath.StringValue()},
             {"Bounds",
              {{"x", bounds.x}, {"y", bounds.y}, {"width", bounds.width}, {"height", bounds.height}}}});
    }
    Tallow::Preferences::SetText(PersistenceDataKey, nlohmann::json{{"WindowData", windows}}.dump());
}

}  // namespace Brindle::DebugMenu
