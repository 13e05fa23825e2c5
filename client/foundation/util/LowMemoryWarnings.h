#pragma once

#include "client/foundation/events/Event.h"

// The system's warnings that memory runs low, for code that can free some of its memory.
namespace Bluefinch::Utils::MemoryUtils {

// Raised for the first warning of a series. A series ends when there is no warning for 15 seconds.
extern Larkhill::Event<> LowMemory;

int NumberOfLowMemoryWarnings();  // all warnings since the program started

void EngineLowMemoryCallback();  // called for each warning of the engine

}  // namespace Bluefinch::Utils::MemoryUtils
