#pragma once

#include "app/Program.h"

namespace Tallow {

// Returns the tools of the development program: the debug menu, its managers and the cheats, with their
// assets.
ProgramTools& DevelopmentTools();

}  // namespace Tallow
