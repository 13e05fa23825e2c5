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

// A typeface. Files ending in ".ttf" load as one.
class Font final : public Asset {
  public:
    // They throw a ContentError for what is no scalable font.
    static std::shared_ptr<Font> FromBytes(std::string bytes, std::string name = "");
    static std::shared_ptr<Font> FromFile(const std::string& path, std::string name = "");
    // Opened when somebody first needs one of these letters: a set as ICU writes it, "[[:Thai:]]", or all if it is
    // empty. A file that is no font is logged then, and has no letters.
    static std::shared_ptr<Font> WhenNeeded(const std::string& letters, std::function<std::string()> findFile,
                                            std::string name);
    ~Font() override;

    // Where labels look, in this order, for the letters that their own font lacks. A label without a font
    // has these alone.
    static std::span<const std::shared_ptr<const Font>> Fallbacks();
    static void AddFallback(std::shared_ptr<const Font> font);  // nothing for none, or one that is listed
    static void RemoveFallback(const Font& font);
    static void ClearFallbacks();
    static int FallbacksVersion();  // changes with the list

    // Forgets the glyphs of all fonts; labels draw again those that they need.
    static void ClearGlyphs();

    bool Has(char32_t letter) const;
    const FontFace& Face() const;

  private:
    Font();

    mutable std::unique_ptr<FontFace> _face;
    // For one that waits to be needed.
    std::function<bool(char32_t)> _mayHave;
    mutable std::function<std::string()> _findFile;
};

// What lies around and behind a label's letters. Lengths are parts of the font's size.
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
