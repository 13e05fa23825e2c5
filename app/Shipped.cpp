#include "app/Program.h"

Tallow::ProgramTools* Tallow::LinkedTools() { return nullptr; }
