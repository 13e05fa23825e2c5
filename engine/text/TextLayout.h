#pragma once

#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/text/TextFormat.h"

namespace Engine {

// A glyph or a sprite of a text, where it stands. Blanks are glyphs too.
struct PlacedGlyph {
    const Font* font = nullptr;      // none for a sprite
    const Sprite* sprite = nullptr;  // none for a letter
    uint32_t index = 0;              // within the font
    uint32_t offset = 0;             // of its character's first byte in the text
    Vector2 position;                // on the base line, where it is drawn
    float left = 0, advance = 0;     // the room that it takes
    float size = 0;
    FontStyle style;
    std::optional<Color> color;  // where a tag gives one
    int link = -1;
    bool isRightToLeft = false;
};

struct TextLine {
    size_t firstGlyph = 0, glyphCount = 0;
    uint32_t begin = 0, end = 0;  // its bytes in the text, without the line feed
    Rect rect;
};

// A text, set in a rectangle.
struct TextLayout {
    std::vector<PlacedGlyph> glyphs;  // those of each line from left to right
    std::vector<TextLine> lines;      // an empty text has one
    std::vector<std::string> links;   // their ids
    float size = 0;                   // of the font, also where it is automatic
    bool isCut = false;               // by an ellipsis
    bool fits = true;                 // nothing is cut, and nothing stands outside

    std::span<const PlacedGlyph> GlyphsOf(const TextLine& line) const {
        return std::span(glyphs).subspan(line.firstGlyph, line.glyphCount);
    }

    // The number of the link at a point, or -1.
    int LinkAt(Vector2 point) const;
    // The byte before which a caret goes that is put at this point.
    size_t OffsetAt(Vector2 point) const;
    // Where a caret before this byte stands: without a width, and as high as its line.
    Rect CaretAt(size_t offset) const;
    // What lies behind these bytes when they are selected.
    std::vector<Rect> RectsOf(size_t begin, size_t end) const;
};

}  // namespace Engine
