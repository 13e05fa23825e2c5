#pragma once

#include "engine/text/Font.h"

namespace Engine {

// Fonts of the system, for tests that load no assets. The first has Latin letters, the second many more.
inline std::shared_ptr<const Font> TestFont() {
    static const auto font = Font::FromFile(TEST_FONT, "font.Test");
    return font;
}

inline std::shared_ptr<const Font> TestFallbackFont() {
    static const auto font = Font::FromFile(TEST_FALLBACK_FONT, "font.TestFallback");
    return font;
}

inline std::shared_ptr<const Font> TestEmojiFont() {
    static const auto font =
        Font::WhenNeeded("[:Emoji:]", [] { return std::string(TEST_EMOJI_FONT); }, "font.TestEmoji");
    return font;
}

}  // namespace Engine
