#include "engine/text/TextLayout.h"

#include <algorithm>

#include "engine/fields/FieldKinds.h"

namespace Engine {

void FontStyle::ReadFrom(const AuthoredValue& value) {
    std::vector<Bit> named;
    ReadField(named, value);
    bits = 0;
    for (Bit bit : named)
        bits |= bit;
}

int TextLayout::LinkAt(Vector2 point) const {
    for (const TextLine& line : lines) {
        if (!line.rect.Contains(point)) continue;
        for (const PlacedGlyph& glyph : GlyphsOf(line))
            if (point.x < glyph.position.x + glyph.advance) return glyph.link;
    }
    return -1;
}

size_t TextLayout::OffsetAt(Vector2 point) const {
    auto line = std::find_if(lines.begin(), lines.end() - 1,
                             [&](const TextLine& each) { return point.y >= each.rect.y; });
    auto inLine = GlyphsOf(*line);
    for (const PlacedGlyph& glyph : inLine)
        if (point.x < glyph.position.x + glyph.advance / 2) return glyph.offset;
    // The end of a wrapped line is the beginning of the next, where the caret would jump.
    bool isWrapped = line + 1 != lines.end() && line[1].begin == line->end && !inLine.empty();
    return isWrapped ? inLine.back().offset : line->end;
}

Rect TextLayout::CaretAt(size_t offset) const {
    const TextLine& line = *std::find_if(lines.rbegin(), lines.rend() - 1,
                                         [&](const TextLine& each) { return each.begin <= offset; });
    float x = line.rect.x;
    for (const PlacedGlyph& glyph : GlyphsOf(line))
        if (glyph.offset < offset) x += glyph.advance;
    return {x, line.rect.y, 0, line.rect.height};
}

}  // namespace Engine
