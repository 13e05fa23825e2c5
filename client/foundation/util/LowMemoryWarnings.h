#pragma once

#include "client/foundation/events/Event.h"

// What the system says when it runs out of memory, for those that can do without some of theirs.
namespace Bluefinch::Utils::MemoryUtils {

// Raised for the first of a series of warnings: whenever 15 seconds have gone by without one.
extern Larkhill::Event<> LowMemory;

int NumberOfLowMemoryWarnings();  // each of them, since the program started

void EngineLowMemoryCallback();  // for the one who hears it from the engine

}  // namespace Bluefinch::Utils::MemoryUtils
