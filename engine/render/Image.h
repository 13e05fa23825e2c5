#pragma once

#include <cstdint>
#include <filesystem>
#include <vector>

#include "engine/math/Color.h"

namespace Engine {

// pixels in memory: four bytes each (red, green, blue, opacity), row by row from the bottom, as OpenGL has
// them.
struct Image {
    int width = 0, height = 0;
    std::vector<uint8_t> pixels;

    // They throw std::runtime_error with the file's name when it can't be read or written.
    static Image LoadPng(const std::filesystem::path& file);
    void SavePng(const std::filesystem::path& file) const;

    // Of the bytes of such a file; they throw std::runtime_error for others.
    static Image DecodePng(std::string_view png);
    static std::pair<int, int> SizeOfPng(std::string_view png);

    // x and y count from the bottom left, as points of the screen do.
    Color At(int x, int y) const;

    bool operator==(const Image&) const = default;
};

}  // namespace Engine
