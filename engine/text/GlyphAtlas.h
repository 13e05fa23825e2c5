#pragma once

#include <cstdint>

#include "engine/math/Rect.h"

namespace Engine {

class FontFace;
class Texture;

// The glyphs of all fonts that were needed so far, white or in their own colours, in a few textures.
namespace GlyphAtlas {

// Glyphs are drawn in a few fixed sizes. Returns the size to use for a text that is shown `shownSize` pixels
// large.
int PixelSizeFor(float shownSize);

struct Look {
    int pixelSize;
    bool isBold = false;
    float outline = 0;  // as a fraction of the font size
};
struct Glyph {
    const Texture* texture = nullptr;  // null if there is nothing to see, or no room left in this frame
    Rect uv;
    Rect rect;  // relative to the pen position on the baseline, in fractions of the font size
};
const Glyph& Find(const FontFace& face, uint32_t index, Look look);

// Glyphs from Find are valid until the version changes, so ask for the version before you call Find. The
// first call in a frame clears an atlas that has grown large. Later calls don't, because everything that was
// drawn in the frame still needs its glyphs.
int Version();
void Clear();

int TextureCount();

}  // namespace GlyphAtlas
}  // namespace Engine
