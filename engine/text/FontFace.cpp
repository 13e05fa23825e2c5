#include "engine/text/FontFace.h"

#include <freetype/freetype.h>
#include <freetype/ftglyph.h>
#include <freetype/ftoutln.h>
#include <freetype/ftstroke.h>
#include <hb.h>
#include <stb/stb_image_resize.h>

#include <algorithm>
#include <memory>

#include "engine/fields/AuthoredValue.h"

namespace Engine {
namespace {

constexpr float kSubpixels = 64;  // FreeType counts in 64ths of a pixel
constexpr int kLargestGlyph = 500;

int lastFaceId = 0;

// Returns the FreeType library, which is opened at the first call. It is never closed, because fonts may live
// until the program ends.
FT_Library FreeType() {
    static FT_Library library = nullptr;
    if (!library && FT_Init_FreeType(&library) != 0) throw std::runtime_error("Can't start FreeType");
    return library;
}

// Replaces the glyph by one with a border of this many pixels around it.
bool Widen(FT_Glyph& glyph, float pixels) {
    FT_Stroker stroker;
    if (FT_Stroker_New(FreeType(), &stroker) != 0) return false;
    FT_Stroker_Set(stroker, std::lround(pixels * kSubpixels), FT_STROKER_LINECAP_ROUND,
                   FT_STROKER_LINEJOIN_ROUND, 0);
    FT_Error error = FT_Glyph_StrokeBorder(&glyph, stroker, /*inside=*/false, /*destroy=*/true);
    FT_Stroker_Done(stroker);
    return error == 0;
}

// Replaces the glyph by its bitmap.
bool Rasterize(FT_Glyph& glyph) {
    FT_BBox box;
    FT_Glyph_Get_CBox(glyph, FT_GLYPH_BBOX_PIXELS, &box);
    return std::max(box.xMax - box.xMin, box.yMax - box.yMin) <= kLargestGlyph &&
           FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, /*destroy=*/true) == 0;
}

FontFace::Bitmap CopyOf(const FT_BitmapGlyphRec& glyph) {
    const FT_Bitmap& from = glyph.bitmap;
    FontFace::Bitmap bitmap{glyph.left, glyph.top, int(from.width), int(from.rows)};
    bitmap.pixels.assign(size_t{4} * from.width * from.rows, 255);
    for (int row = 0; row < bitmap.height; ++row)
        for (int column = 0; column < bitmap.width; ++column)
            bitmap.pixels[4 * (row * bitmap.width + column) + 3] = from.buffer[row * from.pitch + column];
    return bitmap;
}

// Converts pixels from blue, green and red, multiplied by their opacity, to plain red, green and blue.
void RestoreColors(std::vector<uint8_t>& pixels) {
    for (size_t i = 0; i < pixels.size(); i += 4) {
        std::swap(pixels[i], pixels[i + 2]);
        const int opacity = std::max<int>(pixels[i + 3], 1);
        for (size_t color = i; color < i + 3; ++color)
            pixels[color] = std::min(pixels[color] * 255 / opacity, 255);
    }
}

}  // namespace

FontFace::FontFace(hb_blob_t* bytes, const std::string& name) : _bytes(bytes), _id(++lastFaceId) {
    unsigned size;
    auto* data = reinterpret_cast<const FT_Byte*>(hb_blob_get_data(_bytes, &size));
    const bool isFont = FT_New_Memory_Face(FreeType(), data, size, 0, &_face) == 0;
    _isColored = isFont && !FT_IS_SCALABLE(_face) && FT_HAS_COLOR(_face) && _face->num_fixed_sizes > 0;
    hb_face_t* face = hb_face_create(_bytes, 0);
    _font = hb_font_create(face);
    hb_face_destroy(face);
    if (_isColored || (isFont && FT_IS_SCALABLE(_face) && _face->units_per_EM > 0)) return;
    Close();
    throw ContentError(name + (isFont ? " is no scalable font" : " is no font"));
}

FontFace::~FontFace() { Close(); }

void FontFace::Close() {
    hb_font_destroy(_font);
    if (_face) FT_Done_Face(_face);
    hb_blob_destroy(_bytes);
}

