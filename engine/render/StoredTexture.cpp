#include "engine/render/StoredTexture.h"

#include <GLES3/gl3.h>
#include <malloc.h>

#include <algorithm>
#include <utility>

namespace Engine {

StoredTexture::StoredTexture(StoredPixels pixels)
    : Texture(pixels.Width(), pixels.Height()), _pixels(std::move(pixels)) {}

StoredTexture::~StoredTexture() {
    if (_unfinished) glDeleteTextures(1, &_unfinished);
}

// Without a graphics card, OpenGL keeps textures in the heap. This function lets the heap grow for a large
// texture, one piece per call, so that no frame takes long. Returns false when nothing is left to do.
bool StoredTexture::MakeRoom() const {
    constexpr size_t kPage = 4096, kPiece = 1 << 20;
    constexpr size_t kAligning = 112;  // how much more the heap needs to align a block to 64 bytes
    static const bool staysInHeap = mallopt(M_MMAP_THRESHOLD, 32 << 20) && mallopt(M_TRIM_THRESHOLD, 1 << 30);
    // OpenGL rounds the height of each level up to a multiple of four, and aligns the texture. Take exactly as
    // much, or else OpenGL may place the texture elsewhere and leave this room unused.
    const auto rows = [](size_t height) { return (height + 3) / 4 * 4; };
    const size_t bytes = Width() * (4 * rows(Height()) + 2 * rows(Height() / 2)) + kAligning;
    if (!staysInHeap || bytes < 2 * kPiece) return false;

    if (!_room) _room = std::make_unique_for_overwrite<char[]>(bytes);
    for (const size_t end = std::min(bytes, _roomMade + kPiece); _roomMade < end; _roomMade += kPage)
        _room[_roomMade] = 0;
    if (_roomMade < bytes) return true;
    _room.reset();
    return false;
}

bool StoredTexture::MakePiece() const {
    if (_name) return false;
    if (!_unfinished) {
        if (MakeRoom()) return true;
        Allocate(StoredPixels::kLevels);
        _unfinished = std::exchange(_name, 0);
        return true;
    }
    glBindTexture(GL_TEXTURE_2D, _unfinished);
    // If the file is damaged, Next throws once. From then on _pixels is empty, and the rest of the texture is
    // never filled.
    StoredPixels pixels = std::exchange(_pixels, {});
    if (const auto strip = pixels.Next()) {
        Fill(strip->level, strip->y, strip->width, strip->height, strip->pixels);
        _pixels = std::move(pixels);
    } else {
        _name = std::exchange(_unfinished, 0);
    }
    return true;
}

void StoredTexture::Make() const {
    while (MakePiece()) {
    }
    // Returns the memory of MakeRoom to the system. When an Operation loads the texture in pieces,
    // Operation::Work does this later.
    malloc_trim(0);
}

}  // namespace Engine
