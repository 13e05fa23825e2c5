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
#include <regex>
#include <sstream>

#include "engine/render/Image.h"

#define STB_RECT_PACK_IMPLEMENTATION
#define STBRP_STATIC
#pragma GCC diagnostic ignored "-Wunused-function"
#include <stb/stb_rect_pack.h>

namespace {

using Engine::Image;
namespace fs = std::filesystem;

// Around each sprite its edge is repeated: tiles that touch show no seam, and neighbours don't bleed into
// each other, also in the two smaller copies of the picture that serve for sprites drawn small (Texture).
constexpr int kMargin = 4;
constexpr int kMaxSide = 4096;

struct Sprite {
    std::string name;
    Image image;
    double pivotX, pivotY;  // as parts of its width and height, from the bottom left
};

std::pair<double, double> ReadPivot(const fs::path& drawing) {
    std::stringstream text;
    text << std::ifstream(drawing).rdbuf();
    static const std::regex kViewBox(R"re(<svg[^>]*\sviewBox="(\S+) (\S+) (\S+) (\S+)")re");
    std::smatch match;
    std::string svg = text.str();
    if (!std::regex_search(svg, match, kViewBox))
        throw std::runtime_error(drawing.string() + ": <svg> needs viewBox=\"left top width height\"");
    double left = std::stod(match[1]), top = std::stod(match[2]);
    double width = std::stod(match[3]), height = std::stod(match[4]);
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
    for (int width = 64, height = 64; width <= kMaxSide; (width == height ? width : height) *= 2) {
        std::vector<stbrp_node> nodes(width);
        stbrp_context context;
        stbrp_init_target(&context, width, height, nodes.data(), width);
        if (stbrp_pack_rects(&context, places.data(), places.size()))
            return {width, height, std::vector<uint8_t>(size_t{4} * width * height)};
    }
    throw std::runtime_error("The sprites need more than " + std::to_string(kMaxSide) + " x " +
                             std::to_string(kMaxSide) + " pixels: make two atlases of them");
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
