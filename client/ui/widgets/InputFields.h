#pragma once

#include "client/content/audio/TallowAudioEvent.h"
#include "client/foundation/injection/GameComponent.h"
#include "client/ui/binders/ValueEvent.h"
#include "client/ui/interaction/ITallowSelectable.h"
#include "engine/controls/InputField.h"

namespace Tallow {

class GameSoundManager;
class IGlobalDataTransfer;

// Counts the characters of a UTF-8 text in three ways.
struct TextLengths {
    explicit TextLengths(std::string_view text);

    int Chars = 0;  // in UTF-16 units, as servers count
    int CodePoints = 0;
    // Like CodePoints, but doesn't count the spaces and emoji at the end of the text. Every code point of two
    // UTF-16 units is treated as an emoji.
    int TrimmedCodePoints = 0;
};

// An input field that limits the length of its text, in UTF-16 units (MaxCharCount) and in code points. 0
// means no limit. If the text is too long for a new limit, its end is cut off, but no character is split.
class LimitedLengthInputField final : public Engine::InputField {
  public:
    IntValueEvent CodePointCountChanged, TrimmedCodePointCountChanged;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        InputField::Fields(f);
        f("_maxCharCount", &T::_maxCharCount)("_maxCodePointCount", &T::_maxCodePointCount);
        f("CodePointCountChanged", &T::CodePointCountChanged);
        f("TrimmedCodePointCountChanged", &T::TrimmedCodePointCountChanged);
    }

    int MaxCharCount() const { return _maxCharCount; }
    int MaxCodePointCount() const { return _maxCodePointCount; }
    void SetMaxCharCount(int count);
    void SetMaxCodePointCount(int count);

  private:
    bool Accepts(std::string_view text, char32_t character) const override;
    void OnTextChanged() override;
    bool IsTooLong(int charCount, int codePointCount) const;
    void Truncate();

    int _maxCharCount = 0, _maxCodePointCount = 0;
};

// The text that a TallowInputField leaves in the IGlobalDataTransfer when the player has finished typing.
struct InputFieldEntry {
    std::string Entry;
};

// An input field that takes only the Latin characters of Unicode, with digits and punctuation.
class TallowInputField final : public Larkhill::GameComponentOver<Engine::InputField>,
                               public ITallowSelectable {
    INJECTABLE();

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        InputField::Fields(f);
        f("_onTapAudioEvent", &T::_onTapAudioEvent)("_clearOnSelect", &T::_clearOnSelect);
        f("_clearOnDisable", &T::_clearOnDisable)("_activateOnEnable", &T::_activateOnEnable);
    }

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnSelect(const Engine::PointerEvent& event) override;

  private:
    bool Accepts(std::string_view text, char32_t character) const override;

    IGlobalDataTransfer* _dataTransfer = nullptr;
    GameSoundManager* _gameSoundManager = nullptr;
    TallowAudioEvent _onTapAudioEvent;
    bool _clearOnSelect = false, _clearOnDisable = false, _activateOnEnable = false;
};

}  // namespace Tallow
