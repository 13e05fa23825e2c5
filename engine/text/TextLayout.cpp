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
            if (point.x < glyph.left + glyph.advance) return glyph.link;
    }
    return -1;
}

size_t TextLayout::OffsetAt(Vector2 point) const {
    auto line = std::find_if(lines.begin(), lines.end() - 1,
                             [&](const TextLine& each) { return point.y >= each.rect.y; });
    auto inLine = GlyphsOf(*line);
    if (inLine.empty()) return line->end;
    auto hit = std::find_if(inLine.begin(), inLine.end() - 1,
                            [&](const PlacedGlyph& glyph) { return point.x < glyph.left + glyph.advance; });
    if ((point.x < hit->left + hit->advance / 2) != hit->isRightToLeft) return hit->offset;

    uint32_t next = line->end;
    for (const PlacedGlyph& glyph : inLine)
        if (glyph.offset > hit->offset) next = std::min(next, glyph.offset);
    // At the end of a wrapped line, keeps the caret before the last glyph. After that glyph, the caret would
    // jump to the next line, which begins at the same offset.
    bool isWrapped = line + 1 != lines.end() && line[1].begin == line->end;
    return isWrapped && next == line->end ? hit->offset : next;
}

// Returns the caret's rectangle: after the character that comes before `offset` in reading order, or before
// the first character if there is none.
Rect TextLayout::CaretAt(size_t offset) const {
    const TextLine& line = *std::find_if(lines.rbegin(), lines.rend() - 1,
                                         [&](const TextLine& each) { return each.begin <= offset; });
    const PlacedGlyph *before = nullptr, *first = nullptr;
    for (const PlacedGlyph& glyph : GlyphsOf(line)) {
        // True if both glyphs belong to the same character, and `glyph` is read after `than`. The loop goes
        // from left to right, so `glyph` is read later unless the text is right-to-left.
        auto isFurther = [&](const PlacedGlyph* than) {
            return glyph.offset == than->offset && !glyph.isRightToLeft;
        };
        if (glyph.offset < offset && (!before || glyph.offset > before->offset || isFurther(before)))
            before = &glyph;
        if (!first || glyph.offset < first->offset || (glyph.offset == first->offset && glyph.isRightToLeft))
            first = &glyph;
    }
    float x = line.rect.x;
    if (before)
        x = before->left + (before->isRightToLeft ? 0 : before->advance);
    else if (first)
        x = first->left + (first->isRightToLeft ? first->advance : 0);
    return {x, line.rect.y, 0, line.rect.height};
}

std::vector<Rect> TextLayout::RectsOf(size_t begin, size_t end) const {
    std::vector<Rect> rects;
    for (const TextLine& line : lines) {
        bool continues = false;
        for (const PlacedGlyph& glyph : GlyphsOf(line)) {
            const bool isWithin = glyph.offset >= begin && glyph.offset < end;
            if (isWithin && !continues) rects.push_back({glyph.left, line.rect.y, 0, line.rect.height});
            if (isWithin) rects.back().width += glyph.advance;
            continues = isWithin;
        }
    }
    return rects;
}

}  // namespace Engine
