#pragma once

#include <functional>

#include "engine/math/Rect.h"
#include "engine/render/Texture.h"
#include "engine/text/Markup.h"

// Widgets for what Dear ImGui's own ones can't do. Texts are shown as they are: ImGui doesn't read them as
// formats or ids. Sizes are in pixels.
namespace Engine::GuiWidgets {

// Shows a button, and returns true when it is pressed. The icon and the caption stand at the left, or in the
// middle if `isCentered`. A width of 0 means the rest of the line.
bool Button(const char* id, std::string_view caption, Vector2 size, const Texture* icon = nullptr,
            bool isCentered = false);

void Icon(const Texture& icon, Rect place);  // takes no room in ImGui's layout

// Shows a text in the colours of its tags, wrapped at this width.
void Paragraph(const MarkedText& text, float width);

// Shows a text field. Returns true if the player has changed the text. An edit that `accepts` refuses is
// undone.
bool TextField(const char* id, std::string& text, float width, bool (*accepts)(std::string_view) = nullptr);

// Returns the visible part of the widget that was shown last, in pixels from the lower left of the screen. It
// is empty if the widget is scrolled out of view.
Rect ShownRect();

}  // namespace Engine::GuiWidgets
