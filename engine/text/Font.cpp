#include "engine/text/Font.h"

#include <hb.h>
#include <unicode/uniset.h>

#include <algorithm>
#include <utility>

#include "engine/core/Log.h"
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

// Maps the file into memory, so that only the parts that are used are read from the disk.
std::unique_ptr<FontFace> OpenFile(const std::string& path) {
    hb_blob_t* bytes = hb_blob_create_from_file_or_fail(path.c_str());
    if (!bytes) throw ContentError(path + " cannot be read");
    return std::make_unique<FontFace>(bytes, path);
}

}  // namespace

Font::Font() = default;
Font::~Font() = default;

std::shared_ptr<Font> Font::FromBytes(std::string bytes, std::string name) {
    std::shared_ptr<Font> font(new Font);
    font->_face = std::make_unique<FontFace>(
        hb_blob_create(bytes.data(), bytes.size(), HB_MEMORY_MODE_DUPLICATE, nullptr, nullptr), name);
    font->name = std::move(name);
    return font;
}

std::shared_ptr<Font> Font::FromFile(const std::string& path, std::string name) {
    std::shared_ptr<Font> font(new Font);
    font->_face = OpenFile(path);
    font->name = name.empty() ? path : std::move(name);
    return font;
}

std::shared_ptr<Font> Font::WhenNeeded(const std::string& characters, std::function<std::string()> findFile,
                                       std::string name) {
    std::shared_ptr<Font> font(new Font);
    if (!characters.empty()) {
        UErrorCode error = U_ZERO_ERROR;
        auto set = std::make_shared<icu::UnicodeSet>(icu::UnicodeString::fromUTF8(characters), error);
        if (U_FAILURE(error)) throw ContentError(name + ": " + characters + " is no set of letters");
        set->freeze();
        font->_mayHave = [set](char32_t character) { return set->contains(UChar32(character)); };
    }
    font->_findFile = std::move(findFile);
    font->name = std::move(name);
    return font;
}

const FontFace& Font::Face() const {
    if (auto findFile = std::exchange(_findFile, nullptr)) _face = OpenFile(findFile());
    if (!_face) throw ContentError(name + " is no font");
    return *_face;
}

bool Font::Has(char32_t character) const {
    if (_mayHave && !_mayHave(character)) return false;
    if (!_face && !_findFile) return false;
    try {
        return Face().Has(character);
    } catch (const std::exception& error) {
        Log::Error("The font " + name + " can't be read: " + error.what());
        return false;
    }
}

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
