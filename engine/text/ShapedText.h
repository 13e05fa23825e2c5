#pragma once

#include "engine/text/Markup.h"

namespace Engine {

// A text as a row of glyphs, before it has a size or is broken into lines.
struct ShapedText {
    // `span` is the index of the TextSpan to which the glyph belongs. That span determines the glyph's font
    // size, and all lengths here are fractions of the font size.
    struct Glyph {
        const Font* font = nullptr;  // null for a sprite and for a line feed
        uint32_t index = 0;
        uint32_t offset = 0;
        uint32_t span = 0;
        float advance = 0;
        Vector2 shift;
        float scale = 1;  // below 1 for small capitals
        bool isBlank = false, isLineFeed = false;
        bool mayBeginLine = false;
        uint8_t level = 0, paragraphLevel = 0;  // see LetterTraits
    };

    std::vector<Glyph> glyphs;  // in reading order
    std::vector<Glyph> ellipsis;
    std::vector<TextSpan> spans;
    std::vector<std::string> links;
    std::vector<std::shared_ptr<const Font>> fonts;  // the label's own font, then the fallbacks
    uint32_t length = 0;                             // of the text, in bytes
    float ascent = 1, descent = 0.25f;

    // If there is no font at all, only the sprites and line feeds of the text become glyphs. Each space is
    // widened by `wordGap`, a fraction of the font size.
    ShapedText(std::string_view text, const TextFormat& format, float wordGap = 0);
};

}  // namespace Engine
