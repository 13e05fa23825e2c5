#include "client/foundation/text/PlayersText.h"

#include <unicode/uchar.h>
#include <unicode/utf8.h>

#include <algorithm>

#include "client/foundation/text/Unicode.h"
#include "engine/text/TextBreaks.h"

namespace Tallow {

namespace {

// The length limits of the game's input fields, in characters.
constexpr int kName = 24, kDescription = 100, kChatLine = 280;
constexpr int kId = 40;
// FileNames shortens a long text to its first and last characters, this many of each, so that the text fits
// into the message box.
constexpr int kHalfOfFileNames = 86;

// True for characters that begin a new line, or change the direction of the text around them.
bool LeavesItsPlace(UChar32 character) {
    switch (u_charType(character)) {
        case U_CONTROL_CHAR:
        case U_LINE_SEPARATOR:
        case U_PARAGRAPH_SEPARATOR:
            return true;
        default:
            return u_hasBinaryProperty(character, UCHAR_BIDI_CONTROL);
    }
}

// False for blanks and invisible characters, and for combining marks, which are visible only after another
// character. True for characters that are newer than this version of ICU, such as new emoji. The game shows a
// box for them.
bool IsVisible(UChar32 character) {
    constexpr UChar32 kBlankOfBraille = 0x2800;
    const bool isUnknown = u_charType(character) == U_UNASSIGNED;
    return (u_isgraph(character) || isUnknown) && character != kBlankOfBraille &&
           !(U_GET_GC_MASK(character) & (U_GC_MN_MASK | U_GC_ME_MASK)) &&
           !u_hasBinaryProperty(character, UCHAR_DEFAULT_IGNORABLE_CODE_POINT);
}

std::string Take(std::string_view text, int longest) {
    size_t end = 0;
    while (end < text.size() && longest-- > 0)
        U8_FWD_1(text.data(), end, text.size());
    text = Engine::TextBreaks::CutBefore(text, end);

    std::string taken;
    for (size_t index = 0; index < text.size();) {
        UChar32 character;
        U8_NEXT(text.data(), index, text.size(), character);
        Vantor::Text::Unicode::Append(taken, LeavesItsPlace(character) ? ' ' : character);
    }
    return taken;
}

}  // namespace

std::string PlayersText::Name(std::string_view text) { return Take(text, kName); }

std::string PlayersText::OwnName(std::string_view typed) {
    const std::string name = Name(typed);
    size_t begin = name.size(), end = 0;
    for (size_t index = 0; index < name.size();) {
        const size_t start = index;
        UChar32 character;
        U8_NEXT(name.data(), index, name.size(), character);
        if (u_isUWhiteSpace(character)) continue;
        begin = std::min(begin, start);
        end = index;
    }
    return CanBeSeen(name) ? name.substr(begin, end - begin) : "";
}

std::string PlayersText::DisplayName(std::string_view text) {
    const size_t id = std::min(text.rfind('#'), text.size());
    return Take(text.substr(0, id), kName) + Take(text.substr(id), kId);
}

std::string PlayersText::Description(std::string_view text) { return Take(text, kDescription); }

std::string PlayersText::ChatLine(std::string_view text) { return Take(text, kChatLine); }

bool PlayersText::CanBeSeen(std::string_view text) {
    for (size_t index = 0; index < text.size();) {
        UChar32 character;
        U8_NEXT(text.data(), index, text.size(), character);
        if (IsVisible(character)) return true;
    }
    return false;
}

// If the text is too long, leaves out the middle of it. The end must stay, because it names the file.
std::string PlayersText::FileNames(std::string_view text) {
    const std::string line = Take(text, text.size());
    size_t begin = 0, end = line.size();
    for (int count = 0; count < kHalfOfFileNames && begin < end; ++count) {
        U8_FWD_1(line.data(), begin, end);
        while (begin < end && U8_IS_TRAIL(line[--end]))
            continue;
    }
    return begin < end ? line.substr(0, begin) + "..." + line.substr(end) : line;
}

}  // namespace Tallow
