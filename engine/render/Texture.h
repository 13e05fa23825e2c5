#pragma once

#include "engine/fields/Assets.h"
#include "engine/render/Image.h"

namespace Engine {

// A picture that can be drawn, with colours multiplied by their opacity. It reaches OpenGL when it is first
// drawn: tests load hundreds of screens and draw few.
class Texture : public Asset {
  public:
    explicit Texture(const std::filesystem::path& png);
    explicit Texture(Image image) : _width(image.width), _height(image.height), _image(std::move(image)) {}
    ~Texture() override;

    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    int Width() const { return _width; }
    int Height() const { return _height; }

    // Shaders read it under this number from now on.
    void Bind(int unit) const;

  protected:
    Texture(int width, int height) : _width(width), _height(height) {}

    virtual void Make() const;
    void Allocate(const uint8_t* pixels) const;

    mutable unsigned _name = 0;  // OpenGL's; 0 before it is made

  private:
    std::filesystem::path _file;
    int _width, _height;
    mutable Image _image;  // until OpenGL has it
};

}  // namespace Engine
