#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/text/TextFormat.h"

namespace Engine {

// The look of a part of a text, as the tags around that part say.
struct TextSpan {
    FontStyle style;
    std::optional<Color> color;
    float sizeFactor = 1, sizeAdded = 0;  // font size = label's size * sizeFactor + sizeAdded
    int link = -1;
    const Sprite* sprite = nullptr;  // shown in place of the span's only code point

    float SizeFor(float labelSize) const;
};

// A text whose tags have been read: its letters without the tags, and the look that the tags give them.
struct MarkedText {
    struct Letter {  // one code point
        char32_t code;
        uint32_t offset;  // the index of its first byte in the text
        uint32_t span;
    };

    std::vector<Letter> letters;
    std::vector<TextSpan> spans;
    std::vector<std::string> links;
};

// Separates the letters of a text from its tags. Bytes that are no UTF-8 become replacement characters.
// Control characters are left out, except that line feeds stay, and tabs become spaces.
MarkedText ReadMarkup(std::string_view text, const TextFormat& format);

}  // namespace Engine
