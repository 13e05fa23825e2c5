// A step of the build; see kUsage.

#include <algorithm>
#include <fstream>
#include <iostream>
#include <nlohmann/json.hpp>
#include <sstream>

#include "engine/render/Image.h"

namespace {

constexpr const char* kUsage = R"(usage: cut-figure sheet FIGURE.svg SHEET.svg
       cut-figure parts FIGURE.svg SHEET.png TEMPLATE.json

Cuts the drawing of a figure into the parts that animations move. This takes two steps, and the rasteriser
runs between them. The first step draws the whole figure and each part side by side. The second step writes
the template and, in folders beside the sheet, its sprites: portraits/TEMPLATE.png (the whole figure) and
battle_figures/TEMPLATE-PART.png (each part).

The parts are the top-level groups, from the farthest to the nearest. Each group names the point about which
the part turns, and may hang on an earlier part:

    <g id="head" data-joint="0 -74" data-on="body">

The origin of the drawing is where the figure stands, and 100 of its units are one unit of the world.
)";

namespace fs = std::filesystem;
using Engine::Image;
using Json = nlohmann::ordered_json;

struct Part {
    std::string id, on, svg;
    double jointX = 0, jointY = 0;
};

struct Figure {
    std::string openingTag;
    double left = 0, top = 0, width = 0, height = 0;
    std::vector<Part> parts;
};

// Returns an attribute of the element's opening tag; empty if there is none of that name.
std::string Attribute(const std::string& element, const std::string& name) {
    size_t start = element.find(" " + name + "=\"");
    if (start > element.find('>')) return "";
    start += name.size() + 3;
    return element.substr(start, element.find('"', start) - start);
}

Part ReadPart(const std::string& svg, const std::vector<Part>& earlier) {
    Part part{Attribute(svg, "id"), Attribute(svg, "data-on"), svg};
    if (part.id.empty() || !(std::istringstream(Attribute(svg, "data-joint")) >> part.jointX >> part.jointY))
        throw std::runtime_error("each top-level group needs an id and data-joint=\"x y\"");
    if (!part.on.empty() && !std::ranges::count(earlier, part.on, &Part::id))
        throw std::runtime_error(part.id + " hangs on " + part.on + ", which does not come before it");
    return part;
}

Figure ReadFigure(const fs::path& file) {
    std::stringstream text;
    text << std::ifstream(file).rdbuf();
    const std::string svg = text.str();
    size_t start = svg.find("<svg");
    if (start == std::string::npos) throw std::runtime_error("it is no drawing");

    Figure figure{svg.substr(start, svg.find('>', start) + 1 - start)};
    std::istringstream box(Attribute(figure.openingTag, "viewBox"));
    if (!(box >> figure.left >> figure.top >> figure.width >> figure.height))
        throw std::runtime_error("<svg> needs viewBox=\"left top width height\"");

    int depth = 0;
    for (size_t at = svg.find('<'); at != std::string::npos; at = svg.find('<', at + 1)) {
        std::string_view tag = std::string_view(svg).substr(at);
        if ((tag.starts_with("<g ") || tag.starts_with("<g>")) && depth++ == 0) start = at;
        if (tag.starts_with("</g>") && --depth == 0)
            figure.parts.push_back(ReadPart(svg.substr(start, at + 4 - start), figure.parts));
    }
    if (depth != 0) throw std::runtime_error("each <g> needs a </g>, even if it is empty");
    if (figure.parts.empty()) throw std::runtime_error("it has no parts");
    return figure;
}

// The sheet has one cell for the whole figure and one for each part. The width and the height of a cell are
// multiples of ten units, so that each cell begins at a whole pixel. The margin has room for parts that reach
// out of the drawing's box.
constexpr int kCellMargin = 20;
int CellSide(double side) { return (static_cast<int>(side) / 10 + 1) * 10 + 2 * kCellMargin; }

void Write(const fs::path& file, const std::string& text) {
    if (!(std::ofstream(file) << text << std::flush))
        throw std::runtime_error(file.string() + " can't be written");
}

