#pragma once

#include "client/debug/menu/windows/DebugMenuEntries.h"
#include "engine/core/Ref.h"

namespace Engine {
class SceneObject;
}

namespace Brindle::DebugMenu {

// A window of the debug menu, which shows one level of the menu at a time. Behind the window, an image on a
// canvas keeps taps from the game.
class ImGuiDebugWindowView {
  public:
    static constexpr float DragAreaHeight = 25;

    // `options`: DebugWindowOptions. `bounds`: in units of ImGuiDebugMenuScaler; empty for the default
    // position.
    ImGuiDebugWindowView(DebugMenuViewModel model, int32_t options, Engine::Rect bounds,
                         Engine::SceneObject& backings);
    ImGuiDebugWindowView(const ImGuiDebugWindowView&) = delete;
    ~ImGuiDebugWindowView();

    // Draws the window, and returns what the player has pressed. Call this within a GUI frame, while the
    // window is open. If a level was pressed, the next call shows that level.
    EntryRequests Draw();
    // Runs the command that Draw has returned, and logs exceptions. Call this after the GUI frame.
    void Run(const EntryRequests& requests);
    void PlaceBacking();

    Engine::Rect Bounds() const { return _position; }
    bool IsMarkedForRemoval() const;  // true if the window is too far beyond the right edge of the screen
    const std::string& Title() const { return _title; }
    // Returns the items that were drawn in the last frame. Items that belong to no entry, such as the back
    // button, have the path RootPath.
    const std::vector<DrawnItem>& Drawn() const { return _drawn; }

    DebugMenuViewModel Model;

  private:
    struct Entry {
        const PathNode* node;
        EntryState state;
    };

    void CreateOptions();
    void DrawHeader();
    void DrawEntries(EntryRequests& requests);
    void DrawGrip();
    std::optional<Engine::Vector2> DraggedTo(Engine::Vector2 corner);
    void Record(const char* part, const std::string& text = "");

    const int32_t _id;
    const int32_t _windowOptions;
    Engine::Rect _position;
    Engine::Ref<Engine::SceneObject> _backing;
    Engine::Vector2 _grabOffset;  // from the pointer to the corner that is dragged

    std::string _title;
    std::vector<Entry> _entries;
    // The level of the menu, and the revision of the tree, from which _entries were made.
    std::optional<std::pair<PathString, uint64_t>> _entriesOf;
    std::vector<DrawnItem> _drawn;
};

}  // namespace Brindle::DebugMenu
