/*
 * Turns a laid-out text into quads and rectangles in a GraphicMesh. BuildTextMesh adds up to three
 * coats from back to front: the shadow, the outline, then the glyphs themselves. Each coat runs
 * through the whole layout, adding the pictures of glyphs and sprites first and their underlines
 * and strikethroughs after them.
 */
#include "engine/text/TextMesh.h"

#include "engine/text/FontFace.h"
#include "engine/text/GlyphAtlas.h"

namespace Engine {
namespace {

constexpr float kSlant = 0.2f;  // how far an italic glyph leans to the right for each unit of its height
// All of these are fractions of the font size. kUnderline, kStrike and kSpriteBottom are heights above the
// baseline.
constexpr float kUnderline = -0.14f, kStrike = 0.24f, kLineThickness = 0.07f;
constexpr float kSpriteBottom = -0.15f;

// One of the layers of a text: its shadow, its outline, or its glyphs.
struct Coat {
    // How far shapes grow on each side. Like `offset`, it is a fraction of the font size.
    float outline = 0;
    Vector2 offset;
    std::optional<Color> color;  // if it is not set, the glyphs have their own colours
};

Color ColorOf(const PlacedGlyph& glyph, const Coat& coat, const TextPaint& paint) {
    // Both links are -1 by default, so without the first test a glyph outside any link would count
    // as highlighted.
    bool isHighlighted = glyph.link >= 0 && glyph.link == paint.highlightedLink;
    // The paint's opacity is left out here because the next line multiplies it in. At 0.5, it
    // would otherwise count twice and give 0.25.
    Color own = isHighlighted ? paint.highlightColor : glyph.color.value_or(paint.color.WithAlpha(1));
    return coat.color.value_or(own.WithAlpha(1)) * kWhite.WithAlpha(own.a * paint.color.a);
}

void AddPicture(GraphicMesh& mesh, const PlacedGlyph& glyph, const Coat& coat, Color color,
                const GlyphAtlas::Glyph& picture) {
    float slant = glyph.font && glyph.style.Has(FontStyle::Italic) ? kSlant : 0;
    auto corner = [&](Vector2 part) {
        Vector2 point = picture.rect.At(part);
        // The baseline stays in place: a point at height 0.7 moves right by 0.14, and one below
        // the baseline moves left. The coat's offset is added later, so it doesn't slant.
        point.x += slant * point.y;
        return Vertex{glyph.position + (point + coat.offset) * glyph.size, picture.uv.At(part), color};
    };
    mesh.SetStyle({.texture = picture.texture});
    mesh.AddQuad({corner({0, 0}), corner({1, 0}), corner({0, 1}), corner({1, 1})});
}

void AddGlyph(GraphicMesh& mesh, const PlacedGlyph& glyph, const Coat& coat, const TextPaint& paint) {
    const bool isColored = !glyph.font || glyph.font->Face().IsColored();
    // Sprites and coloured glyphs keep their own colours, so they appear only in the last coat,
    // which sets no colour.
    if (isColored && coat.color) return;
    if (glyph.font) {
        GlyphAtlas::Look look{GlyphAtlas::PixelSizeFor(glyph.size * paint.pixelsPerUnit),
                              glyph.style.Has(FontStyle::Bold), coat.outline};
        const auto& picture = GlyphAtlas::Find(glyph.font->Face(), glyph.index, look);
        Color color = isColored ? kWhite.WithAlpha(paint.color.a) : ColorOf(glyph, coat, paint);
        if (picture.texture) AddPicture(mesh, glyph, coat, color, picture);
    } else {
        // The sprite reaches from 0.15 below the baseline to 0.85 above it. Its width is divided
        // by the size because AddPicture multiplies by it again.
        AddPicture(mesh, glyph, coat, kWhite.WithAlpha(paint.color.a),
                   {glyph.sprite->texture.get(),
                    glyph.sprite->Uv(),
                    {0, kSpriteBottom, glyph.advance / glyph.size, 1}});
    }
}

void AddLines(GraphicMesh& mesh, const PlacedGlyph& glyph, const Coat& coat, const TextPaint& paint) {
    for (auto [bit, height] :
         {std::pair{FontStyle::Underline, kUnderline}, {FontStyle::Strikethrough, kStrike}}) {
        if (!glyph.style.Has(bit)) continue;
        // The outline widens the line on all sides. At size 20 with an outline of 0.05, an
        // underline 1.4 thick starts 3.8 below the baseline instead of 2.8, and becomes 3.4 thick.
        Vector2 min =
            glyph.position + (Vector2{-coat.outline, height - coat.outline} + coat.offset) * glyph.size;
        float around = 2 * coat.outline * glyph.size;
        // Keeps the line at least one pixel thick in small text.
        float thickness = std::max(kLineThickness * glyph.size, 1 / paint.pixelsPerUnit);
        mesh.SetStyle({});
        mesh.AddRect({min.x, min.y, glyph.advance + around, thickness + around}, {},
                     ColorOf(glyph, coat, paint));
    }
}

void AddCoat(GraphicMesh& mesh, const TextLayout& layout, const Coat& coat, const TextPaint& paint) {
    for (const PlacedGlyph& glyph : layout.glyphs)
        AddGlyph(mesh, glyph, coat, paint);
    for (const TextLine& line : layout.lines)
        for (const PlacedGlyph& glyph : layout.GlyphsOf(line))
            // Draws no lines under the blanks at the end of a text line.
            if (glyph.left + glyph.advance / 2 < line.rect.Max().x) AddLines(mesh, glyph, coat, paint);
}

}  // namespace

void BuildTextMesh(const TextLayout& layout, const TextPaint& paint, GraphicMesh& mesh) {
    if (const FontMaterial* material = paint.material) {
        // The shadow has the outline's width too, so that it matches the outlined shape.
        if (material->shadowColor.a > 0)
            AddCoat(mesh, layout, {material->outlineWidth, material->shadowOffset, material->shadowColor},
                    paint);
        if (material->outlineWidth > 0)
            AddCoat(mesh, layout, {material->outlineWidth, {}, material->outlineColor}, paint);
    }
    // Comes last, so that the widened shapes of the other coats don't cover the glyphs.
    AddCoat(mesh, layout, {}, paint);
}

}  // namespace Engine