float FontFace::Ascent() const { return float(_face->height + _face->descender) / UnitsPerSize(); }
float FontFace::Descent() const { return float(-_face->descender) / UnitsPerSize(); }
unsigned FontFace::UnitsPerSize() const { return hb_face_get_upem(hb_font_get_face(_font)); }
bool FontFace::Has(char32_t character) const { return FT_Get_Char_Index(_face, character) != 0; }

void FontFace::Shape(std::span<const char32_t> letters, bool isRightToLeft,
                     std::vector<Glyph>& glyphs) const {
    static hb_buffer_t* const buffer = hb_buffer_create();
    hb_buffer_clear_contents(buffer);
    hb_buffer_add_utf32(buffer, reinterpret_cast<const uint32_t*>(letters.data()), letters.size(), 0, -1);
    hb_buffer_set_direction(buffer, isRightToLeft ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
    hb_buffer_set_language(buffer, hb_language_from_string("en", -1));  // for the same shapes on all devices
    hb_buffer_guess_segment_properties(buffer);
    // Ligatures are off, because a caret must be able to stand between any two letters.
    constexpr hb_feature_t kNoLigatures{HB_TAG('l', 'i', 'g', 'a'), 0, HB_FEATURE_GLOBAL_START,
                                        HB_FEATURE_GLOBAL_END};
    hb_shape(_font, buffer, &kNoLigatures, 1);

    unsigned count;
    const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
    const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, nullptr);
    float unit = 1.0f / UnitsPerSize();
    glyphs.clear();
    for (unsigned i = 0; i < count; ++i)
        glyphs.push_back({infos[i].codepoint,
                          infos[i].cluster,
                          places[i].x_advance * unit,
                          {places[i].x_offset * unit, places[i].y_offset * unit}});
}

FontFace::Bitmap FontFace::Draw(uint32_t index, int pixelSize, bool isBold, float outline) const {
    if (_isColored) return DrawImage(index, pixelSize);
    // Loads the outline without hinting, because it will be scaled.
    if (FT_Set_Pixel_Sizes(_face, 0, pixelSize) != 0 ||
        FT_Load_Glyph(_face, index, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0 ||
        _face->glyph->format != FT_GLYPH_FORMAT_OUTLINE)
        return {};
    if (isBold) FT_Outline_Embolden(&_face->glyph->outline, std::lround(kBoldness * pixelSize * kSubpixels));

    FT_Glyph glyph;
    if (FT_Get_Glyph(_face->glyph, &glyph) != 0) return {};
    Bitmap bitmap;
    if ((outline <= 0 || Widen(glyph, outline)) && Rasterize(glyph))
        bitmap = CopyOf(*reinterpret_cast<FT_BitmapGlyph>(glyph));
    FT_Done_Glyph(glyph);
    return bitmap;
}

// Draws a glyph of a font that has images instead of outlines. Such a font often has only one size, so this
// scales the image of the first size.
FontFace::Bitmap FontFace::DrawImage(uint32_t index, int pixelSize) const {
    if (FT_Select_Size(_face, 0) != 0 || FT_Load_Glyph(_face, index, FT_LOAD_COLOR) != 0) return {};
    const FT_GlyphSlotRec& glyph = *_face->glyph;
    const FT_Bitmap& from = glyph.bitmap;
    if (from.pixel_mode != FT_PIXEL_MODE_BGRA || from.width == 0 || from.rows == 0) return {};

    const float scale = pixelSize * kSubpixels / _face->available_sizes[0].y_ppem;
    auto scaled = [&](int pixels) { return int(std::lround(pixels * scale)); };
    Bitmap bitmap{scaled(glyph.bitmap_left), scaled(glyph.bitmap_top), std::max(scaled(from.width), 1),
                  std::max(scaled(from.rows), 1)};
    if (std::max(bitmap.width, bitmap.height) > kLargestGlyph) return {};
    bitmap.pixels.resize(size_t{4} * bitmap.width * bitmap.height);
    if (!stbir_resize_uint8(from.buffer, from.width, from.rows, from.pitch, bitmap.pixels.data(),
                            bitmap.width, bitmap.height, 0, 4))
        return {};
    RestoreColors(bitmap.pixels);
    return bitmap;
}

}  // namespace Engine
