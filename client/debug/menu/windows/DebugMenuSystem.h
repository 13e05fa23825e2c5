#pragma once

#include "client/debug/menu/windows/DebugSwipeTracker.h"
#include "client/debug/menu/windows/StickyDebugWindowManager.h"
#include "engine/core/Component.h"

namespace Engine {
class DebugGui;
}

namespace Brindle::DebugMenu {

// Draws the debug menu and its pinned windows above all screens. Survives soft reboots.
class DebugMenuSystem final : public Engine::Component {
  public:
    using Window = StickyDebugWindowManager::Window;

    static DebugMenuSystem& Create();

    DebugMenuSystem();
    ~DebugMenuSystem() override;

    ImGuiDebugWindowView& MainMenu() { return *_mainMenuView; }
    StickyDebugWindowManager& PinnedWindows() { return *_stickyWindowManager; }
    std::vector<Window> OpenWindows() const;

    void OnCreated() override;
    void OnStart() override;
    void OnLateFrame() override;
    void OnDestroyed() override;

  private:
    void LayOut(const std::vector<Window>& windows);
    Engine::Routine DrawEachFrame();

    DebugMenuTree _tree{DebugMenuRegistry::Instance()};
    std::unique_ptr<Engine::DebugGui> _gui;  // null until the first window opens
    std::optional<StickyDebugWindowManager> _stickyWindowManager;
    Window _mainMenuView;
    DebugSwipeTracker _debugSwipeTracker;
};

// Opens a window of the largest size for a level of the menu.
class DebugMenuGuiView {
  public:
    explicit DebugMenuGuiView(DebugMenuSystem& debugMenuSystem) : _debugMenuSystem(debugMenuSystem) {}

    void CreateDebugMenuView(const PathString& path);
    void DestroyDebugMenuView(const PathString& path);

  private:
    DebugMenuSystem& _debugMenuSystem;
};

}  // namespace Brindle::DebugMenu
