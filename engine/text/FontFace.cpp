#include "engine/text/FontFace.h"

#include <freetype/freetype.h>
#include <freetype/ftglyph.h>
#include <freetype/ftoutln.h>
#include <freetype/ftstroke.h>
#include <hb.h>

#include <algorithm>
#include <memory>

#include "engine/fields/AuthoredValue.h"

namespace Engine {
namespace {

constexpr float kSubpixels = 64;  // FreeType counts in these
constexpr int kLargestGlyph = 500;

int lastFaceId = 0;

// Fonts may live until the program ends, so this does.
FT_Library FreeType() {
    static FT_Library library = nullptr;
    if (!library && FT_Init_FreeType(&library) != 0) throw std::runtime_error("Can't start FreeType");
    return library;
}

// These put another glyph in the place of the one that they get.
bool Widen(FT_Glyph& glyph, float pixels) {
    FT_Stroker stroker;
    if (FT_Stroker_New(FreeType(), &stroker) != 0) return false;
    FT_Stroker_Set(stroker, std::lround(pixels * kSubpixels), FT_STROKER_LINECAP_ROUND,
                   FT_STROKER_LINEJOIN_ROUND, 0);
    FT_Error error = FT_Glyph_StrokeBorder(&glyph, stroker, /*inside=*/false, /*destroy=*/true);
    FT_Stroker_Done(stroker);
    return error == 0;
}

bool Rasterize(FT_Glyph& glyph) {
    FT_BBox box;
    FT_Glyph_Get_CBox(glyph, FT_GLYPH_BBOX_PIXELS, &box);
    return std::max(box.xMax - box.xMin, box.yMax - box.yMin) <= kLargestGlyph &&
           FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, /*destroy=*/true) == 0;
}

FontFace::Bitmap CopyOf(const FT_BitmapGlyphRec& glyph) {
    const FT_Bitmap& from = glyph.bitmap;
    FontFace::Bitmap bitmap{glyph.left, glyph.top, int(from.width), int(from.rows)};
    for (int row = 0; row < bitmap.height; ++row)
        bitmap.coverage.insert(bitmap.coverage.end(), from.buffer + row * from.pitch,
                               from.buffer + row * from.pitch + from.width);
    return bitmap;
}

}  // namespace

FontFace::FontFace(std::string bytes, const std::string& name) : _bytes(std::move(bytes)), _id(++lastFaceId) {
    auto* data = reinterpret_cast<const FT_Byte*>(_bytes.data());
    if (FT_New_Memory_Face(FreeType(), data, _bytes.size(), 0, &_face) != 0)
        throw ContentError(name + " is no font");
    if (!FT_IS_SCALABLE(_face) || _face->units_per_EM == 0) {
        FT_Done_Face(_face);
        throw ContentError(name + " is no scalable font");
    }
    hb_blob_t* blob = hb_blob_create(_bytes.data(), _bytes.size(), HB_MEMORY_MODE_READONLY, nullptr, nullptr);
    hb_face_t* face = hb_face_create(blob, 0);
    _font = hb_font_create(face);
    hb_face_destroy(face);
    hb_blob_destroy(blob);
}

FontFace::~FontFace() {
    hb_font_destroy(_font);
    FT_Done_Face(_face);
}

float FontFace::Ascent() const { return float(_face->ascender) / _face->units_per_EM; }
float FontFace::Descent() const { return float(-_face->descender) / _face->units_per_EM; }
bool FontFace::Has(char32_t letter) const { return FT_Get_Char_Index(_face, letter) != 0; }

void FontFace::Shape(std::span<const char32_t> letters, std::vector<Glyph>& glyphs) const {
    static hb_buffer_t* const buffer = hb_buffer_create();
    hb_buffer_clear_contents(buffer);
    hb_buffer_add_utf32(buffer, reinterpret_cast<const uint32_t*>(letters.data()), letters.size(), 0, -1);
    hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
    hb_buffer_set_language(buffer, hb_language_from_string("en", -1));  // not the machine's
    hb_buffer_guess_segment_properties(buffer);
    // A caret must be able to stand between any two letters.
    constexpr hb_feature_t kNoLigatures{HB_TAG('l', 'i', 'g', 'a'), 0, HB_FEATURE_GLOBAL_START,
                                        HB_FEATURE_GLOBAL_END};
    hb_shape(_font, buffer, &kNoLigatures, 1);

    unsigned count;
    const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
    const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, nullptr);
    float unit = 1.0f / _face->units_per_EM;
    glyphs.clear();
    for (unsigned i = 0; i < count; ++i)
        glyphs.push_back({infos[i].codepoint,
                          infos[i].cluster,
                          places[i].x_advance * unit,
                          {places[i].x_offset * unit, places[i].y_offset * unit}});
}

FontFace::Bitmap FontFace::Draw(uint32_t index, int pixelSize, bool isBold, float outline) const {
    // Without hints, since it will be scaled.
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

}  // namespace Engine
