#pragma once

#include "client/debug/menu/DebugMenuTree.h"
#include "engine/math/Rect.h"
#include "engine/text/Markup.h"

namespace Brindle::DebugMenu {

// What an entry remembers, until its window shows another level or the tree changes.
struct EntryState {
    bool IsExpanded = false;

    std::optional<DebugValue> Value;  // of an input: typed, and not yet applied
    std::string Field;

    bool IsUpdating = true;  // of a label
    std::optional<double> LastUpdateTime;
    std::string CachedText;
    Engine::MarkedText ShownText;
};

// Something that a window drew in the last frame. The part of an entry's own button is empty; the others are
// "pin", "input", "slider", "apply", "text", "pause", "copy", and the items of a choice.
struct DrawnItem {
    PathString Path;
    std::string Part;
    std::string Text;
    Engine::Rect Shown;  // in pixels from the lower left; empty if it is scrolled away
};

// What a frame's presses ask for. It is done after the layout, which must not be left by an exception.
struct EntryRequests {
    std::optional<PathString> Level, Pin;
    CommandPtr Command;
    std::optional<DebugValue> Value;
};

// Draws a level's button, or a command in the manner of its kind.
void DrawEntry(const PathNode& node, bool hasPushpin, EntryState& state, EntryRequests& requests,
               std::vector<DrawnItem>& drawn);

}  // namespace Brindle::DebugMenu
