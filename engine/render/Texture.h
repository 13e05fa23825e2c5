#pragma once

#include "engine/fields/Assets.h"
#include "engine/render/Image.h"
#include "engine/render/StoredPixels.h"

namespace Engine {

// A picture that can be drawn. It reaches OpenGL, with its colours multiplied by their opacity, when it is
// first drawn: tests load hundreds of screens and draw few.
class Texture : public Asset {
  public:
    explicit Texture(std::string png);  // the bytes of the file
    explicit Texture(StoredPixels pixels);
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
    static void Fill(const StoredPixels::Strip& part);  // of the one that is bound

    mutable unsigned _name = 0;  // OpenGL's; 0 before it is made

  private:
    int _width, _height;
    mutable bool _repeats = false;
    bool _isUpdated = false;

    // One of them, until OpenGL has it.
    mutable std::string _png;
    mutable StoredPixels _packed;
    mutable Image _image;
};

}  // namespace Engine
