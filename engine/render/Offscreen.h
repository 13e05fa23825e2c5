#pragma once

#include "engine/render/RenderTexture.h"

namespace Engine {

// Takes the place of a window where there is no display: while it lives, the cameras draw into it. The same
// scene gives the same picture in every run.
class Offscreen {
  public:
    explicit Offscreen(int width = 1280, int height = 720);
    ~Offscreen();

    Image Read() const { return _texture.Target().Read(); }

  private:
    RenderTexture _texture;
};

}  // namespace Engine
