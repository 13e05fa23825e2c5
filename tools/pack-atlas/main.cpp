// A step of the build; see kUsage.

#include <algorithm>
#include <array>
#include <cmath>
#include <fstream>
#include <iostream>
#include <nlohmann/json.hpp>
#include <optional>
#include <set>
#include <sstream>

#include "engine/render/StoredPixels.h"

#define STB_RECT_PACK_IMPLEMENTATION
#define STBRP_STATIC
#pragma GCC diagnostic ignored "-Wunused-function"
#include <stb/stb_rect_pack.h>

namespace {

constexpr const char* kUsage = R"(usage: pack-atlas CONTENT ZOOM DRAWINGS PICTURES [SPRITE...]

Packs drawings into an atlas.

The folder DRAWINGS holds each SPRITE.svg, and the folder PICTURES the SPRITE.png that was made from it, with
ZOOM pixels for each unit of the drawing. If DRAWINGS is named ATLAS, the folder CONTENT gets the assets
tex.ATLAS, atlas.ATLAS and atlas.ATLAS.SPRITE. The origin of a drawing becomes the pivot of its sprite. With
data-border="left bottom right top" on its <svg>, canvases slice the sprite in nine. If no SPRITE is named,
all drawings of the folder are packed.
)";

using Engine::Image;
namespace fs = std::filesystem;

// The width of the margin around each sprite, which repeats the sprite's edge. So neighbours in the atlas
// don't bleed into each other, and tiles that touch on the screen show no seam.
constexpr int kMargin = 2;
constexpr int kMaxSide = 4096;

using Numbers = std::array<double, 4>;

struct Sprite {
    std::string name;
    Image image;
    double pivotX, pivotY;  // as fractions of the image's size, from the bottom left
    Numbers border;         // in pixels
};

// Returns the four numbers of an attribute of the drawing's <svg>; nullopt if it does not have them.
std::optional<Numbers> ReadAttribute(const fs::path& drawing, const std::string& name) {
    std::stringstream text;
    text << std::ifstream(drawing).rdbuf();
    const std::string svg = text.str(), key = name + "=\"";
    size_t element = svg.find("<svg"), start = svg.find(key, element);
    if (start == std::string::npos || start > svg.find('>', element)) return std::nullopt;
    std::istringstream stream(svg.substr(start + key.size(), 100));
    Numbers numbers;
    if (!(stream >> numbers[0] >> numbers[1] >> numbers[2] >> numbers[3]))
        throw std::runtime_error(drawing.string() + ": " + name + " needs four numbers");
    return numbers;
}

Sprite ReadSprite(const fs::path& drawings, const fs::path& pictures, const std::string& name) {
    fs::path drawing = drawings / (name + ".svg");
    auto box = ReadAttribute(drawing, "viewBox");
    if (!box) throw std::runtime_error(drawing.string() + ": <svg> needs viewBox=\"left top width height\"");
    auto [left, top, width, height] = *box;
    Sprite sprite{name, Image::LoadPng(pictures / (name + ".png")), -left / width, 1 + top / height,
                  ReadAttribute(drawing, "data-border").value_or(Numbers{})};
    for (double& side : sprite.border)
        side *= sprite.image.width / width;
    return sprite;
}

// Packs the sprites into images of many widths, and keeps their positions in the smallest of these images.
// Returns that image, still empty.
Image Pack(std::vector<stbrp_rect>& places) {
    Image smallest;
    for (int width = 64; width <= kMaxSide; width += 64) {
        std::vector<stbrp_rect> tried = places;
        std::vector<stbrp_node> nodes(width);
        stbrp_context context;
        stbrp_init_target(&context, width, kMaxSide, nodes.data(), width);
        if (!stbrp_pack_rects(&context, tried.data(), tried.size())) continue;

        int height = 0;
        for (const stbrp_rect& place : tried)
            height = std::max(height, place.y + place.h);
        if (smallest.width > 0 && width * height >= smallest.width * smallest.height) continue;
        smallest = {width, height, {}};
        places = std::move(tried);
    }
    if (smallest.width == 0)
        throw std::runtime_error("The sprites need more than " + std::to_string(kMaxSide) + " x " +
                                 std::to_string(kMaxSide) + " pixels: make two atlases of them");
    smallest.height += smallest.height % 2;  // so that a copy of half the size can be made
    smallest.pixels.resize(size_t{4} * smallest.width * smallest.height);
    return smallest;
}

void Draw(const Image& sprite, const stbrp_rect& place, Image& atlas) {
    for (int y = 0; y < place.h; ++y) {
        for (int x = 0; x < place.w; ++x) {
            int fromX = std::clamp(x - kMargin, 0, sprite.width - 1);
            int fromY = std::clamp(y - kMargin, 0, sprite.height - 1);
            std::copy_n(&sprite.pixels[4 * (size_t(fromY) * sprite.width + fromX)], 4,
                        &atlas.pixels[4 * (size_t(place.y + y) * atlas.width + place.x + x)]);
        }
    }
}

void Write(const fs::path& file, const std::string& bytes) {
    fs::create_directories(file.parent_path());
    if (!(std::ofstream(file, std::ios::binary) << bytes << std::flush))
        throw std::runtime_error(file.string() + " can't be written");
}

void WriteJson(const fs::path& file, const nlohmann::ordered_json& json) { Write(file, json.dump(2) + '\n'); }

void PackAtlas(const fs::path& content, double zoom, const std::string& atlas,
               const std::vector<Sprite>& sprites) {
    std::vector<stbrp_rect> places(sprites.size());
    for (size_t i = 0; i < sprites.size(); ++i) {
        places[i].w = sprites[i].image.width + 2 * kMargin;
        places[i].h = sprites[i].image.height + 2 * kMargin;
    }
    Image texture = Pack(places);

    fs::remove_all(content / "atlas" / atlas);  // it may have sprites whose drawings no longer exist
    nlohmann::ordered_json list{{"type", "SpriteAtlas"}};
    for (size_t i = 0; i < sprites.size(); ++i) {
        const auto& [name, image, pivotX, pivotY, border] = sprites[i];
        Draw(image, places[i], texture);
        WriteJson(content / "atlas" / atlas / (name + ".json"),
                  {{"type", "Sprite"},
                   {"texture", "tex." + atlas},
                   {"rect", {places[i].x + kMargin, places[i].y + kMargin, image.width, image.height}},
                   {"pivot", {pivotX, pivotY}},
                   {"pixelsPerUnit", 100 * zoom},
                   {"border", border}});
        list["sprites"].push_back("atlas." + atlas + "." + name);
    }
    fs::remove(content / "tex" / (atlas + ".png"));  // earlier versions of this tool wrote it
    Write(content / "tex" / (atlas + ".pixels"), Engine::StoredPixels::Pack(std::move(texture)));
    WriteJson(content / "atlas" / (atlas + ".json"), list);
}

}  // namespace

int main(int argc, char** argv) {
    if (argc < 5) {
        std::cerr << kUsage;
        return 2;
    }
    fs::path drawings = argv[3], pictures = argv[4];
    try {
        std::set<std::string> names(argv + 5, argv + argc);
        if (argc == 5)
            for (const fs::path& file : fs::directory_iterator(drawings))
                if (file.extension() == ".svg") names.insert(file.stem());
        std::vector<Sprite> sprites;
        for (const std::string& name : names)
            sprites.push_back(ReadSprite(drawings, pictures, name));
        PackAtlas(argv[1], std::stod(argv[2]), drawings.filename(), sprites);
    } catch (const std::exception& error) {
        std::cerr << drawings.string() << ": " << error.what() << '\n';
        return 1;
    }
}
