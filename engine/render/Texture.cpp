#include "engine/render/Texture.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <tuple>
#include <utility>

#include "engine/render/StoredTexture.h"

namespace Engine {

static const bool areLoadersSet = [] {
    Assets::SetLoader(".png", [](std::string png, const std::string&) {
        return Assets::Loaded{std::make_shared<Texture>(std::move(png))};
    });
    Assets::SetLoader(".pixels", [](std::string file, const std::string&) {
        return Assets::Loaded{std::make_shared<StoredTexture>(StoredPixels(std::move(file)))};
    });
    return true;
}();

Texture::Texture(std::string png) : _png(std::move(png)) {
    std::tie(_width, _height) = Image::SizeOfPng(_png);
}

Texture::~Texture() {
    if (_name) glDeleteTextures(1, &_name);
}

void Texture::Bind(int unit, bool repeats) const {
    glActiveTexture(GL_TEXTURE0 + unit);
    if (!_name) Make();
    glBindTexture(GL_TEXTURE_2D, _name);
    if (std::exchange(_repeats, repeats) == repeats) return;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE);
}

void Texture::Update(int x, int y, Image part) {
    if (x < 0 || y < 0 || x + part.width > _width || y + part.height > _height)
        throw std::out_of_range("An update reaches beyond the texture " + name);
    _isUpdated = true;
    if (_name) {
        MultiplyOpacity(part);
        glBindTexture(GL_TEXTURE_2D, _name);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
        glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, part.width, part.height, GL_RGBA, GL_UNSIGNED_BYTE,
                        part.pixels.data());
        return;
    }
    for (int row = 0; row < part.height; ++row)
        std::copy_n(&part.pixels[size_t{4} * row * part.width], 4 * part.width,
                    &_image.pixels.at(4 * (size_t(y + row) * _width + x)));
}

void Texture::Make() const {
    Image image = _png.empty() ? std::exchange(_image, {}) : Image::DecodePng(std::exchange(_png, {}));
    MultiplyOpacity(image);
    // OpenGL also gets a copy of the image at half its size, so that the texture looks smooth when it is
    // drawn much smaller. There are no smaller copies than that: neighbouring sprites of an atlas would run
    // into each other.
    const bool hasCopy = !_isUpdated && std::max(_width, _height) > 1;
    Allocate(hasCopy ? StoredPixels::kLevels : 1);
    Fill(0, 0, _width, _height, image.pixels.data());
    if (hasCopy) glGenerateMipmap(GL_TEXTURE_2D);
}

void Texture::Allocate(int levels) const {
    glGenTextures(1, &_name);
    glBindTexture(GL_TEXTURE_2D, _name);
    glTexStorage2D(GL_TEXTURE_2D, levels, GL_RGBA8, _width, _height);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, levels > 1 ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
}

void Texture::Fill(int level, int y, int width, int height, const uint8_t* pixels) {
    glTexSubImage2D(GL_TEXTURE_2D, level, 0, y, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
}

}  // namespace Engine
