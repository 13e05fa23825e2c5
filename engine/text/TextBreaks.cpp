/*
 * Finds character and word boundaries in UTF-8 text with ICU's break iterators. Each function
 * builds its own Finder for one call, then asks it for the boundary after or before a byte
 * position. No state outlives the call.
 */
#include "engine/text/TextBreaks.h"

#include <unicode/ubrk.h>
#include <unicode/utext.h>

#include <stdexcept>
#include <string>

namespace Engine::TextBreaks {
namespace {

// Finds where the characters or words of a text begin and end. The text must outlive the Finder.
class Finder {
  public:
    Finder(UBreakIteratorType type, std::string_view text) : _size(text.size()) {
        _text = utext_openUTF8(nullptr, text.data(), text.size(), &_error);
        _breaks = ubrk_open(type, "", nullptr, 0, &_error);
        ubrk_setUText(_breaks, _text, &_error);
        // ICU calls do nothing once `_error` holds a failure, so one check covers all three.
        if (U_FAILURE(_error))
            throw std::runtime_error(std::string("Can't read a text: ") + u_errorName(_error));
    }
    ~Finder() {
        ubrk_close(_breaks);
        utext_close(_text);
    }
    // A copy would close the same ICU objects a second time.
    Finder(const Finder&) = delete;
    Finder& operator=(const Finder&) = delete;

    size_t After(size_t position) {
        int32_t next = position < _size ? ubrk_following(_breaks, position) : UBRK_DONE;
        return next == UBRK_DONE ? _size : next;
    }
    size_t Before(size_t position) {
        int32_t previous = position > 0 ? ubrk_preceding(_breaks, position) : UBRK_DONE;
        return previous == UBRK_DONE ? 0 : previous;
    }
    // True if the last call of After found the end of a word. False if it found the end of spaces or
    // punctuation.
    bool IsWord() const { return ubrk_getRuleStatus(_breaks) >= UBRK_WORD_NONE_LIMIT; }

  private:
    const size_t _size;
    UErrorCode _error = U_ZERO_ERROR;
    UText* _text = nullptr;
    UBreakIterator* _breaks = nullptr;
};

}  // namespace

size_t NextCharacter(std::string_view text, size_t position) {
    return Finder(UBRK_CHARACTER, text).After(position);
}

size_t PreviousCharacter(std::string_view text, size_t position) {
    return Finder(UBRK_CHARACTER, text).Before(position);
}

std::vector<std::string_view> Characters(std::string_view text) {
    std::vector<std::string_view> characters;
    Finder finder(UBRK_CHARACTER, text);
    for (size_t begin = 0, end; begin < text.size(); begin = end) {
        end = finder.After(begin);
        characters.push_back(text.substr(begin, end - begin));
    }
    return characters;
}

std::string_view CutBefore(std::string_view text, size_t position) {
    if (position >= text.size()) return text;
    Finder finder(UBRK_CHARACTER, text);
    // The boundary before the next boundary is where the character at `position` begins. If "é"
    // fills bytes 1 and 2 of "aé", position 2 gives After = 3, then Before = 1, and "a" is
    // returned.
    const size_t begin = finder.Before(finder.After(position));
    return text.substr(0, begin > 0 ? begin : position);
}

size_t NextWord(std::string_view text, size_t position) {
    Finder finder(UBRK_WORD, text);
    while (position < text.size()) {
        // In "ab, cd", position 2 moves to 3 and 4, the ends of the comma and the space, then
        // stops at 6. Without a further word, the result is the text's size.
        position = finder.After(position);
        if (finder.IsWord()) break;
    }
    return position;
}

size_t PreviousWord(std::string_view text, size_t position) {
    Finder finder(UBRK_WORD, text);
    while (position > 0) {
        position = finder.Before(position);
        // ICU's rule status describes the piece that ends at the iterator's place, so this steps
        // to the end of the piece that begins at `position` before IsWord asks about it.
        finder.After(position);
        if (finder.IsWord()) break;
    }
    return position;
}

std::pair<size_t, size_t> WordAt(std::string_view text, size_t position) {
    Finder finder(UBRK_WORD, text);
    // At the end of the text, After returns the size, so the last piece is found. An empty text
    // gives {0, 0}.
    const size_t end = finder.After(position);
    return {finder.Before(end), end};
}

}  // namespace Engine::TextBreaks
