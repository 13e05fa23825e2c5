#pragma once

#include <vector>

#include "engine/text/Font.h"

namespace Tallow {

struct LocalizedFont {
    std::string _englishName;
    std::shared_ptr<const Engine::Font> _font;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_englishName", &T::_englishName)("_font", &T::_font);
    }
};

struct LocalizedMaterial {
    std::string _englishName;
    std::shared_ptr<const Engine::FontMaterial> _material;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_englishName", &T::_englishName)("_material", &T::_material);
    }
};

// The fonts and materials that replace the English ones in a language. Every English font needs an entry, but
// an English material without an entry is kept.
struct LocalizeFontMetadata final : Engine::Asset {
    std::vector<LocalizedFont> _fonts;
    std::vector<LocalizedMaterial> _materials;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_fonts", &T::_fonts)("_materials", &T::_materials);
    }
};

struct SourceFontMetadata {
    std::string _fontAssetAssetName;  // the address of the font's bytes
    std::string _sourceFontName;      // the name of the font's file on the device
    std::string _letters;             // the characters that the font is used for, as an ICU set; empty: all

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_fontAssetAssetName", &T::_fontAssetAssetName)("_sourceFontName", &T::_sourceFontName);
        f("_letters", &T::_letters);
    }
};

struct FallbackFontReference {
    int32_t _rank = 0;  // the lowest is tried first
    // The name of the font: "loc.global.UGC", followed by the name of the font's file without its extension.
    std::string _fallbackFont;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_rank", &T::_rank)("_fallbackFont", &T::_fallbackFont);
    }
};

// Lists the fallback fonts. They are used for characters that the font of the player's language lacks.
struct FallbackFontMetadata final : Engine::Asset {
    std::vector<SourceFontMetadata> _sourceFontMetaDatas;
    std::vector<FallbackFontReference> _fallbackFonts;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_sourceFontMetaDatas", &T::_sourceFontMetaDatas)("_fallbackFonts", &T::_fallbackFonts);
    }
};

}  // namespace Tallow
