#pragma once

#include "client/debug/menu/DebugMenuTree.h"
#include "engine/math/Rect.h"
#include "engine/text/Markup.h"

namespace Brindle::DebugMenu {

// The state of one entry in a window, such as a text that was typed but not applied. This state is lost when
// the window shows another level or the menu's tree changes.
struct EntryState {
    bool IsExpanded = false;

    std::optional<DebugValue> Value;  // what was typed into an input, but not applied yet
    std::string Field;

    bool IsUpdating = true;  // false while a label is paused
    std::optional<double> LastUpdateTime;
    std::string CachedText;
    Engine::MarkedText ShownText;
};

// An item that a window drew in the last frame. For an entry's own button, Part is empty. For its other
// items, Part is "pin", "input", "slider", "apply", "text", "pause", "copy", or an item of a choice.
struct DrawnItem {
    PathString Path;
    std::string Part;
    std::string Text;
    Engine::Rect Shown;  // in pixels from the lower left; empty if the item is scrolled away
};

// The level, pushpin or command that was pressed in a frame. Commands run after the layout, because an
// exception must not interrupt it.
struct EntryRequests {
    std::optional<PathString> Level, Pin;
    CommandPtr Command;
    std::optional<DebugValue> Value;
};

// Draws the button of a level, or the controls of a command.
void DrawEntry(const PathNode& node, bool hasPushpin, EntryState& state, EntryRequests& requests,
               std::vector<DrawnItem>& drawn);

}  // namespace Brindle::DebugMenu
