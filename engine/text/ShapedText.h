#pragma once

#include "engine/text/Markup.h"

namespace Engine {

// A text as a row of glyphs, before it has a size or is broken into lines.
struct ShapedText {
    // Lengths are parts of its span's size.
    struct Glyph {
        const Font* font = nullptr;  // none for a sprite and for a line feed
        uint32_t index = 0;
        uint32_t offset = 0;
        uint32_t span = 0;
        float advance = 0;
        Vector2 shift;
        float scale = 1;  // less for a small capital
        bool isBlank = false, isLineFeed = false;
        bool mayBeginLine = false;
        uint8_t level = 0, paragraphLevel = 0;  // see LetterTraits
    };

    std::vector<Glyph> glyphs;  // in the order in which they are read
    std::vector<Glyph> ellipsis;
    std::vector<TextSpan> spans;
    std::vector<std::string> links;
    std::vector<std::shared_ptr<const Font>> fonts;  // the label's own, then the fallbacks
    uint32_t length = 0;                             // of the text, in bytes
    float ascent = 1, descent = 0.25f;

    // Without any font it has no letters. `wordGap` widens each space, as a part of the size.
    ShapedText(std::string_view text, const TextFormat& format, float wordGap = 0);
};

}  // namespace Engine
