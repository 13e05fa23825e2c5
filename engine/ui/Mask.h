#pragma once

#include "engine/core/Component.h"

namespace Engine {

// What is on its object and below it shows and catches touches only within the object's rectangle. A turned
// mask clips to the upright rectangle around it.
class Mask final : public Component {};

}  // namespace Engine
