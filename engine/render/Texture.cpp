#include "engine/render/Texture.h"

#include <GLES3/gl3.h>

#include <tuple>

namespace Engine {

static const bool isLoaderSet = [] {
    Assets::SetLoader(".png", [](const std::filesystem::path& file, const std::string&) {
        return Assets::Loaded{std::make_shared<Texture>(file)};
    });
    return true;
}();

Texture::Texture(const std::filesystem::path& png) : _file(png) {
    std::tie(_width, _height) = Image::SizeOfPng(png);
}

Texture::~Texture() {
    if (_name) glDeleteTextures(1, &_name);
}

void Texture::Bind(int unit) const {
    glActiveTexture(GL_TEXTURE0 + unit);
    if (!_name) Make();
    glBindTexture(GL_TEXTURE_2D, _name);
}

void Texture::Make() const {
    if (!_file.empty()) _image = Image::LoadPng(_file);
    Allocate(_image.pixels.data());
    _image = {};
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
