#pragma once

#include <cstdint>

#include "engine/math/Rect.h"

namespace Engine {

class FontFace;
class Texture;

// The glyphs of all fonts that were needed so far, white or in their own colours, in a few textures.
namespace GlyphAtlas {

// Returns the size in which the glyphs are drawn for a text that is shown `shownSize` pixels large. There are
// only a few such sizes.
int PixelSizeFor(float shownSize);

struct Look {
    int pixelSize;
    bool isBold = false;
    float outline = 0;  // as a fraction of the font size
};
struct Glyph {
    // Null if the glyph has nothing to show, or if the atlas has no room left in this frame.
    const Texture* texture = nullptr;
    Rect uv;
    Rect rect;  // relative to the pen position on the baseline, in fractions of the font size
};
const Glyph& Find(const FontFace& face, uint32_t index, Look look);

// Call this before Find in each frame, because it may clear the atlas. If the result has changed, all earlier
// results of Find are invalid.
int Version();
void Clear();

int TextureCount();

}  // namespace GlyphAtlas
}  // namespace Engine
