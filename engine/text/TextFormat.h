#pragma once

#include <cstdint>
#include <memory>

#include "engine/math/Vector4.h"
#include "engine/render/Sprite.h"
#include "engine/text/Font.h"

namespace Engine {

// How letters look, as a set of bits. Content files list the names of the bits: ["Bold", "UpperCase"].
struct FontStyle {
    enum Bit : int32_t {
        Bold = 1,
        Italic = 2,
        Underline = 4,
        LowerCase = 8,
        UpperCase = 16,
        SmallCaps = 32,
        Strikethrough = 64,
    };

    int32_t bits = 0;

    constexpr bool Has(Bit bit) const { return bits & bit; }
    constexpr FontStyle With(Bit bit, bool isSet = true) const { return {isSet ? bits | bit : bits & ~bit}; }

    void ReadFrom(const AuthoredValue& value);
    bool operator==(const FontStyle&) const = default;
};

enum class TextAlign { Left, Center, Right };
enum class TextVerticalAlign { Top, Middle, Bottom };
enum class TextOverflow { Show, Ellipsis };  // what happens to a text that is too long for its rectangle

// How a text is set in its rectangle.
struct TextFormat {
    std::shared_ptr<const Font> font;
    std::shared_ptr<const SpriteAtlas> sprites;  // the sprites that <sprite> may name
    float size = 36;
    // If true, uses the largest size from minSize to maxSize at which the text fits, and ignores `size`.
    bool autoSize = false;
    float minSize = 18, maxSize = 72;
    FontStyle style;
    TextAlign align = TextAlign::Center;
    TextVerticalAlign verticalAlign = TextVerticalAlign::Middle;
    bool wraps = true;
    TextOverflow overflow = TextOverflow::Show;
    float lineSpacing = 0;  // extra space between lines, in hundredths of the font size
    Vector4 margins;        // left, top, right, bottom
    bool markup = true;     // if false, tags are shown as text

    bool operator==(const TextFormat&) const = default;
};

}  // namespace Engine
