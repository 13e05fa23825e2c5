#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/fields/EventList.h"
#include "engine/text/TextLayout.h"
#include "engine/ui/Graphic.h"

namespace Engine {

// Shows a text in UTF-8 in its rectangle. With markup on, it knows these tags, and shows any other tag as
// text:
//
//     <b> <i> <u> <s>   <color=#ff8800> <color="red">   <size=48> <size=150%> <size=+4>
//     <link="id">       <sprite name="coin"> <sprite=0>
//
// Switch markup off for all texts that other players wrote. Unlike other graphics, a label is no touch target
// by default.
class Label : public Graphic {
  public:
    EventList<> TextChanged;

    Label();
    ~Label() override;

    template <class T>
    static void Fields(FieldList<T>& f) {
        Graphic::Fields(f);
        f("text", &T::_text)("material", &T::_material)("SetText", &T::SetText);
        auto format = f.Within(&T::_format);
        format("font", &TextFormat::font)("sprites", &TextFormat::sprites)("size", &TextFormat::size);
        format("autoSize", &TextFormat::autoSize);
        format("minSize", &TextFormat::minSize)("maxSize", &TextFormat::maxSize);
        format("style", &TextFormat::style)("markup", &TextFormat::markup);
        format("align", &TextFormat::align)("verticalAlign", &TextFormat::verticalAlign);
        format("wraps", &TextFormat::wraps)("overflow", &TextFormat::overflow);
        format("lineSpacing", &TextFormat::lineSpacing)("margins", &TextFormat::margins);
    }

    const std::string& Text() const { return _text; }
    void SetText(const std::string& text);

    const TextFormat& Format() const { return _format; }
    void SetFormat(const TextFormat& format);
    // Sets one part of the format: label.Set(&TextFormat::markup, false).
    template <class V>
    void Set(V TextFormat::* part, std::type_identity_t<V> value) {
        TextFormat format = _format;
        format.*part = std::move(value);
        SetFormat(format);
    }

    const std::shared_ptr<const FontMaterial>& Material() const { return _material; }
    void SetMaterial(const std::shared_ptr<const FontMaterial>& material);

    // Returns the positions of the glyphs, in the units of the label's object. The layout is always up to
    // date.
    const TextLayout& Layout() const;
    // Returns the font size in use. With autoSize, that is the size that it chose.
    float FontSize() const { return Layout().size; }

    // The preferred sizes include the margins, and are for the largest font size that autoSize allows.
    // PreferredWidth is for a text that doesn't wrap.
    float PreferredWidth() const override;
    float PreferredHeight() const override;
    float PreferredHeightAt(float width) const;

    // Links count from 0 in the order of the text; -1 means no link.
    int LinkAt(Vector2 screen) const;
    const std::string& LinkId(int link) const { return Layout().links.at(link); }
    // Shows one link in this colour, and all other links in their own colours; -1 highlights no link.
    void HighlightLink(int link, Engine::Color color = kWhite);

  protected:
    void BuildMesh(GraphicMesh& mesh, float pixelsPerUnit) override;
    bool IsMeshStale(float pixelsPerUnit) const override;

  private:
    struct Cache;
    Cache& Shaped() const;
    void Reshape();

    std::string _text;
    TextFormat _format;
    std::shared_ptr<const FontMaterial> _material;
    int _highlightedLink = -1;
    Engine::Color _highlightColor;

    mutable std::unique_ptr<Cache> _cache;
    int _meshGlyphsVersion = 0, _meshFallbacksVersion = Font::FallbacksVersion(), _meshPixelSize = 0;
};

}  // namespace Engine
