#include "engine/text/Font.h"

#include <algorithm>
#include <fstream>
#include <sstream>

#include "engine/fields/NamedClass.h"
#include "engine/text/FontFace.h"
#include "engine/text/GlyphAtlas.h"

namespace Engine {

AUTHORED(FontMaterial);

namespace {

std::vector<std::shared_ptr<const Font>> fallbacks;
int fallbacksVersion = 1;

const bool isFontLoaderSet = [] {
    Assets::SetLoader(".ttf", [](std::string bytes, const std::string& address) {
        return Assets::Loaded{Font::FromBytes(std::move(bytes), address)};
    });
    return true;
}();

}  // namespace

Font::Font(std::unique_ptr<FontFace> face) : _face(std::move(face)) {}
Font::~Font() = default;

std::shared_ptr<Font> Font::FromBytes(std::string bytes, std::string name) {
    std::shared_ptr<Font> font(new Font(std::make_unique<FontFace>(std::move(bytes), name)));
    font->name = std::move(name);
    return font;
}

std::shared_ptr<Font> Font::FromFile(const std::string& path, std::string name) {
    std::ostringstream bytes;
    if (!(bytes << std::ifstream(path, std::ios::binary).rdbuf()))
        throw ContentError(path + " cannot be read");
    return FromBytes(std::move(bytes).str(), name.empty() ? path : name);
}

bool Font::Has(char32_t letter) const { return _face->Has(letter); }

std::span<const std::shared_ptr<const Font>> Font::Fallbacks() { return fallbacks; }
int Font::FallbacksVersion() { return fallbacksVersion; }

void Font::AddFallback(std::shared_ptr<const Font> font) {
    if (!font || std::ranges::count(fallbacks, font)) return;
    fallbacks.push_back(std::move(font));
    ++fallbacksVersion;
}

void Font::RemoveFallback(const Font& font) {
    if (std::erase_if(fallbacks, [&](const auto& listed) { return listed.get() == &font; }))
        ++fallbacksVersion;
}

void Font::ClearFallbacks() {
    fallbacks.clear();
    ++fallbacksVersion;
}

void Font::ClearGlyphs() { GlyphAtlas::Clear(); }

}  // namespace Engine
