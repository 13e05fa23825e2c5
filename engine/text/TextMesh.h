#pragma once

#include "engine/text/TextLayout.h"
#include "engine/ui/GraphicMesh.h"

namespace Engine {

// How a text that has been set is painted.
struct TextPaint {
    Color color;  // of letters without one of their own; its opacity is that of everything
    const FontMaterial* material = nullptr;
    int highlightedLink = -1;
    Color highlightColor;
    float pixelsPerUnit = 1;
};

void BuildTextMesh(const TextLayout& layout, const TextPaint& paint, GraphicMesh& mesh);

}  // namespace Engine
