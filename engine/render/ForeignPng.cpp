#include "engine/render/ForeignPng.h"

#include <stb/stb_image.h>

#include <algorithm>
#include <memory>
#include <stdexcept>

namespace Engine {

namespace {

uint32_t NumberAt(std::string_view png, size_t place) {
    uint32_t number = 0;
    for (const char byte : png.substr(place, 4))
        number = number << 8 | uint8_t(byte);
    return number;
}

// Returns what the decoder will inflate: the data of all IDAT chunks, in their order.
std::string PackedPixels(std::string_view png) {
    constexpr size_t kFirstChunk = 8, kAroundData = 12;
    std::string packed;
    for (size_t at = kFirstChunk; at + kAroundData <= png.size(); at += kAroundData + NumberAt(png, at))
        if (png.substr(at + 4, 4) == "IDAT") packed += png.substr(at + 8, NumberAt(png, at));
    return packed;
}

// Returns an upper limit for the unpacked size of the pixels. A pixel takes at most 8 bytes. Each row adds
// at most 2 bytes, and an interlaced image has at most 2 * (height + 4) rows.
size_t MostUnpackedBytes(size_t width, size_t height) { return 8 * width * height + 4 * (height + 4); }

}  // namespace

Image DecodeForeignPng(std::string_view png, int longestSide) {
    const auto [width, height] = Image::SizeOfPng(png);
    if (std::max(width, height) > longestSide) throw std::runtime_error("The picture is too large");
    const std::string packed = PackedPixels(png);
    const size_t limit = MostUnpackedBytes(width, height);
    const auto unpacked = std::make_unique_for_overwrite<char[]>(limit);
    if (stbi_zlib_decode_buffer(unpacked.get(), limit, packed.data(), packed.size()) < 0)
        throw std::runtime_error("The picture has more in it than its header says, or is damaged");
    return Image::DecodePng(png);
}

}  // namespace Engine
