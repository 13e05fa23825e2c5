#pragma once

#include <string_view>

#include "engine/render/Image.h"

namespace Engine {

// Decodes a PNG file from an untrusted source. Such a file may be small and yet unpack to more than the
// memory holds, whatever its header says. Throws std::runtime_error if a side is longer than `longestSide`,
// or the file is damaged.
Image DecodeForeignPng(std::string_view png, int longestSide);

}  // namespace Engine
