#pragma once

#include "engine/fields/Assets.h"
#include "engine/render/Image.h"

namespace Engine {

// A picture that can be drawn. It reaches OpenGL, with its colours multiplied by their opacity, at the latest
// when it is first drawn: tests load hundreds of screens and draw few.
class Texture : public Asset {
  public:
    explicit Texture(std::string png);  // the bytes of the file
    explicit Texture(Image image) : _width(image.width), _height(image.height), _image(std::move(image)) {}
    ~Texture() override;

    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    int Width() const { return _width; }
    int Height() const { return _height; }

    // Shaders read it under this number from now on.
    void Bind(int unit, bool repeats = false) const;

    // Replaces a part of one that was made of an Image; x and y are its lower left corner.
    void Update(int x, int y, Image part);

  protected:
    Texture(int width, int height) : _width(width), _height(height) {}

    virtual void Make() const;
    void Allocate(int levels) const;
    // Whole rows of the one that is bound, from y on.
    static void Fill(int level, int y, int width, int height, const uint8_t* pixels);

    mutable unsigned _name = 0;  // OpenGL's; 0 before it is made

  private:
    int _width, _height;
    mutable bool _repeats = false;
    bool _isUpdated = false;

    // One of them, until OpenGL has it.
    mutable std::string _png;
    mutable Image _image;
};

}  // namespace Engine
