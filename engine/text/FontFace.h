#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "engine/math/Vector2.h"

struct FT_FaceRec_;
struct hb_blob_t;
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
    // Four bytes for each pixel, row by row from the top: white, but for a glyph with colours of its own.
    struct Bitmap {
        int left = 0, top = 0;  // from its place on the base line
        int width = 0, height = 0;
        std::vector<uint8_t> pixels;
    };

    FontFace(hb_blob_t* bytes, const std::string& name);  // takes them over
    ~FontFace();
    FontFace(const FontFace&) = delete;
    FontFace& operator=(const FontFace&) = delete;

    int Id() const { return _id; }  // no other face has it, or ever had
    float Ascent() const;
    float Descent() const;
    bool Has(char32_t letter) const;
    bool IsColored() const { return _isColored; }  // its glyphs are pictures, as those of emoji are

    // From left to right, also where that is against the order of the letters.
    void Shape(std::span<const char32_t> letters, bool isRightToLeft, std::vector<Glyph>& glyphs) const;
    // With an outline of so many pixels around it. Empty for one that is damaged or absurdly large.
    Bitmap Draw(uint32_t index, int pixelSize, bool isBold, float outline) const;

  private:
    unsigned UnitsPerSize() const;
    Bitmap DrawPicture(uint32_t index, int pixelSize) const;
    void Close();

    hb_blob_t* const _bytes;
    const int _id;
    bool _isColored = false;
    FT_FaceRec_* _face = nullptr;
    hb_font_t* _font = nullptr;
};

}  // namespace Engine
