#pragma once

#include "engine/text/TextLayout.h"
#include "engine/ui/GraphicMesh.h"

namespace Engine {

// How the text of a TextLayout is painted.
struct TextPaint {
    Color color;  // for glyphs without a colour of their own; its opacity applies to everything
    const FontMaterial* material = nullptr;
    int highlightedLink = -1;
    Color highlightColor;
    float pixelsPerUnit = 1;
};

void BuildTextMesh(const TextLayout& layout, const TextPaint& paint, GraphicMesh& mesh);

}  // namespace Engine