void WriteSheet(const Figure& figure, const fs::path& file) {
    std::vector<std::string> cells{""};
    for (const Part& part : figure.parts) {
        cells.front() += part.svg;
        cells.push_back(part.svg);
    }
    // Puts each cell into a <g> with the attributes of the drawing's <svg> tag, because the parts inherit its
    // styles.
    std::string styles = "<g" + figure.openingTag.substr(4);

    std::ostringstream sheet;
    sheet << R"(<svg xmlns="http://www.w3.org/2000/svg" width=")" << CellSide(figure.width) * cells.size()
          << R"(" height=")" << CellSide(figure.height) << "\">\n";
    for (size_t i = 0; i < cells.size(); ++i)
        sheet << "<g transform=\"translate(" << i * CellSide(figure.width) + kCellMargin - figure.left << ' '
              << kCellMargin - figure.top << ")\">" << styles << cells[i] << "</g></g>\n";
    sheet << "</svg>\n";
    Write(file, sheet.str());
}

// Writes what is visible in one cell, with a transparent pixel around it. Beside the image, writes an SVG
// that has only a viewBox, from which pack-atlas gets the pivot.
void WriteSprite(const Figure& figure, const Image& sheet, size_t cell, const Part& part,
                 const fs::path& file) {
    int cellWidth = sheet.width / (figure.parts.size() + 1), cellLeft = cell * cellWidth;
    auto pixel = [&](int x, int y) { return &sheet.pixels[4 * (size_t(y) * sheet.width + cellLeft + x)]; };
    int left = cellWidth, right = 0, bottom = sheet.height, top = 0;
    for (int y = 1; y < sheet.height - 1; ++y) {
        for (int x = 1; x < cellWidth - 1; ++x) {
            if (pixel(x, y)[3] == 0) continue;
            left = std::min(left, x - 1), right = std::max(right, x + 2);
            bottom = std::min(bottom, y - 1), top = std::max(top, y + 2);
        }
    }
    if (left >= right) throw std::runtime_error("the part " + part.id + " shows nothing");

    Image sprite{right - left, top - bottom, {}};
    for (int y = bottom; y < top; ++y)
        sprite.pixels.insert(sprite.pixels.end(), pixel(left, y), pixel(left, y) + 4 * sprite.width);
    sprite.SavePng(file.string() + ".png");

    double zoom = static_cast<double>(sheet.height) / CellSide(figure.height);
    std::ostringstream box;
    box << "<svg viewBox=\"" << left / zoom - kCellMargin + figure.left - part.jointX << ' '
        << (sheet.height - top) / zoom - kCellMargin + figure.top - part.jointY << ' ' << sprite.width / zoom
        << ' ' << sprite.height / zoom << "\"/>\n";
    Write(file.string() + ".svg", box.str());
}

Json NodesOn(const Figure& figure, const Part& parent, const std::string& name) {
    Json nodes = Json::array();
    for (const Part& part : figure.parts) {
        if (part.on != parent.id) continue;
        Json renderer{{"type", "SpriteRenderer"}, {"sprite", "atlas.battle_figures." + name + "-" + part.id}};
        nodes.push_back(
            {{"id", part.id},
             {"position", {(part.jointX - parent.jointX) / 100, (parent.jointY - part.jointY) / 100, 0}},
             {"components", Json::array({renderer})},
             {"children", NodesOn(figure, part, name)}});
    }
    return nodes;
}

void WriteParts(const Figure& figure, const fs::path& sheetFile, const fs::path& templateFile) {
    Image sheet = Image::LoadPng(sheetFile);
    fs::path folder = sheetFile.parent_path();
    const std::string name = templateFile.stem();
    WriteSprite(figure, sheet, 0, {}, folder / "portraits" / name);
    for (size_t i = 0; i < figure.parts.size(); ++i)
        WriteSprite(figure, sheet, i + 1, figure.parts[i],
                    folder / "battle_figures" / (name + "-" + figure.parts[i].id));
    Write(templateFile, Json{{"children", NodesOn(figure, {}, name)}}.dump(2) + '\n');
}

}  // namespace

int main(int argc, char** argv) {
    std::string step = argc > 1 ? argv[1] : "";
    if (!(step == "sheet" && argc == 4) && !(step == "parts" && argc == 5)) {
        std::cerr << kUsage;
        return 2;
    }
    try {
        Figure figure = ReadFigure(argv[2]);
        step == "sheet" ? WriteSheet(figure, argv[3]) : WriteParts(figure, argv[3], argv[4]);
    } catch (const std::exception& error) {
        std::cerr << argv[2] << ": " << error.what() << '\n';
        return 1;
    }
}
