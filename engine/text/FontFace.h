#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "engine/math/Vector2.h"

struct FT_FaceRec_;
struct hb_font_t;

namespace Engine {

// A font file as HarfBuzz shapes with it and FreeType draws it. Lengths are parts of the font's size.
class FontFace {
  public:
    // How much wider a glyph gets that is made bold.
    static constexpr float kBoldness = 0.035f;

    struct Glyph {
        uint32_t index;
        uint32_t letter;  // the place of the first that it stands for
        float advance;
        Vector2 shift;
    };
    // How much of each pixel a glyph covers, row by row from the top.
    struct Bitmap {
        int left = 0, top = 0;  // from its place on the base line
        int width = 0, height = 0;
        std::vector<uint8_t> coverage;
    };

    FontFace(std::string bytes, const std::string& name);
    ~FontFace();
    FontFace(const FontFace&) = delete;
    FontFace& operator=(const FontFace&) = delete;

    int Id() const { return _id; }  // no other face has it, or ever had
    float Ascent() const;
    float Descent() const;
    bool Has(char32_t letter) const;

    void Shape(std::span<const char32_t> letters, std::vector<Glyph>& glyphs) const;
    // With an outline of so many pixels around it. Empty for one that is damaged or absurdly large.
    Bitmap Draw(uint32_t index, int pixelSize, bool isBold, float outline) const;

  private:
    const std::string _bytes;
    const int _id;
    FT_FaceRec_* _face = nullptr;
    hb_font_t* _font = nullptr;
};

}  // namespace Engine
