#pragma once

#include "client/debug/menu/windows/DebugWindow.h"

namespace Brindle::DebugMenu {

// Manages the windows of the debug menu that a developer has pinned, at most one for each path. The windows
// are stored in the preferences, so that they reopen after a restart.
class StickyDebugWindowManager {
  public:
    static constexpr const char* PersistenceDataKey = "StickDebugMenuWindows";
    using Window = std::shared_ptr<ImGuiDebugWindowView>;

    // Reopens the pinned windows that were saved.
    StickyDebugWindowManager(const DebugMenuTree& tree, Engine::SceneObject& backings);

    std::vector<Window> StickyMenus() const { return _stickyMenuViews; }

    void CreateStickyDebugWindow(const PathString& path);  // at a random position
    void CreateStickyDebugWindow(const PathString& path, Engine::Rect bounds, int32_t options);
    void DestroyStickyDebugWindow(const PathString& path);
    void Save() const;

  private:
    void AddWindow(const PathString& path, Engine::Rect bounds, int32_t options);

    const DebugMenuTree& _tree;
    Engine::SceneObject& _backings;
    std::vector<Window> _stickyMenuViews;
};

}  // namespace Brindle::DebugMenu
