#include "engine/render/Texture.h"

#include <GLES3/gl3.h>
#include <malloc.h>

#include <algorithm>
#include <tuple>
#include <utility>

namespace Engine {

static const bool isLoaderSet = [] {
    Assets::SetLoader(".png", [](std::string png, const std::string&) {
        return Assets::Loaded{std::make_shared<Texture>(std::move(png))};
    });
    return true;
}();

// Blending and filtering are right only for such colours.
static void MultiplyOpacity(Image& image) {
    for (uint8_t *pixel = image.pixels.data(), *end = pixel + image.pixels.size(); pixel < end; pixel += 4)
        if (pixel[3] < 255)
            for (int channel = 0; channel < 3; ++channel)
                pixel[channel] = (pixel[channel] * pixel[3] + 127) / 255;
}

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
    if (!_png.empty()) _image = Image::DecodePng(std::exchange(_png, {}));
    MultiplyOpacity(_image);
    Allocate(_image.pixels.data());
    _image = {};
    // What the decoder used, and the textures of the last screen, would stay with the process: 150 MB in all.
    malloc_trim(0);
    if (_isUpdated) return;

    // A copy of half the size keeps what is shown much smaller than it was drawn from getting ragged. In
    // still smaller ones the sprites of an atlas would run into each other.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, 1);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
    glGenerateMipmap(GL_TEXTURE_2D);
}

void Texture::Allocate(const uint8_t* pixels) const {
    glGenTextures(1, &_name);
    glBindTexture(GL_TEXTURE_2D, _name);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, _width, _height, 0, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
}

}  // namespace Engine
