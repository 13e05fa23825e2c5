#include "engine/text/ShapedText.h"

#include <unicode/ubrk.h>
#include <unicode/uchar.h>
#include <unicode/uscript.h>
#include <unicode/utf16.h>

#include <stdexcept>

#include "engine/text/FontFace.h"

namespace Engine {
namespace {

constexpr float kSmallCapital = 0.8f;

using Letters = std::vector<MarkedText::Letter>;

bool IsKorean(char32_t code) {
    UErrorCode error = U_ZERO_ERROR;
    return code >= 0x1100 && uscript_getScript(code, &error) == USCRIPT_HANGUL;
}

// For each letter, whether a line may begin with it.
std::vector<bool> FindLineBreaks(const Letters& letters) {
    std::u16string units;
    std::vector<uint32_t> letterOfUnit;
    for (uint32_t i = 0; i < letters.size(); ++i) {
        char32_t code = letters[i].code;
        if (U16_LENGTH(code) == 2) units += U16_LEAD(code);
        units += U16_LENGTH(code) == 2 ? U16_TRAIL(code) : char16_t(code);
        letterOfUnit.resize(units.size(), i);
    }

    UErrorCode error = U_ZERO_ERROR;
    static UBreakIterator* const finder = ubrk_open(UBRK_LINE, "", nullptr, 0, &error);
    ubrk_setText(finder, units.data(), units.size(), &error);
    if (U_FAILURE(error))
        throw std::runtime_error(std::string("Can't find line breaks: ") + u_errorName(error));

    std::vector<bool> breaks(letters.size());
    for (int32_t unit; (unit = ubrk_next(finder)) != UBRK_DONE && size_t(unit) < units.size();) {
        uint32_t letter = letterOfUnit[unit];
        char32_t before = letters[letter - 1].code;
        // Unicode allows a break between any two Korean syllables; readers expect words to stay whole.
        breaks[letter] = u_isWhitespace(before) || !(IsKorean(before) || IsKorean(letters[letter].code));
    }
    return breaks;
}

// Letters that are shaped together.
struct Run {
    const Font* font = nullptr;
    uint32_t span = 0;
    float scale = 1;

    bool operator==(const Run&) const = default;
};

class Shaper {
  public:
    Shaper(const ShapedText& text, const Letters& letters) : _text(text), _letters(letters) {}

    std::vector<ShapedText::Glyph> Shape() && {
        _breaks = FindLineBreaks(_letters);
        for (size_t i = 0; i < _letters.size(); ++i) {
            auto [code, offset, span] = _letters[i];
            if (code == '\n' || _text.spans[span].sprite)
                AddOther(i);
            else if (!_text.fonts.empty())
                AddLetter(i);
        }
        EndRun();
        return std::move(_glyphs);
    }

  private:
    void AddOther(size_t place) {
        EndRun();
        auto [code, offset, span] = _letters[place];
        const Sprite* sprite = _text.spans[span].sprite;
        _glyphs.push_back({.offset = offset,
                           .span = span,
                           .advance = sprite ? sprite->rect.width / sprite->rect.height : 0,
                           .isLineFeed = !sprite,
                           .mayBeginLine = _breaks[place]});
    }

    void AddLetter(size_t place) {
        auto [code, offset, span] = _letters[place];
        FontStyle style = _text.spans[span].style;
        bool isSmallCapital = style.Has(FontStyle::SmallCaps) && u_islower(code);
        if (style.Has(FontStyle::UpperCase) || isSmallCapital)
            code = u_toupper(code);
        else if (style.Has(FontStyle::LowerCase))
            code = u_tolower(code);

        Run run{FontFor(code), span, isSmallCapital ? kSmallCapital : 1};
        if (run != _run) EndRun();
        if (_codes.empty()) _first = place;
        _run = run;
        _codes.push_back(code);
    }

    // The first shows its sign for a missing letter if none has it.
    const Font* FontFor(char32_t code) const {
        for (const auto& font : _text.fonts)
            if (font->Has(code)) return font.get();
        return _text.fonts.front().get();
    }

    void EndRun() {
        if (_codes.empty()) return;
        _run.font->Face().Shape(_codes, _shaped);
        float boldness = _text.spans[_run.span].style.Has(FontStyle::Bold) ? FontFace::kBoldness : 0;
        for (const FontFace::Glyph& glyph : _shaped) {
            size_t place = _first + glyph.letter;
            bool beginsLetter = _glyphs.empty() || _glyphs.back().offset != _letters[place].offset;
            _glyphs.push_back({.font = _run.font,
                               .index = glyph.index,
                               .offset = _letters[place].offset,
                               .span = _run.span,
                               .advance = (glyph.advance + (glyph.advance > 0 ? boldness : 0)) * _run.scale,
                               .shift = glyph.shift * _run.scale,
                               .scale = _run.scale,
                               .isBlank = bool(u_isWhitespace(_letters[place].code)),
                               .mayBeginLine = beginsLetter && _breaks[place]});
        }
        _codes.clear();
    }

    const ShapedText& _text;
    const Letters& _letters;
    std::vector<bool> _breaks;
    std::vector<ShapedText::Glyph> _glyphs;

    Run _run;
    size_t _first = 0;  // of its letters
    std::vector<char32_t> _codes;
    std::vector<FontFace::Glyph> _shaped;
};

}  // namespace

ShapedText::ShapedText(std::string_view text, const TextFormat& format) : length(text.size()) {
    if (format.font) fonts.push_back(format.font);
    fonts.insert(fonts.end(), Font::Fallbacks().begin(), Font::Fallbacks().end());
    if (!fonts.empty()) {
        ascent = fonts.front()->Face().Ascent();
        descent = fonts.front()->Face().Descent();
    }

    MarkedText marked = ReadMarkup(text, format);
    spans = std::move(marked.spans);
    links = std::move(marked.links);
    glyphs = Shaper(*this, marked.letters).Shape();
    if (format.overflow == TextOverflow::Ellipsis) ellipsis = Shaper(*this, {{U'…', 0, 0}}).Shape();
}

}  // namespace Engine
