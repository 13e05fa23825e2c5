#pragma once

#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/text/TextFormat.h"

namespace Engine {

// A glyph or a sprite of a text, with its position. Blanks are glyphs too.
struct PlacedGlyph {
    const Font* font = nullptr;      // null for a sprite
    const Sprite* sprite = nullptr;  // null for a glyph
    uint32_t index = 0;              // of the glyph within the font
    uint32_t offset = 0;             // the index of its character's first byte in the text
    Vector2 position;                // where the glyph is drawn, on the baseline
    float left = 0, advance = 0;     // the left edge and the width of the glyph's place in the line
    float size = 0;
    FontStyle style;
    std::optional<Color> color;  // set if a tag gives a colour
    int link = -1;
    bool isRightToLeft = false;
};

struct TextLine {
    size_t firstGlyph = 0, glyphCount = 0;
    uint32_t begin = 0, end = 0;  // the bytes of this line in the text, without the line feed
    Rect rect;
};

// A text that has been laid out in a rectangle.
struct TextLayout {
    std::vector<PlacedGlyph> glyphs;  // line by line, each from left to right
    std::vector<TextLine> lines;      // an empty text has one line
    std::vector<std::string> links;   // the ids of the links
    float size = 0;                   // the font size in use; with autoSize, the size that it chose
    bool isCut = false;               // true if an ellipsis replaces a part of the text
    bool fits = true;                 // true if all of the text is in the rectangle, and no word is split

    std::span<const PlacedGlyph> GlyphsOf(const TextLine& line) const {
        return std::span(glyphs).subspan(line.firstGlyph, line.glyphCount);
    }

    // Returns the index of the link at a point, or -1.
    int LinkAt(Vector2 point) const;
    // Returns the byte before which the caret goes when the player presses this point.
    size_t OffsetAt(Vector2 point) const;
    // Returns the rectangle of a caret before this byte. It has no width, and is as high as its line.
    Rect CaretAt(size_t offset) const;
    // Returns the rectangles that are drawn behind these bytes when they are selected.
    std::vector<Rect> RectsOf(size_t begin, size_t end) const;
};

}  // namespace Engine
