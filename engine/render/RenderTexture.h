#pragma once

#include "engine/render/Texture.h"

namespace Engine {

// A framebuffer of OpenGL on which cameras draw, and its size.
struct RenderTarget {
    unsigned framebuffer;
    int width, height;

    // Returns the pixels that have been drawn.
    Image Read() const;
};

// A texture into which a camera draws, so that sprites and graphics can show it.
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
