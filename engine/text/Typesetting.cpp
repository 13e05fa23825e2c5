#include "engine/text/Typesetting.h"

#include <unicode/ubidi.h>

#include <algorithm>
#include <span>

namespace Engine::Typesetting {
namespace {

// Allows for rounding errors, so that a text fits a rectangle that was made from its preferred size.
constexpr float kSlack = 0.05f;
constexpr int kSizeSearchSteps = 8, kWidthSearchSteps = 6;

using Glyph = ShapedText::Glyph;

struct Line {
    size_t begin = 0, end = 0;  // the range of its glyphs, without the line feed
    float width = 0;            // without the blanks at its end
    float size = 0;             // the font size of its largest glyph
    float top = 0;              // how far it is below the top of the first line
    bool hasEllipsis = false;
};

// A text at one size, broken into lines that should be at most `width` wide.
class Paragraph {
  public:
    Paragraph(const ShapedText& text, const TextFormat& format, float size, float width)
        : _text(text), _format(format), _size(size), _room(width) {
        for (size_t begin = 0;;) {
            size_t end = EndOfLine(begin);
            AddLine(begin, end);
            if (end == text.glyphs.size()) return;
            begin = text.glyphs[end].isLineFeed ? end + 1 : end;
        }
    }

    Vector2 Size() const { return {std::ranges::max(_lines, {}, &Line::width).width, Bottom(_lines.back())}; }

    size_t LineCount() const { return _lines.size(); }
    float LastWidth() const { return _lines.back().width; }

    bool Fits(float height) const {
        return !_splitsWord && Size().x <= _room + kSlack && Size().y <= height + kSlack;
    }

    // Removes the lines that don't fit into the height, but never the first one, and shortens those that are
    // too wide. An ellipsis shows where something is missing.
    void Cut(float height) {
        bool hasLostLines = false;
        for (; _lines.size() > 1 && Bottom(_lines.back()) > height + kSlack; hasLostLines = true)
            _lines.pop_back();
        for (Line& line : _lines)
            if (line.width > _room + kSlack || (hasLostLines && &line == &_lines.back()))
                EndWithEllipsis(line);
    }

    void Place(Rect rect, TextLayout& layout) const {
        float top = rect.Max().y - (rect.height - Size().y) * static_cast<int>(_format.verticalAlign) / 2;
        for (const Line& line : _lines) {
            float left = rect.x + (rect.width - line.width) * static_cast<int>(_format.align) / 2;
            Place(line, {left, top - Bottom(line), line.width, Bottom(line) - line.top}, layout);
        }
    }

  private:
    float SizeOf(const Glyph& glyph) const { return _text.spans[glyph.span].SizeFor(_size); }
    float AdvanceOf(const Glyph& glyph) const { return glyph.advance * SizeOf(glyph); }
    float Bottom(const Line& line) const { return line.top + line.size * (_text.ascent + _text.descent); }
    uint32_t OffsetOf(size_t glyph) const {
        return glyph < _text.glyphs.size() ? _text.glyphs[glyph].offset : _text.length;
    }
    std::span<const Glyph> GlyphsOf(const Line& line) const {
        return std::span(_text.glyphs).subspan(line.begin, line.end - line.begin);
    }

    size_t EndOfLine(size_t begin) {
        size_t lastBreak = begin, end = begin;
        for (float width = 0; end < _text.glyphs.size() && !_text.glyphs[end].isLineFeed; ++end) {
            const Glyph& glyph = _text.glyphs[end];
            if (glyph.mayBeginLine) lastBreak = end;
            width += AdvanceOf(glyph);
            if (!_format.wraps || width <= _room + kSlack || glyph.isBlank || glyph.advance == 0 ||
                end == begin)
                continue;
            _splitsWord |= lastBreak == begin;
            return lastBreak > begin ? lastBreak : end;
        }
        return end;
    }

    void AddLine(size_t begin, size_t end) {
        Line line{begin, end, 0, begin == end ? _size : 0};
        float width = 0;
        for (const Glyph& glyph : GlyphsOf(line)) {
            width += AdvanceOf(glyph);
            if (!glyph.isBlank) line.width = width;
            line.size = std::max(line.size, SizeOf(glyph));
        }
        if (!_lines.empty()) line.top = Bottom(_lines.back()) + _size * _format.lineSpacing / 100;
        _lines.push_back(line);
    }

    void EndWithEllipsis(Line& line) const {
        float width = 0;
        for (const Glyph& dots : _text.ellipsis)
            width += AdvanceOf(dots);
        auto glyphs = GlyphsOf(line);
        line = {line.begin, line.begin, width, line.size, line.top, true};
        for (size_t i = 0; i < glyphs.size() && (width += AdvanceOf(glyphs[i])) <= _room + kSlack; ++i) {
            if (glyphs[i].isBlank) continue;
            line.end = line.begin + i + 1;
            line.width = width;
        }
    }

