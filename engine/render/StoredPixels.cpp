#include "engine/render/StoredPixels.h"

#include <lz4.h>
#include <lz4hc.h>

#include <algorithm>
#include <cstring>
#include <stdexcept>
#include <utility>

namespace Engine {

namespace {

// The header of a file for StoredPixels. After the header come the strips of pixels, and before each strip
// its length. All numbers are in the byte order of the processors that we run on.
struct Header {
    char kind[4] = {'P', 'I', 'X', '1'};
    int32_t width = 0, height = 0;
};

constexpr int kMaxSide = 8192;
constexpr int kStripBytes = 1 << 18;  // small enough for a processor's cache

int RowsOfAStrip(int width) { return std::max(1, kStripBytes / (4 * width)); }

// Returns the image at half its size. Each pixel is the mean of four.
Image Halve(const Image& image) {
    Image half{image.width / 2, image.height / 2, {}};
    half.pixels.reserve(size_t{4} * half.width * half.height);
    const size_t row = size_t{4} * image.width;
    for (int y = 0; y < half.height; ++y) {
        for (int x = 0; x < half.width; ++x) {
            const uint8_t* from = &image.pixels[2 * y * row + 8 * x];
            for (int channel = 0; channel < 4; ++channel, ++from)
                half.pixels.push_back((from[0] + from[4] + from[row] + from[row + 4] + 2) / 4);
        }
    }
    return half;
}

void PackLevel(const Image& level, std::string& file) {
    const int rows = RowsOfAStrip(level.width);
    for (int y = 0; y < level.height; y += rows) {
        const auto* pixels = reinterpret_cast<const char*>(&level.pixels[size_t{4} * y * level.width]);
        const int bytes = 4 * level.width * std::min(rows, level.height - y);
        std::string packed(LZ4_compressBound(bytes), '\0');
        const int32_t size = LZ4_compress_HC(pixels, packed.data(), bytes, packed.size(), LZ4HC_CLEVEL_MAX);
        file.append(reinterpret_cast<const char*>(&size), sizeof size).append(packed, 0, size);
    }
}

[[noreturn]] void FailToRead() { throw std::runtime_error("Can't read a texture: it is damaged"); }

}  // namespace

void MultiplyOpacity(Image& image) {
    for (uint8_t *pixel = image.pixels.data(), *end = pixel + image.pixels.size(); pixel < end; pixel += 4)
        if (pixel[3] < 255)
            for (int channel = 0; channel < 3; ++channel)
                pixel[channel] = (pixel[channel] * pixel[3] + 127) / 255;
}

std::string StoredPixels::Pack(Image image) {
    MultiplyOpacity(image);
    const Header header{.width = image.width, .height = image.height};
    std::string file(reinterpret_cast<const char*>(&header), sizeof header);
    PackLevel(image, file);
    PackLevel(Halve(image), file);
    return file;
}

StoredPixels::StoredPixels(std::string file) : _file(std::move(file)) {
    Header header;
    if (_file.size() < sizeof header || !_file.starts_with(std::string_view(header.kind, sizeof header.kind)))
        FailToRead();
    std::memcpy(&header, _file.data(), sizeof header);
    _width = header.width;
    _height = header.height;
    _read = sizeof header;
    _level = 0;
    if (std::min(_width, _height) < 2 || std::max(_width, _height) > kMaxSide) FailToRead();
}

std::optional<StoredPixels::Strip> StoredPixels::Next() {
    if (_level == kLevels) return std::nullopt;
    const int width = _width >> _level, height = _height >> _level;
    _pixels.resize(std::max(kStripBytes, 4 * _width));
    const Strip strip{_level, _y, width, std::min(RowsOfAStrip(width), height - _y), _pixels.data()};

    const std::string_view rest = std::string_view(_file).substr(_read);
    int32_t size = -1;
    if (rest.size() >= sizeof size) std::memcpy(&size, rest.data(), sizeof size);
    if (size < 0 || rest.size() - sizeof size < size_t(size)) FailToRead();
    const int bytes = 4 * strip.width * strip.height;
    if (LZ4_decompress_safe(rest.data() + sizeof size, reinterpret_cast<char*>(_pixels.data()), size,
                            bytes) != bytes)
        FailToRead();

    _read += sizeof size + size;
    _y += strip.height;
    if (_y == height) {
        ++_level;
        _y = 0;
    }
    return strip;
}

}  // namespace Engine
