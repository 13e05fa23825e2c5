#pragma once

#include "engine/render/Texture.h"

namespace Engine {

// What cameras draw on: a framebuffer of OpenGL and its size.
struct RenderTarget {
    unsigned framebuffer;
    int width, height;

    // Returns what was drawn.
    Image Read() const;
};

// A picture that a camera draws and others show.
class RenderTexture final : public Texture {
  public:
    RenderTexture(int width, int height) : Texture(width, height) {}
    ~RenderTexture() override;

    RenderTarget Target() const;

  private:
    void Make() const override;

    mutable unsigned _framebuffer = 0;
};

}  // namespace Engine
