#include "engine/text/Label.h"

#include <limits>

#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/text/GlyphAtlas.h"
#include "engine/text/TextMesh.h"
#include "engine/text/Typesetting.h"
#include "engine/ui/Canvas.h"

namespace Engine {

AUTHORED(Label);

// Everything that is computed from the text and its format. Each part is computed when it is first needed.
struct Label::Cache {
    ShapedText text;
    int fallbacksVersion = Font::FallbacksVersion();

    std::optional<Rect> layoutRect;
    TextLayout layout;

    std::optional<float> preferredWidth;
    std::optional<Vector2> heightAtWidth;
};

Label::Label() { IsTouchTarget = false; }
Label::~Label() = default;

void Label::SetText(const std::string& text) {
    if (!Change(_text, text)) return;
    _highlightedLink = -1;
    Reshape();
    TextChanged.Raise();
}

void Label::SetFormat(const TextFormat& format) {
    if (Change(_format, format)) Reshape();
}

// A new material may have an outline of another width, and the spaces between words are widened by that
// width. So the text is shaped again.
void Label::SetMaterial(const std::shared_ptr<const FontMaterial>& material) {
    if (Change(_material, material)) Reshape();
}

void Label::Reshape() {
    _cache = nullptr;
    PreferredSizeChanged();
}

Label::Cache& Label::Shaped() const {
    if (!_cache || _cache->fallbacksVersion != Font::FallbacksVersion())
        _cache.reset(new Cache{ShapedText(_text, _format, _material ? _material->outlineWidth : 0)});
    return *_cache;
}

const TextLayout& Label::Layout() const {
    Cache& cache = Shaped();
    Rect rect = Object().LocalRect();
    if (std::exchange(cache.layoutRect, rect) != rect)
        cache.layout = Typesetting::Set(cache.text, _format, rect);
    return cache.layout;
}

float Label::PreferredWidth() const {
    Cache& cache = Shaped();
    if (!cache.preferredWidth)
        cache.preferredWidth =
            Typesetting::Measure(cache.text, _format, std::numeric_limits<float>::infinity()).x;
    return *cache.preferredWidth;
}

float Label::PreferredHeight() const { return PreferredHeightAt(Object().Size().x); }

float Label::PreferredHeightAt(float width) const {
    Cache& cache = Shaped();
    if (!cache.heightAtWidth || cache.heightAtWidth->x != width)
        cache.heightAtWidth = {width, Typesetting::Measure(cache.text, _format, width).y};
    return cache.heightAtWidth->y;
}

int Label::LinkAt(Vector2 screen) const {
    auto local = Canvas::ScreenToLocal(Object(), screen);
    return local ? Layout().LinkAt(*local) : -1;
}

void Label::HighlightLink(int link, Engine::Color color) {
    Change(_highlightedLink, link);
    Change(_highlightColor, color);
}

void Label::BuildMesh(GraphicMesh& mesh, float pixelsPerUnit) {
    _meshGlyphsVersion = GlyphAtlas::Version();
    // A new fallback font may change the text's width.
    if (_meshFallbacksVersion != Font::FallbacksVersion()) PreferredSizeChanged();
    _meshFallbacksVersion = Font::FallbacksVersion();
    _meshPixelSize = GlyphAtlas::PixelSizeFor(FontSize() * pixelsPerUnit);
    BuildTextMesh(Layout(), {Color(), _material.get(), _highlightedLink, _highlightColor, pixelsPerUnit},
                  mesh);
}

bool Label::IsMeshStale(float pixelsPerUnit) const {
    return _meshGlyphsVersion != GlyphAtlas::Version() || _meshFallbacksVersion != Font::FallbacksVersion() ||
           _meshPixelSize != GlyphAtlas::PixelSizeFor(FontSize() * pixelsPerUnit);
}

}  // namespace Engine
