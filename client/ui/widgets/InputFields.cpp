#include "client/ui/widgets/InputFields.h"

#include "client/content/audio/GameSoundManager.h"
#include "client/foundation/util/GlobalDataTransfer.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/text/TextBreaks.h"

namespace Tallow {
namespace {

// Returns the number of UTF-16 units of the code point that starts with this byte of UTF-8, or 0 if no code
// point starts with it.
int UnitsAt(unsigned char byte) { return (byte & 0xC0) == 0x80 ? 0 : byte >= 0xF0 ? 2 : 1; }

constexpr std::pair<char32_t, char32_t> kUnicodeRanges[] = {
    {0x0000, 0x02AF}, {0x1E00, 0x1EFF}, {0x2C60, 0x2C7F}, {0xA720, 0xA7FF}, {0xAB30, 0xAB6F}};

}  // namespace

TextLengths::TextLengths(std::string_view text) {
    for (const char byte : text) {
        const int units = UnitsAt(byte);
        Chars += units;
        CodePoints += units > 0;
        if (units == 1 && byte != ' ') TrimmedCodePoints = CodePoints;
    }
}

AUTHORED(LimitedLengthInputField);

void LimitedLengthInputField::SetMaxCharCount(int count) {
    _maxCharCount = count;
    Truncate();
}

void LimitedLengthInputField::SetMaxCodePointCount(int count) {
    _maxCodePointCount = count;
    Truncate();
}

bool LimitedLengthInputField::IsTooLong(int charCount, int codePointCount) const {
    return (_maxCharCount > 0 && charCount > _maxCharCount) ||
           (_maxCodePointCount > 0 && codePointCount > _maxCodePointCount);
}

bool LimitedLengthInputField::Accepts(std::string_view text, char32_t character) const {
    const TextLengths lengths(text);
    return !IsTooLong(lengths.Chars + (character > 0xFFFF ? 2 : 1), lengths.CodePoints + 1);
}

void LimitedLengthInputField::Truncate() {
    int chars = 0, codePoints = 0;
    for (size_t end = 0; end < Text().size(); ++end) {
        const int units = UnitsAt(Text()[end]);
        if (units > 0 && IsTooLong(chars += units, ++codePoints))
            return SetText(std::string(Engine::TextBreaks::CutBefore(Text(), end)));
    }
}

void LimitedLengthInputField::OnTextChanged() {
    const TextLengths lengths(Text());
    CodePointCountChanged.SetValue(lengths.CodePoints);
    TrimmedCodePointCountChanged.SetValue(lengths.TrimmedCodePoints);
}

AUTHORED(TallowInputField);
INJECT_FIELDS(TallowInputField, GameComponentOver, _dataTransfer, _gameSoundManager)

void TallowInputField::OnCreated() {
    EditEnded.Listen(*this, [this](const std::string& text) {
        if (_dataTransfer) _dataTransfer->GiveData(InputFieldEntry{text});
    });
}

void TallowInputField::OnEnabled() {
    InputField::OnEnabled();
    if (_activateOnEnable) BeginEdit();
    SelectAll();
}

void TallowInputField::OnDisabled() {
    if (_clearOnDisable) SetText("");
    InputField::OnDisabled();
}

void TallowInputField::OnSelect(const Engine::PointerEvent& event) {
    OnInteractAttempted(&event);
    OnInteractSucceeded(&event);
    if (_clearOnSelect && !IsEditing()) SetText("");
    if (_gameSoundManager) _gameSoundManager->PlayOptionalTallowAudioEvent(_onTapAudioEvent.IdOrDefault());
    InputField::OnSelect(event);
}

bool TallowInputField::Accepts(std::string_view, char32_t character) const {
    return std::ranges::any_of(
        kUnicodeRanges, [=](auto range) { return range.first <= character && character <= range.second; });
}

}  // namespace Tallow
