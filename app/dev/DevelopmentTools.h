#pragma once

#include "app/Program.h"

namespace Tallow {

// The debug menu, its managers and the cheats, with their assets.
ProgramTools& DevelopmentTools();

}  // namespace Tallow
