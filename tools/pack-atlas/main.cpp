// Packs drawings into an atlas:
//
//     pack-atlas CONTENT ZOOM DRAWINGS PICTURES SPRITE...
//
// The folder DRAWINGS holds each SPRITE.svg, and PICTURES the SPRITE.png that was made of it, with ZOOM
// pixels for each unit of the drawing. If DRAWINGS is named ATLAS, the folder CONTENT gets the assets
// tex.ATLAS, atlas.ATLAS and atlas.ATLAS.SPRITE. The origin of a drawing becomes the pivot of its sprite.

#include <algorithm>
#include <cmath>
#include <fstream>
#include <iostream>
#include <nlohmann/json.hpp>
#include <sstream>

#include "engine/render/Image.h"

#define STB_RECT_PACK_IMPLEMENTATION
#define STBRP_STATIC
#pragma GCC diagnostic ignored "-Wunused-function"
#include <stb/stb_rect_pack.h>

namespace {

using Engine::Image;
namespace fs = std::filesystem;

// Around each sprite its edge is repeated: so neighbours in the atlas don't bleed into each other, and tiles
// that touch on the screen show no seam.
constexpr int kMargin = 2;
constexpr int kMaxSide = 4096;

struct Sprite {
    std::string name;
    Image image;
    double pivotX, pivotY;  // as parts of its width and height, from the bottom left
};

// Where the origin lies in what the drawing shows.
std::pair<double, double> ReadPivot(const fs::path& drawing) {
    std::stringstream text;
    text << std::ifstream(drawing).rdbuf();
    const std::string svg = text.str(), key = " viewBox=\"";
    size_t start = svg.find(key, svg.find("<svg"));
    std::istringstream numbers(start == std::string::npos ? "" : svg.substr(start + key.size(), 100));
    double left, top, width, height;
    if (!(numbers >> left >> top >> width >> height))
        throw std::runtime_error(drawing.string() + ": <svg> needs viewBox=\"left top width height\"");
    return {-left / width, 1 + top / height};
}

// Blending and filtering are right only for colours that are multiplied with their opacity.
void MultiplyOpacity(Image& image) {
    for (size_t i = 0; i < image.pixels.size(); i += 4)
        for (size_t c = 0; c < 3; ++c)
            image.pixels[i + c] = (image.pixels[i + c] * image.pixels[i + 3] + 127) / 255;
}

Sprite ReadSprite(const fs::path& drawings, const fs::path& pictures, const std::string& name) {
    auto [pivotX, pivotY] = ReadPivot(drawings / (name + ".svg"));
    Sprite sprite{name, Image::LoadPng(pictures / (name + ".png")), pivotX, pivotY};
    MultiplyOpacity(sprite.image);
    return sprite;
}

// Finds places for all in the smallest picture that has room for them, and returns that picture, still empty.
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

void WriteJson(const fs::path& file, const nlohmann::ordered_json& json) {
    fs::create_directories(file.parent_path());
    std::ofstream(file) << json.dump(2) << '\n';
}

void PackAtlas(const fs::path& content, double zoom, const std::string& atlas,
               const std::vector<Sprite>& sprites) {
    std::vector<stbrp_rect> places(sprites.size());
    for (size_t i = 0; i < sprites.size(); ++i) {
        places[i].w = sprites[i].image.width + 2 * kMargin;
        places[i].h = sprites[i].image.height + 2 * kMargin;
    }
    Image texture = Pack(places);

    fs::remove_all(content / "atlas" / atlas);  // sprites whose drawings are gone
    nlohmann::ordered_json list{{"type", "SpriteAtlas"}};
    for (size_t i = 0; i < sprites.size(); ++i) {
        const auto& [name, image, pivotX, pivotY] = sprites[i];
        Draw(image, places[i], texture);
        WriteJson(content / "atlas" / atlas / (name + ".json"),
                  {{"type", "Sprite"},
                   {"texture", "tex." + atlas},
                   {"rect", {places[i].x + kMargin, places[i].y + kMargin, image.width, image.height}},
                   {"pivot", {pivotX, pivotY}},
                   {"pixelsPerUnit", 100 * zoom}});
        list["sprites"].push_back("atlas." + atlas + "." + name);
    }
    fs::create_directories(content / "tex");
    texture.SavePng(content / "tex" / (atlas + ".png"));
    WriteJson(content / "atlas" / (atlas + ".json"), list);
}

}  // namespace

int main(int argc, char** argv) {
    if (argc < 6) {
        std::cerr << "usage: pack-atlas CONTENT ZOOM DRAWINGS PICTURES SPRITE...\n";
        return 2;
    }
    fs::path drawings = argv[3], pictures = argv[4];
    try {
        std::vector<Sprite> sprites;
        for (int i = 5; i < argc; ++i)
            sprites.push_back(ReadSprite(drawings, pictures, argv[i]));
        PackAtlas(argv[1], std::stod(argv[2]), drawings.filename(), sprites);
    } catch (const std::exception& error) {
        std::cerr << drawings.string() << ": " << error.what() << '\n';
        return 1;
    }
}