    void Place(const Line& line, Rect rect, TextLayout& layout) const {
        struct Item {
            const Glyph* glyph;
            uint32_t offset;
            uint8_t level;
        };
        std::vector<Item> items;
        for (const Glyph& glyph : GlyphsOf(line))
            items.push_back({&glyph, glyph.offset, glyph.level});
        const uint8_t paragraphLevel = items.empty() ? 0 : items[0].glyph->paragraphLevel;
        for (size_t last = items.size(); last-- > 0 && items[last].glyph->isBlank;)
            items[last].level = paragraphLevel;
        if (line.hasEllipsis)
            for (const Glyph& dots : _text.ellipsis)
                items.push_back({&dots, OffsetOf(line.end), paragraphLevel});

        Vector2 pen{rect.x, rect.y + line.size * _text.descent};
        if (paragraphLevel % 2) {  // right to left: the blanks at the line's end stand outside, to its left
            pen.x += line.width;
            for (const Item& item : items)
                pen.x -= AdvanceOf(*item.glyph);
        }
        size_t first = layout.glyphs.size();
        for (size_t place : VisualOrder(items)) {
            const Glyph& glyph = *items[place].glyph;
            const TextSpan& span = _text.spans[glyph.span];
            float size = SizeOf(glyph), advance = glyph.advance * size;
            layout.glyphs.push_back({glyph.font, span.sprite, glyph.index, items[place].offset,
                                     pen + glyph.shift * size, pen.x, advance, size * glyph.scale, span.style,
                                     span.color, span.link, bool(items[place].level % 2)});
            pen.x += advance;
        }
        layout.isCut |= line.hasEllipsis;
        layout.lines.push_back(
            {first, layout.glyphs.size() - first, OffsetOf(line.begin), OffsetOf(line.end), rect});
    }

    // Returns the indices of the items in their order from left to right.
    static std::vector<int32_t> VisualOrder(const auto& items) {
        std::vector<UBiDiLevel> levels;
        for (const auto& item : items)
            levels.push_back(item.level);
        std::vector<int32_t> order(items.size());
        ubidi_reorderVisual(levels.data(), levels.size(), order.data());
        return order;
    }

    const ShapedText& _text;
    const TextFormat& _format;
    const float _size, _room;
    std::vector<Line> _lines;
    bool _splitsWord = false;
};

float LargestSize(const TextFormat& format) { return format.autoSize ? format.maxSize : format.size; }

float SizeThatFits(const ShapedText& text, const TextFormat& format, Vector2 room) {
    auto fits = [&](float size) { return Paragraph(text, format, size, room.x).Fits(room.y); };
    float large = LargestSize(format), small = std::min(format.minSize, large);
    if (!format.autoSize || fits(large)) return large;
    for (int step = 0; step < kSizeSearchSteps; ++step) {
        float middle = (small + large) / 2;
        (fits(middle) ? small : large) = middle;
    }
    return small;
}

// Returns the width at which lines are broken:
// - Centred text gets the smallest width that needs no more lines, so that its lines are about equally long.
// - Other text with markup gets the full width. But if its last line is short, it gets a smaller width, at
//   least 0.7 of the full one, so that no word is left alone.
// - Other text without markup always gets the full width: players write it, and its lines must break as they
//   did in the input field.
float EvenWidth(const ShapedText& text, const TextFormat& format, float size, Vector2 room) {
    const bool isCentred = format.align == TextAlign::Center;
    if (!isCentred && !format.markup) return room.x;
    const Paragraph full(text, format, size, room.x);
    if (full.LineCount() == 1 || (!isCentred && full.LastWidth() > room.x / 3)) return room.x;
    float narrow = room.x * (isCentred ? 0.5f : 0.7f), wide = room.x;
    for (int step = 0; step < kWidthSearchSteps; ++step) {
        const float middle = (narrow + wide) / 2;
        const Paragraph tried(text, format, size, middle);
        (tried.LineCount() == full.LineCount() && tried.Fits(room.y) ? wide : narrow) = middle;
    }
    return wide;
}

}  // namespace

TextLayout Set(const ShapedText& text, const TextFormat& format, Rect rect) {
    auto [left, top, right, bottom] = format.margins;
    rect = Rect::FromCorners(rect.Min() + Vector2{left, bottom}, rect.Max() - Vector2{right, top});

    TextLayout layout{.links = text.links, .size = SizeThatFits(text, format, rect.Size())};
    Paragraph paragraph(text, format, layout.size, EvenWidth(text, format, layout.size, rect.Size()));
    layout.fits = paragraph.Fits(rect.height);
    if (format.overflow == TextOverflow::Ellipsis) paragraph.Cut(rect.height);
    paragraph.Place(rect, layout);
    return layout;
}

Vector2 Measure(const ShapedText& text, const TextFormat& format, float width) {
    auto [left, top, right, bottom] = format.margins;
    Vector2 margins{left + right, top + bottom};
    return Paragraph(text, format, LargestSize(format), width - margins.x).Size() + margins;
}

}  // namespace Engine::Typesetting
