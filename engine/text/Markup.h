#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/text/TextFormat.h"

namespace Engine {

// What the tags around some letters make of them.
struct TextSpan {
    FontStyle style;
    std::optional<Color> color;
    float sizeFactor = 1, sizeAdded = 0;  // to the label's own
    int link = -1;
    const Sprite* sprite = nullptr;  // shown in place of its one letter

    float SizeFor(float labelSize) const;
};

// A text without its tags.
struct MarkedText {
    struct Letter {
        char32_t code;
        uint32_t offset;  // of its first byte
        uint32_t span;
    };

    std::vector<Letter> letters;
    std::vector<TextSpan> spans;
    std::vector<std::string> links;
};

// Bytes that are no UTF-8 become replacement letters; of the control letters only line feeds stay.
MarkedText ReadMarkup(std::string_view text, const TextFormat& format);

}  // namespace Engine
