#pragma once

namespace Engine {

// Whether the window has the keyboard focus. True until the window first loses it.
bool HasFocus();

}  // namespace Engine
