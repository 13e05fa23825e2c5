#pragma once

#include "engine/fields/Assets.h"
#include "engine/render/Image.h"

namespace Engine {

// An image that can be drawn. OpenGL gets it when it is first drawn, if not earlier, and with its colours
// multiplied by their opacity. Loading alone doesn't pass it to OpenGL, because tests load hundreds of
// screens and draw few of them.
class Texture : public Asset {
  public:
    explicit Texture(std::string png);  // the bytes of a PNG file
    explicit Texture(Image image) : _width(image.width), _height(image.height), _image(std::move(image)) {}
    ~Texture() override;

    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    int Width() const { return _width; }
    int Height() const { return _height; }

    // Binds the texture to this texture unit, for the shaders.
    void Bind(int unit, bool repeats = false) const;

    // Replaces the part of the texture that begins at x, y (its lower left corner) and is as large as
    // `part`. The texture must have been created from an Image.
    void Update(int x, int y, Image part);

  protected:
    Texture(int width, int height) : _width(width), _height(height) {}

    virtual void Make() const;
    void Allocate(int levels) const;
    // Fills whole rows of the texture that is bound, from row y on.
    static void Fill(int level, int y, int width, int height, const uint8_t* pixels);

    mutable unsigned _name = 0;  // OpenGL's name of the texture; 0 until it has one

  private:
    int _width, _height;
    mutable bool _repeats = false;
    bool _isUpdated = false;

    // One of these two holds the image until OpenGL has it.
    mutable std::string _png;
    mutable Image _image;
};

}  // namespace Engine
