#include "engine/text/ShapedText.h"

#include <unicode/uchar.h>
#include <unicode/uscript.h>

#include <algorithm>

#include "engine/text/FontFace.h"
#include "engine/text/LetterTraits.h"

namespace Engine {
namespace {

constexpr float kSmallCapital = 0.8f;

using Letters = std::vector<MarkedText::Letter>;

// Unicode's variation selectors, which say how the character before them is shown.
constexpr char32_t kAsEmoji = 0xfe0f, kAsText = 0xfe0e;

// True for joiners, marks of direction and the like: no font needs to have them.
bool IsInvisible(char32_t code) {
    return code >= 0xad && u_hasBinaryProperty(code, UCHAR_DEFAULT_IGNORABLE_CODE_POINT);
}

// Returns the script of letters whose shapes depend on each other, and USCRIPT_COMMON for all others.
int32_t ScriptOf(char32_t code) {
    constexpr char32_t kFirstWithSuchShapes = 0x590;
    UErrorCode error = U_ZERO_ERROR;
    int32_t script = code < kFirstWithSuchShapes ? USCRIPT_COMMON : uscript_getScript(code, &error);
    return script == USCRIPT_INHERITED ? USCRIPT_COMMON : script;
}

// Neighbouring code points that have all of these values in common. HarfBuzz finds their glyphs in one call,
// because the shape of a letter may depend on its neighbours.
struct Run {
    const Font* font = nullptr;
    uint32_t span = 0;
    float scale = 1;
    uint8_t level = 0;
    int32_t script = 0;

    bool operator==(const Run&) const = default;
};

class Shaper {
  public:
    Shaper(const ShapedText& text, const Letters& letters, float wordGap)
        : _text(text), _letters(letters), _wordGap(wordGap) {}

    std::vector<ShapedText::Glyph> Shape() && {
        _traits = FindTraits(_letters);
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
                           .mayBeginLine = _traits[place].mayBeginLine,
                           .level = _traits[place].level,
                           .paragraphLevel = _traits[place].paragraphLevel});
    }

    void AddLetter(size_t place) {
        auto [code, offset, span] = _letters[place];
        FontStyle style = _text.spans[span].style;
        bool isSmallCapital = style.Has(FontStyle::SmallCaps) && u_islower(code);
        if (style.Has(FontStyle::UpperCase) || isSmallCapital)
            code = u_toupper(code);
        else if (style.Has(FontStyle::LowerCase))
            code = u_tolower(code);

        if (_traits[place].beginsCharacter || !_font) _font = FontFor(place, code);
        int32_t script = ScriptOf(code);
        Run run{_font, span, isSmallCapital ? kSmallCapital : 1, _traits[place].level,
                script == USCRIPT_COMMON ? _run.script : script};
        if (run != _run) EndRun();
        if (_codes.empty()) _first = place;
        _run = run;
        _codes.push_back(code);
    }

    // Returns the font for a whole character. If no font has the character, the first font shows its sign for
    // a missing character.
    const Font* FontFor(size_t place, char32_t code) const {
        if (IsInvisible(code)) return _font ? _font : _text.fonts.front().get();
        auto more = std::span(_letters).subspan(place + 1);
        size_t count = 0;
        while (count < more.size() && !_traits[place + 1 + count].beginsCharacter)
            ++count;
        more = more.first(count);

        if (IsEmoji(code, more))
            for (const auto& font : _text.fonts)
                if (font->Has(code) && font->Face().IsColored()) return font.get();
        const Font* withFirst = nullptr;
        for (const auto& font : _text.fonts) {
            if (!font->Has(code)) continue;
            auto has = [&](const auto& letter) { return IsInvisible(letter.code) || font->Has(letter.code); };
            if (std::ranges::all_of(more, has)) return font.get();
            if (!withFirst) withFirst = font.get();
        }
        return withFirst ? withFirst : _text.fonts.front().get();
    }

    // True if the character is shown as an emoji. Many emoji are in text fonts, too, and are shown as text
    // unless a later code point of the character asks for the emoji.
    static bool IsEmoji(char32_t code, std::span<const MarkedText::Letter> more) {
        if (!more.empty() && more[0].code == kAsText) return false;
        return u_hasBinaryProperty(code, UCHAR_EMOJI_PRESENTATION) ||
               std::ranges::find(more, kAsEmoji, &MarkedText::Letter::code) != more.end();
    }

    void EndRun() {
        if (_codes.empty()) return;
        const bool isRightToLeft = _run.level % 2;
        _run.font->Face().Shape(_codes, isRightToLeft, _shaped);
        if (isRightToLeft) std::ranges::reverse(_shaped);
        float boldness = _text.spans[_run.span].style.Has(FontStyle::Bold) ? FontFace::kBoldness : 0;
        for (const FontFace::Glyph& glyph : _shaped) {
            size_t place = _first + glyph.letter;
            while (place > _first && !_traits[place].beginsCharacter)
                --place;
            const char32_t code = _letters[place].code;
            float more = glyph.advance > 0 ? boldness + (u_isspace(code) ? _wordGap : 0) : 0;
            bool beginsLetter = _glyphs.empty() || _glyphs.back().offset != _letters[place].offset;
            _glyphs.push_back({.font = _run.font,
                               .index = glyph.index,
                               .offset = _letters[place].offset,
                               .span = _run.span,
                               .advance = (glyph.advance + more) * _run.scale,
                               .shift = glyph.shift * _run.scale,
                               .scale = _run.scale,
                               .isBlank = bool(u_isWhitespace(code)),
                               .mayBeginLine = beginsLetter && _traits[place].mayBeginLine,
                               .level = _run.level,
                               .paragraphLevel = _traits[place].paragraphLevel});
        }
        _codes.clear();
    }

    const ShapedText& _text;
    const Letters& _letters;
    const float _wordGap;
    std::vector<LetterTraits> _traits;
    std::vector<ShapedText::Glyph> _glyphs;

    const Font* _font = nullptr;  // the font of the last character
    Run _run;
    size_t _first = 0;  // the index of the run's first code point
    std::vector<char32_t> _codes;
    std::vector<FontFace::Glyph> _shaped;
};

}  // namespace

ShapedText::ShapedText(std::string_view text, const TextFormat& format, float wordGap) : length(text.size()) {
    if (format.font) fonts.push_back(format.font);
    fonts.insert(fonts.end(), Font::Fallbacks().begin(), Font::Fallbacks().end());
    if (!fonts.empty()) {
        ascent = fonts.front()->Face().Ascent();
        descent = fonts.front()->Face().Descent();
    }

    MarkedText marked = ReadMarkup(text, format);
    spans = std::move(marked.spans);
    links = std::move(marked.links);
    glyphs = Shaper(*this, marked.letters, wordGap).Shape();
    if (format.overflow == TextOverflow::Ellipsis) ellipsis = Shaper(*this, {{U'…', 0, 0}}, 0).Shape();
}

}  // namespace Engine
