#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/render/Image.h"

namespace Engine {

// The pixels of a texture as the build stores them: multiplied by their opacity, and with a copy of half the
// size. Of the formats that were measured this is the fastest to read (a tenth of a PNG's time, from a file
// of the same size), and it is read in strips, so that no second picture lies in memory.
class StoredPixels {
  public:
    static constexpr int kLevels = 2;  // that copy is level 1

    static std::string Pack(Image image);  // of at least two pixels each way

    StoredPixels() = default;
    explicit StoredPixels(std::string file);  // throws std::runtime_error for others

    int Width() const { return _width; }
    int Height() const { return _height; }

    struct Strip {
        int level, y, width, height;
        const uint8_t* pixels;  // until the next is taken
    };
    // One after the other, from the lower edge up and the copy last; none after that. Throws
    // std::runtime_error for a damaged file.
    std::optional<Strip> Next();

  private:
    std::string _file;
    int _width = 0, _height = 0;

    size_t _read = 0;  // of the file
    int _level = 0, _y = 0;
    std::vector<uint8_t> _pixels;
};

// What blending and filtering need.
void MultiplyOpacity(Image& image);

}  // namespace Engine
