#pragma once

#include <functional>
#include <memory>
#include <span>
#include <string>

#include "engine/fields/Assets.h"
#include "engine/math/Color.h"
#include "engine/math/Vector2.h"

namespace Engine {

class FontFace;

// A typeface. Asset files that end in ".ttf" are loaded as a Font.
class Font final : public Asset {
  public:
    // FromBytes and FromFile throw a ContentError if the bytes are neither a scalable font nor an emoji font.
    static std::shared_ptr<Font> FromBytes(std::string bytes, std::string name = "");
    static std::shared_ptr<Font> FromFile(const std::string& path, std::string name = "");
    // Returns a font whose file is only opened when one of its characters is first needed. `characters` is a
    // set in ICU's notation, such as "[[:Thai:]]"; if it is empty, the font may have any character. If the
    // file turns out to be no font, that is logged, and the font has no characters.
    static std::shared_ptr<Font> WhenNeeded(const std::string& characters,
                                            std::function<std::string()> findFile, std::string name);
    ~Font() override;

    // The fonts in which labels look for characters that their own font lacks, in this order. A label without
    // a font uses only these.
    static std::span<const std::shared_ptr<const Font>> Fallbacks();
    // Does nothing if the font is null or listed already.
    static void AddFallback(std::shared_ptr<const Font> font);
    static void RemoveFallback(const Font& font);
    static void ClearFallbacks();
    static int FallbacksVersion();  // changes whenever the list of fallbacks changes

    // Forgets the glyphs of all fonts. Labels then redraw the glyphs that they show.
    static void ClearGlyphs();

    bool Has(char32_t character) const;
    const FontFace& Face() const;

  private:
    Font();

    mutable std::unique_ptr<FontFace> _face;
    // Only for fonts from WhenNeeded; _findFile is empty once the file has been opened.
    std::function<bool(char32_t)> _mayHave;
    mutable std::function<std::string()> _findFile;
};

// The outline and the shadow of a label's text. Lengths are fractions of the font's size.
struct FontMaterial final : Asset {
    float outlineWidth = 0;
    Color outlineColor = kBlack;
    Vector2 shadowOffset;
    Color shadowColor = kClear;

    template <class T>
    static void Fields(FieldList<T>& f) {
        f("outlineWidth", &T::outlineWidth)("outlineColor", &T::outlineColor);
        f("shadowOffset", &T::shadowOffset)("shadowColor", &T::shadowColor);
    }
};

}  // namespace Engine
