#pragma once

#include <string>

#include "engine/controls/Selectable.h"
#include "engine/fields/EventList.h"
#include "engine/text/Label.h"

namespace Engine {

class CaretGraphic;

// A text in UTF-8 that the player can edit. Positions count bytes. The field is being edited while it is
// selected. If a dialog covers the field during an edit, the field usually gets the keyboard focus back
// afterwards (see FollowSight).
//
// The label must fill a parent that has a mask. The field moves the label within that parent to keep the
// caret in sight. It also switches the label's markup off, so that players see what they type.
class InputField : public Selectable, public IDragHandler, public IKeyHandler {
  public:
    Ref<Label> TextLabel;
    Ref<SceneObject> Placeholder;
    bool StaysOnSubmit = false;  // goes on editing after the enter key, as in a chat
    bool EditsAtOnce = false;    // gets the focus without a tap; FollowSight says when
    int CharacterLimit = 0;      // typing can't make the text longer than this, in code points; 0: no limit
    Color SelectionColor{0.35f, 0.6f, 1, 0.4f};

    EventList<std::string> TextChanged;  // also raised by SetText
    // Raised by the enter key. Then the edit ends, unless StaysOnSubmit is set.
    EventList<std::string> Submitted;
    EventList<std::string> EditEnded;

    template <class T>
    static void Fields(FieldList<T>& f) {
        Selectable::Fields(f);
        f("label", &T::TextLabel)("placeholder", &T::Placeholder)("text", &T::_text);
        f("staysOnSubmit", &T::StaysOnSubmit)("editsAtOnce", &T::EditsAtOnce);
        f("characterLimit", &T::CharacterLimit)("selectionColor", &T::SelectionColor);
        f("onTextChanged", &T::TextChanged)("onSubmit", &T::Submitted)("onEditEnded", &T::EditEnded);
        f("SetText", &T::SetText)("BeginEdit", &T::BeginEdit);
    }

    const std::string& Text() const { return _text; }
    // Sets the text as it is: only what the player types or pastes is validated.
    void SetText(const std::string& text);

    bool IsEditing() const { return _isEditing; }
    void BeginEdit();
    void EndEdit();

    size_t Caret() const { return _caret; }
    std::string_view SelectedText() const;
    void SelectAll();

    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateFrame() override;

    void OnSelect(const PointerEvent& event) override;
    void OnDeselect(const PointerEvent& event) override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnKey(const KeyPress& press) override;
    void OnText(std::string_view text) override;

  protected:
    // Called for each code point that is typed or pasted; `text` doesn't contain it yet. If this refuses one
    // code point of a visible character, the whole character is left out.
    virtual bool Accepts([[maybe_unused]] std::string_view text, [[maybe_unused]] char32_t character) const {
        return true;
    }
    // Called before TextChanged is raised.
    virtual void OnTextChanged() {}

  private:
    void ReplaceSelection(std::string_view typed);
    bool Insert(std::string_view character, std::string& text, size_t position) const;
    void Erase(size_t otherEnd);
    void OnShortcut(Key key);
    void Paste();
    void FollowSight();
    void EditNextField(int step);
    void SelectWord();
    void MoveCaret(size_t position, bool selects);
    void MoveCaretTo(Vector2 screen, bool selects);
    void ShowText();
    void HideCaret();
    void ShowCaret();
    void ShowComposition(size_t begin, Rect caret);
    void KeepInSight(Rect caret);

    std::string _text;
    size_t _caret = 0, _anchor = 0;  // the selection lies between _caret and _anchor
    std::string _composed;  // the text that an input method composes, shown in place of the selection
    bool _isEditing = false;
    bool _isInSight = false;
    bool _waitsForSight = false;  // true if the edit continues once no dialog covers the field
    double _caretMovedAt = 0;
    double _pressedAt = -1;  // the time of the last press; negative if it can't begin a double click
    Vector2 _pressPosition;
    float _scrolled = 0;  // the label's offset; negative if a long text has moved to the left
    Ref<CaretGraphic> _caretGraphic;
};

}  // namespace Engine
