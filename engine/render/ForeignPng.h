#pragma once

#include <string_view>

#include "engine/render/Image.h"

namespace Engine {

// Decodes a PNG file from an untrusted source. Throws std::runtime_error if the file is damaged, if a side is
// longer than `longestSide`, or if the file unpacks to far more pixels than its header says. Otherwise, a
// small file could fill the memory.
Image DecodeForeignPng(std::string_view png, int longestSide);

}  // namespace Engine
