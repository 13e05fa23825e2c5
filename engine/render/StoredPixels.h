#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/render/Image.h"

namespace Engine {

// The pixels of a texture file that the build has made. They are already multiplied by their opacity, and the
// file also has a copy of the image at half the size. Of the formats that were measured, this one is the
// fastest to read: it takes a tenth of a PNG's time, from a file of about the same size. The file is read in
// strips, so that a large image is never unpacked as a whole.
class StoredPixels {
  public:
    static constexpr int kLevels = 2;  // level 0 is the full size, level 1 half the size

    // Returns the bytes of a file with this image, which must have at least two pixels each way.
    static std::string Pack(Image image);

    StoredPixels() = default;
    explicit StoredPixels(std::string file);  // throws std::runtime_error if the file has another format

    int Width() const { return _width; }
    int Height() const { return _height; }

    struct Strip {
        int level, y, width, height;
        const uint8_t* pixels;  // valid until the next call of Next
    };
    // Returns the next strip of the image. The strips of the full-size image come first, from its lower edge
    // up. Then come the strips of the copy at half the size. Returns nullopt after the last strip. Throws
    // std::runtime_error if the file is damaged.
    std::optional<Strip> Next();

  private:
    std::string _file;
    int _width = 0, _height = 0;

    size_t _read = 0;              // how many bytes of the file have been read
    int _level = kLevels, _y = 0;  // where the next strip is; kLevels: no strip is left
    std::vector<uint8_t> _pixels;
};

// Multiplies the colours by their opacity, as blending and filtering need them.
void MultiplyOpacity(Image& image);

}  // namespace Engine
