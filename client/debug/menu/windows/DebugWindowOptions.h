#pragma once

#include <cstdint>

#include "engine/render/Texture.h"

namespace Brindle::DebugMenu {

// Flags that tell what a window of the debug menu can do. For example, it can be moved or resized.
namespace DebugWindowOptions {
enum : int32_t {
    Draggable = 2,
    Resizeable = 4,
    AllowStickyCreation = 8,  // each entry has a pushpin, which opens it in a window of its own
    CloseOnAction = 16,
    OptionsExpandedByDefault = 32,  // expands all labels, but no other entries
    CloseOnOutOfBounds = 64,

    MainMenu = Resizeable | AllowStickyCreation | CloseOnOutOfBounds,
    Pinned = Draggable | Resizeable | OptionsExpandedByDefault | CloseOnOutOfBounds,
    FullScreen = Resizeable | OptionsExpandedByDefault,
};
}  // namespace DebugWindowOptions

// Windows are placed in units from the upper left. The screen is 480 units high.
namespace ImGuiDebugMenuScaler {
inline constexpr float SourceScreenHeight = 480;
float GetGuiScale();  // pixels for each unit
}  // namespace ImGuiDebugMenuScaler

enum class ResourceType { PinIcon, MoveIcon, ResizeIcon, CollapsedIcon, ExpandedIcon };

namespace DebugMenuResourceManager {
const Engine::Texture& GetTexture(ResourceType type);
std::string GetFont();
}  // namespace DebugMenuResourceManager

}  // namespace Brindle::DebugMenu
