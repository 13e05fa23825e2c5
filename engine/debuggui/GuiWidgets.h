#pragma once

#include <functional>

#include "engine/math/Rect.h"
#include "engine/render/Texture.h"
#include "engine/text/Markup.h"

// What Dear ImGui's own widgets won't do. No text here is a format, or a part of an id. Sizes are pixels.
namespace Engine::GuiWidgets {

// With the icon and the caption at its left; either alone stands in the middle if `isCentered`. A width of 0
// is the rest of the line.
bool Button(const char* id, std::string_view caption, Vector2 size, const Texture* icon = nullptr,
            bool isCentered = false);

void Icon(const Texture& icon, Rect place);  // takes no room

// Wrapped at the width, in the colours of its tags.
void Paragraph(const MarkedText& text, float width);

// True when the text was changed. An edit that `accepts` refuses is taken back.
bool TextField(const char* id, std::string& text, float width, bool (*accepts)(std::string_view) = nullptr);

// Of the last item: what can be seen of it, in pixels from the lower left; empty if it is scrolled away.
Rect ShownRect();

}  // namespace Engine::GuiWidgets
