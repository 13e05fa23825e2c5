#include "engine/text/TextLayout.h"

#include <algorithm>
#include <span>

#include "engine/fields/FieldKinds.h"

namespace Engine {
namespace {

std::span<const PlacedGlyph> GlyphsIn(const TextLayout& layout, const TextLine& line) {
    return std::span(layout.glyphs).subspan(line.firstGlyph, line.glyphCount);
}

}  // namespace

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
        for (const PlacedGlyph& glyph : GlyphsIn(*this, line))
            if (point.x < glyph.position.x + glyph.advance) return glyph.link;
    }
    return -1;
}

size_t TextLayout::OffsetAt(Vector2 point) const {
    auto line = std::find_if(lines.begin(), lines.end() - 1,
                             [&](const TextLine& each) { return point.y >= each.rect.y; });
    auto inLine = GlyphsIn(*this, *line);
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
    for (const PlacedGlyph& glyph : GlyphsIn(*this, line))
        if (glyph.offset < offset) x += glyph.advance;
    return {x, line.rect.y, 0, line.rect.height};
}

}  // namespace Engine
