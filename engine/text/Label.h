#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/fields/EventList.h"
#include "engine/text/TextLayout.h"
#include "engine/ui/Graphic.h"

namespace Engine {

// Shows a text in UTF-8 in its rectangle. With markup it knows these tags, and shows any other as it stands:
//
//     <b> <i> <u> <s>   <color=#ff8800> <color="red">   <size=48> <size=150%> <size=+4>
//     <link="id">       <sprite name="coin"> <sprite=0>
//
// Switch markup off for all that other players wrote. Unlike other graphics it is no touch target at first.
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
    // One part of it: label.Set(&TextFormat::markup, false).
    template <class V>
    void Set(V TextFormat::*part, std::type_identity_t<V> value) {
        TextFormat format = _format;
        format.*part = std::move(value);
        SetFormat(format);
    }

    const std::shared_ptr<const FontMaterial>& Material() const { return _material; }
    void SetMaterial(const std::shared_ptr<const FontMaterial>& material);

    // Where the letters stand now, in the units of its object. Always up to date.
    const TextLayout& Layout() const;
    float FontSize() const { return Layout().size; }  // also where it is automatic

    // With the margins, and at the largest automatic size. The width is that without wrapping.
    float PreferredWidth() const override;
    float PreferredHeight() const override;
    float PreferredHeightAt(float width) const;

    // Links count from 0 in the order of the text; -1 is none.
    int LinkAt(Vector2 screen) const;
    const std::string& LinkId(int link) const { return Layout().links.at(link); }
    // Shows one link in this colour, and the others in their own; -1 ends that.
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
    int _meshGlyphsVersion = 0, _meshFallbacksVersion = 0, _meshPixelSize = 0;
};

}  // namespace Engine
