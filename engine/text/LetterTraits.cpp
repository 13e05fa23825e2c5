#include "engine/text/LetterTraits.h"

#include <unicode/ubidi.h>
#include <unicode/ubrk.h>
#include <unicode/uchar.h>
#include <unicode/uscript.h>
#include <unicode/utf16.h>

#include <algorithm>
#include <stdexcept>
#include <string>

namespace Engine {
namespace {

// If all code points of a text are below kFirstCombining, each of them is a character of its own. If all are
// below kFirstRightToLeft, the text is read from left to right.
constexpr char32_t kFirstCombining = 0x300, kFirstRightToLeft = 0x590;

void Check(UErrorCode error) {
    if (U_FAILURE(error)) throw std::runtime_error(std::string("Can't read a text: ") + u_errorName(error));
}

bool IsKorean(char32_t code) {
    UErrorCode error = U_ZERO_ERROR;
    return code >= 0x1100 && uscript_getScript(code, &error) == USCRIPT_HANGUL;
}

bool IsCyrillic(char32_t code) { return code >= 0x400 && code < 0x530; }

// The text in UTF-16, as ICU needs it.
struct Units {
    std::u16string text;
    std::vector<uint32_t> letters;  // for each UTF-16 unit, the index of its code point

    explicit Units(const std::vector<MarkedText::Letter>& from) {
        for (uint32_t i = 0; i < from.size(); ++i) {
            char32_t code = from[i].code;
            if (U16_LENGTH(code) == 2) text += U16_LEAD(code);
            text += U16_LENGTH(code) == 2 ? U16_TRAIL(code) : char16_t(code);
            letters.resize(text.size(), i);
        }
    }

    template <class F>
    void ForEachBreak(UBreakIterator* finder, F use) const {
        UErrorCode error = U_ZERO_ERROR;
        ubrk_setText(finder, text.data(), text.size(), &error);
        Check(error);
        for (int32_t unit; (unit = ubrk_next(finder)) != UBRK_DONE && size_t(unit) < text.size();)
            use(letters[unit]);
    }
};

UBreakIterator* Open(UBreakIteratorType type) {
    UErrorCode error = U_ZERO_ERROR;
    UBreakIterator* finder = ubrk_open(type, "", nullptr, 0, &error);
    Check(error);
    return finder;
}

// True if the letter directly before `end` is a Cyrillic word by itself.
bool EndsShortWord(const std::vector<MarkedText::Letter>& letters, uint32_t end) {
    const auto isLetter = [&](uint32_t place) { return u_isalpha(letters[place].code); };
    return end >= 1 && IsCyrillic(letters[end - 1].code) && isLetter(end - 1) &&
           (end == 1 || !isLetter(end - 2));
}

// True if a line may begin with this code point, provided that Unicode allows a break there. A dash between
// two words must not begin a line, because a dash at the beginning of a line marks direct speech. In Russian,
// a word of one letter must not end a line. Korean words stay whole, although Unicode allows a break between
// any two syllables.
bool MayBeginLine(const std::vector<MarkedText::Letter>& letters, uint32_t letter) {
    const char32_t before = letters[letter - 1].code, code = letters[letter].code;
    if (before == U' ') return code != U'—' && !EndsShortWord(letters, letter - 1);
    return u_isWhitespace(before) || !(IsKorean(before) || IsKorean(code));
}

// Returns the bidirectional level of a paragraph. The paragraph has the direction of most of its letters, so
// that neither a name at the beginning of a sentence nor a foreign word turns it around.
UBiDiLevel ParagraphLevel(const std::vector<MarkedText::Letter>& letters, size_t begin, size_t end) {
    int balance = 0;
    for (size_t i = begin; i < end; ++i) {
        const UCharDirection direction = u_charDirection(letters[i].code);
        balance += direction == U_RIGHT_TO_LEFT || direction == U_RIGHT_TO_LEFT_ARABIC;
        balance -= direction == U_LEFT_TO_RIGHT;
    }
    return balance > 0 ? 1 : 0;
}

void FindLevels(const std::vector<MarkedText::Letter>& letters, const Units& units,
                std::vector<LetterTraits>& traits) {
    static UBiDi* const bidi = ubidi_open();
    for (size_t begin = 0, end; begin < units.text.size(); begin = end) {
        end = std::min(units.text.find(u'\n', begin), units.text.size() - 1) + 1;
        const UBiDiLevel paragraph =
            ParagraphLevel(letters, units.letters[begin], units.letters[end - 1] + 1);
        UErrorCode error = U_ZERO_ERROR;
        ubidi_setPara(bidi, units.text.data() + begin, end - begin, paragraph, nullptr, &error);
        const UBiDiLevel* levels = ubidi_getLevels(bidi, &error);
        Check(error);
        for (size_t unit = begin; unit < end; ++unit) {
            traits[units.letters[unit]].level = levels[unit - begin];
            traits[units.letters[unit]].paragraphLevel = paragraph;
        }
    }
}

}  // namespace

std::vector<LetterTraits> FindTraits(const std::vector<MarkedText::Letter>& letters) {
    static UBreakIterator* const lines = Open(UBRK_LINE);
    static UBreakIterator* const characters = Open(UBRK_CHARACTER);
    const Units units(letters);
    std::vector<LetterTraits> traits(letters.size());
    units.ForEachBreak(lines,
                       [&](uint32_t letter) { traits[letter].mayBeginLine = MayBeginLine(letters, letter); });

    const char32_t highest =
        letters.empty() ? 0 : std::ranges::max(letters, {}, &MarkedText::Letter::code).code;
    if (highest >= kFirstCombining) {
        for (size_t letter = 1; letter < letters.size(); ++letter)
            traits[letter].beginsCharacter = false;
        units.ForEachBreak(characters, [&](uint32_t letter) { traits[letter].beginsCharacter = true; });
    }
    if (highest >= kFirstRightToLeft) FindLevels(letters, units, traits);
    return traits;
}

}  // namespace Engine
