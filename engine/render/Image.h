#pragma once

#include <cstdint>
#include <filesystem>
#include <vector>

#include "engine/math/Color.h"

namespace Engine {

// An image in memory. Each pixel has four bytes (red, green, blue, opacity). The rows are stored from the
// bottom up, as in OpenGL.
struct Image {
    int width = 0, height = 0;
    std::vector<uint8_t> pixels;

    // LoadPng and SavePng throw std::runtime_error with the file's name if the file can't be read or written.
    static Image LoadPng(const std::filesystem::path& file);
    void SavePng(const std::filesystem::path& file) const;

    // DecodePng and SizeOfPng take the bytes of a PNG file, and throw std::runtime_error for anything else.
    static Image DecodePng(std::string_view png);
    static std::pair<int, int> SizeOfPng(std::string_view png);

    // x and y count from the bottom left, as points of the screen do.
    Color At(int x, int y) const;

    bool operator==(const Image&) const = default;
};

}  // namespace Engine
