#pragma once

#include "engine/text/ShapedText.h"
#include "engine/text/TextLayout.h"

// Breaks a text into lines and gives each glyph its position. Rectangles and sizes include the margins.
namespace Engine::Typesetting {

TextLayout Set(const ShapedText& text, const TextFormat& format, Rect rect);

// Returns the room that the text takes at the largest size that its format allows, if its lines may be
// `width` wide.
Vector2 Measure(const ShapedText& text, const TextFormat& format, float width);

}  // namespace Engine::Typesetting
