#include "engine/text/GlyphAtlas.h"

#include <algorithm>
#include <deque>
#include <map>
#include <tuple>
#include <utility>

#include "engine/core/Time.h"
#include "engine/render/Texture.h"
#include "engine/text/FontFace.h"

namespace Engine::GlyphAtlas {
namespace {

// Between these sizes, a glyph is scaled down by a quarter at most, and so stays sharp.
constexpr int kPixelSizes[] = {10, 12, 14, 17, 20, 24, 29, 35, 42, 52, 64, 80, 100, 128};
constexpr int kPageSide = 1024;
constexpr size_t kUsualPages = 4, kMostPages = 6;
constexpr float kWidestOutline = 0.5f;
constexpr float kOutlineSteps = 4;  // the widths of outlines are rounded to a quarter of a pixel

// A row of glyphs of about the same height, on one page of the atlas.
struct Shelf {
    size_t page;
    int x, y, height;
};

struct Atlas {
    std::deque<Texture> pages;
    size_t usedPages = 0;
    int usedHeight = kPageSide;  // the height that is taken on the last page in use
    std::vector<Shelf> shelves;
    std::map<std::tuple<int, uint32_t, int, bool, int>, Glyph> glyphs;
    int version = 1;
    int64_t frame = 0;
};
Atlas& atlas = *new Atlas;  // never deleted: its textures end with OpenGL's context

Shelf* ShelfFor(int width, int height) {
    height = (height + 7) / 8 * 8;
    for (Shelf& shelf : atlas.shelves)
        if (shelf.height == height && shelf.x + width <= kPageSide) return &shelf;

    if (atlas.usedHeight + height > kPageSide) {
        if (atlas.usedPages == kMostPages) return nullptr;
        if (++atlas.usedPages > atlas.pages.size())
            atlas.pages.emplace_back(
                Image{kPageSide, kPageSide, std::vector<uint8_t>(4 * kPageSide * kPageSide)});
        atlas.usedHeight = 0;
    }
    atlas.shelves.push_back({atlas.usedPages - 1, 0, atlas.usedHeight, height});
    atlas.usedHeight += height;
    return &atlas.shelves.back();
}

// Surrounds the glyph with a border of one empty pixel, so that its edge fades smoothly and its neighbours
// in the atlas don't show.
Image PictureOf(const FontFace::Bitmap& bitmap) {
    Image image{bitmap.width + 2, bitmap.height + 2};
    image.pixels.resize(4 * image.width * image.height);
    const size_t rowSize = 4 * bitmap.width;
    for (int row = 0; row < bitmap.height; ++row)
        std::copy_n(&bitmap.pixels[row * rowSize], rowSize,
                    &image.pixels[4 * ((bitmap.height - row) * image.width + 1)]);
    return image;
}

Glyph Store(const FontFace::Bitmap& bitmap, int pixelSize) {
    if (bitmap.pixels.empty()) return {};
    Image image = PictureOf(bitmap);
    Shelf* shelf = ShelfFor(image.width, image.height);
    if (!shelf) return {};

    // The rectangle reaches to the middle of the empty pixels around the glyph, so that its edge can fade.
    Vector2 size{bitmap.width + 1.0f, bitmap.height + 1.0f};
    Vector2 inPage{shelf->x + 0.5f, shelf->y + 0.5f};
    Vector2 fromBase{bitmap.left - 0.5f, bitmap.top - bitmap.height - 0.5f};
    Texture& page = atlas.pages[shelf->page];
    int x = std::exchange(shelf->x, shelf->x + image.width);
    page.Update(x, shelf->y, std::move(image));
    return {&page, Rect::FromCorners(inPage / kPageSide, (inPage + size) / kPageSide),
            Rect::FromCorners(fromBase / pixelSize, (fromBase + size) / pixelSize)};
}

}  // namespace

int PixelSizeFor(float shownSize) {
    // Accepts a size that is slightly too small. Otherwise, rounding errors in the scale of a moving object
    // could change the size back and forth.
    auto size = std::ranges::find_if(kPixelSizes, [&](int pixels) { return pixels >= shownSize * 0.987f; });
    return size == std::end(kPixelSizes) ? *(size - 1) : *size;
}

const Glyph& Find(const FontFace& face, uint32_t index, Look look) {
    int outline =
        std::lround(std::clamp(look.outline, 0.0f, kWidestOutline) * look.pixelSize * kOutlineSteps);
    auto [found, isNew] = atlas.glyphs.try_emplace({face.Id(), index, look.pixelSize, look.isBold, outline});
    if (isNew)
        found->second =
            Store(face.Draw(index, look.pixelSize, look.isBold, outline / kOutlineSteps), look.pixelSize);
    return found->second;
}

int Version() {
    if (std::exchange(atlas.frame, Time::Frame()) != Time::Frame() && atlas.usedPages > kUsualPages) Clear();
    return atlas.version;
}

void Clear() {
    atlas.usedPages = 0;
    atlas.usedHeight = kPageSide;
    atlas.shelves.clear();
    atlas.glyphs.clear();
    ++atlas.version;
}

int TextureCount() { return atlas.pages.size(); }

}  // namespace Engine::GlyphAtlas
