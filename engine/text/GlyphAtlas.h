#pragma once

#include <cstdint>

#include "engine/math/Rect.h"

namespace Engine {

class FontFace;
class Texture;

// The glyphs of all fonts that were needed so far, white or in their own colours, in a few textures.
namespace GlyphAtlas {

// Glyphs are drawn at a few fixed sizes: the one for a text that is shown so many pixels large.
int PixelSizeFor(float shownSize);

struct Look {
    int pixelSize;
    bool isBold = false;
    float outline = 0;  // as a part of the size
};
struct Glyph {
    const Texture* texture = nullptr;  // none if there is nothing to see, or no room left in this frame
    Rect uv;
    Rect rect;  // from its place on the base line, in parts of the size
};
const Glyph& Find(const FontFace& face, uint32_t index, Look look);

// What was found is good while this stays the same; ask before finding. An atlas that has grown large begins
// anew here, but only between frames: what was drawn so far in a frame still needs its glyphs.
int Version();
void Clear();

int TextureCount();

}  // namespace GlyphAtlas
}  // namespace Engine
