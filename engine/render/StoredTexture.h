#pragma once

#include <memory>

#include "engine/render/StoredPixels.h"
#include "engine/render/Texture.h"

namespace Engine {

// A texture as the build stores it. It can be given to OpenGL in pieces, so that no frame has to wait for all
// of it.
class StoredTexture final : public Texture {
  public:
    explicit StoredTexture(StoredPixels pixels);
    ~StoredTexture() override;

    // Does the next step of giving the image to OpenGL, in a few milliseconds at most. Returns false if
    // nothing was left to do.
    bool MakePiece() const;

  protected:
    void Make() const override;  // calls MakePiece until nothing is left to do

  private:
    bool MakeRoom() const;

    mutable StoredPixels _pixels;
    mutable std::unique_ptr<char[]> _room;
    mutable size_t _roomMade = 0;
    mutable unsigned _unfinished = 0;  // OpenGL's name of the texture while it is being loaded; 0 otherwise
};

}  // namespace Engine
