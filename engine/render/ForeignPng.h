#pragma once

#include <string_view>

#include "engine/render/Image.h"

namespace Engine {

// For a PNG file that others made: it may be small and yet fill the memory, whether its header says so or
// not. Throws std::runtime_error for one that is larger than that, or damaged.
Image DecodeForeignPng(std::string_view png, int longestSide);

}  // namespace Engine
