#include "app/dev/DevelopmentTools.h"

Tallow::ProgramTools* Tallow::LinkedTools() { return &DevelopmentTools(); }
