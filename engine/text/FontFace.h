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

// A font file, with which HarfBuzz shapes texts and FreeType draws glyphs. Lengths are fractions of the
// font's size.
class FontFace {
  public:
    // By how much a bold glyph is wider than a normal one, as a fraction of the font size.
    static constexpr float kBoldness = 0.035f;

    struct Glyph {
        uint32_t index;
        uint32_t letter;  // the index of the first code point that the glyph stands for
        float advance;
        Vector2 shift;
    };
    // The image of a glyph. Each pixel has four bytes, row by row from the top. All pixels are white, unless
    // the glyph has colours of its own.
    struct Bitmap {
        int left = 0, top = 0;  // relative to the pen position on the baseline, in pixels
        int width = 0, height = 0;
        std::vector<uint8_t> pixels;
    };

    FontFace(hb_blob_t* bytes, const std::string& name);  // takes ownership of the bytes
    ~FontFace();
    FontFace(const FontFace&) = delete;
    FontFace& operator=(const FontFace&) = delete;

    int Id() const { return _id; }  // never reused for another face
    float Ascent() const;           // includes the gap between lines that the font asks for
    float Descent() const;
    bool Has(char32_t character) const;
    bool IsColored() const { return _isColored; }  // true for emoji fonts, whose glyphs are images

    // Finds the glyphs for these letters. Fills `glyphs` from left to right, even if the text is read from
    // right to left.
    void Shape(std::span<const char32_t> letters, bool isRightToLeft, std::vector<Glyph>& glyphs) const;
    // Draws a glyph, with an outline of `outline` pixels around it. Returns an empty bitmap if the glyph is
    // damaged or absurdly large.
    Bitmap Draw(uint32_t index, int pixelSize, bool isBold, float outline) const;

  private:
    unsigned UnitsPerSize() const;
    Bitmap DrawImage(uint32_t index, int pixelSize) const;
    void Close();

    hb_blob_t* const _bytes;
    const int _id;
    bool _isColored = false;
    FT_FaceRec_* _face = nullptr;
    hb_font_t* _font = nullptr;
};

}  // namespace Engine
