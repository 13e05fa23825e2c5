#pragma once

namespace Engine {

// Whether what the player types comes to the window. True until it has lost that.
bool HasFocus();

}  // namespace Engine
