/*
 * Runs the debug menu from frame to frame. OnLateFrame reads the input, lays out the open windows
 * and then carries out what was pressed in them, while a routine draws the result at the end of
 * the frame. OnCreated must come first, because it creates the window manager and the main menu
 * that the other methods use without a check. The main menu is a view of its own and isn't among
 * the manager's pinned windows.
 */
#include "client/debug/menu/windows/DebugMenuSystem.h"

#include "client/debug/menu/windows/DebugWindowOptions.h"
#include "client/foundation/lifecycle/Scenes.h"
#include "engine/core/SceneObject.h"
#include "engine/debuggui/DebugGui.h"
#include "engine/fields/FieldList.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Canvas.h"

namespace Brindle::DebugMenu {

// The constructor and destructor are defined here because the header only declares DebugGui, and
// unique_ptr needs the complete type to delete it.
DebugMenuSystem::DebugMenuSystem() = default;
DebugMenuSystem::~DebugMenuSystem() = default;

DebugMenuSystem& DebugMenuSystem::Create() {
    Engine::SceneObject& object = Engine::SceneObject::Create("DebugMenuSystem");
    Tallow::Scenes::Keep(object);
    return object.Add<DebugMenuSystem>();
}

void DebugMenuSystem::OnCreated() {
    Engine::SceneObject& canvas = Engine::SceneObject::Create("DebugMenuUI", &Object());
    canvas.Add<Engine::Canvas>().SortingOrder = 32767;
    Engine::SceneObject& backings = Engine::SceneObject::Create("WindowBackings", &canvas);
    backings.SetAnchors({0, 1}, {0, 1});

    _stickyWindowManager.emplace(_tree, backings);
    _mainMenuView = std::make_shared<ImGuiDebugWindowView>(DebugMenuViewModel(_tree, "/", false),
                                                           DebugWindowOptions::MainMenu,
                                                           Engine::Rect{3, 3, 250, 300}, backings);
}

void DebugMenuSystem::OnStart() { StartRoutine(DrawEachFrame()); }

void DebugMenuSystem::OnDestroyed() {
    // Saving needs the manager, so it comes before the reset. The views refer to `_tree`, which is
    // a member and outlives them.
    _stickyWindowManager->Save();
    _stickyWindowManager.reset();
    _mainMenuView.reset();
    _gui.reset();
}

std::vector<DebugMenuSystem::Window> DebugMenuSystem::OpenWindows() const {
    std::vector<Window> windows = _stickyWindowManager->StickyMenus();
    if (_mainMenuView->Model.IsOpen) windows.insert(windows.begin(), _mainMenuView);
    std::erase_if(windows, [](const Window& window) { return !window->Model.IsOpen; });
    return windows;
}

void DebugMenuSystem::OnLateFrame() {
    for (const Engine::InputEvent& event : Engine::Input::Events()) {
        // Each gesture flips the state, so two of them in one frame cancel out.
        if (_debugSwipeTracker.EndsGesture(event)) _mainMenuView->Model.IsOpen ^= true;
        if (event.kind == Engine::InputEvent::Kind::Paused) _stickyWindowManager->Save();
    }
    if (const std::vector<Window> windows = OpenWindows(); !windows.empty())
        LayOut(windows);
    else if (_gui)
        _gui->SkipFrame();
    // LayOut places the backings of open windows only. This call hides the main menu's backing
    // after the menu was closed.
    _mainMenuView->PlaceBacking();
}

void DebugMenuSystem::LayOut(const std::vector<Window>& windows) {
    // Ended commands must go before the layout, because dropping them can remove nodes that the
    // windows would draw.
    DebugMenuRegistry::Instance().DropEnded();
    // Only the main menu returns to its root when its level is gone. A pinned window stays and
    // shows "Unavailable".
    if (!_mainMenuView->Model.CurrentNode()) _mainMenuView->Model.ResetToRoot();
    if (!_gui) _gui = std::make_unique<Engine::DebugGui>(DebugMenuResourceManager::GetFont());

    std::vector<EntryRequests> requests;
    _gui->BeginFrame(ImGuiDebugMenuScaler::GetGuiScale());
    for (const Window& window : windows)
        requests.push_back(window->Draw());
    _gui->EndFrame();

    // Requests and windows share their index. The list holds shared pointers, so `window` stays
    // valid even if the manager drops it below.
    for (size_t i = 0; i < windows.size(); ++i) {
        ImGuiDebugWindowView& window = *windows[i];
        if (requests[i].Pin) _stickyWindowManager->CreateStickyDebugWindow(*requests[i].Pin);
        window.Run(requests[i]);
        // Comes after Run, because the command may have closed the window.
        window.PlaceBacking();
        // Waits until the pointer is released, so the player can still drag the window back.
        if (&window != _mainMenuView.get() && window.IsMarkedForRemoval() &&
            !Engine::DebugGui::IsPointerHeld())
            _stickyWindowManager->DestroyStickyDebugWindow(window.Model.RootPath);
    }
}

Engine::Routine DebugMenuSystem::DrawEachFrame() {
    for (;;) {
        // The GUI is checked anew in each frame, because it is created only when the first window
        // opens.
        co_await Engine::EndOfFrame();
        if (_gui) _gui->Draw();
    }
}

void DebugMenuGuiView::CreateDebugMenuView(const PathString& path) {
    // Converts the width to menu units: 1920 pixels at a scale of 3 are 640. The view itself then
    // limits its size to 500 by 400.
    const Engine::Rect screen{0, 0, Engine::Screen::Width() / ImGuiDebugMenuScaler::GetGuiScale(),
                              ImGuiDebugMenuScaler::SourceScreenHeight};
    _debugMenuSystem.PinnedWindows().CreateStickyDebugWindow(path, screen, DebugWindowOptions::FullScreen);
}

void DebugMenuGuiView::DestroyDebugMenuView(const PathString& path) {
    _debugMenuSystem.PinnedWindows().DestroyStickyDebugWindow(path);
}

}  // namespace Brindle::DebugMenu
