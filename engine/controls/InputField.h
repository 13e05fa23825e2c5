#pragma once

#include <string>

#include "engine/controls/Selectable.h"
#include "engine/fields/EventList.h"
#include "engine/text/Label.h"

namespace Engine {

class CaretGraphic;

// A text that the player edits, in UTF-8; positions count bytes. It is being edited while it is selected. One
// that a dialog covers meanwhile has the keys again afterwards.
//
// Its label fills a parent with a mask, within which the field moves it to keep the caret in sight. The label
// shows the text letter for letter.
class InputField : public Selectable, public IDragHandler, public IKeyHandler {
  public:
    Ref<Label> TextLabel;
    Ref<SceneObject> Placeholder;  // shown while the text is empty
    bool Wraps = false;            // over several lines; the enter key submits all the same
    bool StaysOnSubmit = false;    // for one line after the other, as in a chat
    bool EditsAtOnce = false;      // whenever it comes in sight, unless another field has the keys by then
    int CharacterLimit = 0;        // of what is typed, in code points; 0 is none
    Color SelectionColor{0.35f, 0.6f, 1, 0.4f};

    EventList<std::string> TextChanged;  // also by SetText
    EventList<std::string> Submitted;    // by the enter key; the edit ends then, unless it stays
    EventList<std::string> EditEnded;

    template <class T>
    static void Fields(FieldList<T>& f) {
        Selectable::Fields(f);
        f("label", &T::TextLabel)("placeholder", &T::Placeholder)("text", &T::_text)("wraps", &T::Wraps);
        f("staysOnSubmit", &T::StaysOnSubmit)("editsAtOnce", &T::EditsAtOnce);
        f("characterLimit", &T::CharacterLimit)("selectionColor", &T::SelectionColor);
        f("onTextChanged", &T::TextChanged)("onSubmit", &T::Submitted)("onEditEnded", &T::EditEnded);
        f("SetText", &T::SetText)("BeginEdit", &T::BeginEdit);
    }

    const std::string& Text() const { return _text; }
    void SetText(const std::string& text);  // as it is: only what is typed or pasted is validated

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
    // Asked for each code point that is typed or pasted, with the text as it is before it goes in. What people
    // see as one character goes in whole or not at all.
    virtual bool Accepts([[maybe_unused]] std::string_view text, [[maybe_unused]] char32_t character) const {
        return true;
    }
    // Before TextChanged is raised.
    virtual void OnTextChanged() {}

  private:
    void ReplaceSelection(std::string_view typed);
    bool Insert(std::string_view character, std::string& text, size_t position) const;
    void Erase(size_t otherEnd);
    void OnShortcut(Key key);
    void FollowSight();
    void EditNextField(int step);
    void SelectWord();
    void MoveCaret(size_t position, bool selects);
    void MoveCaretTo(Vector2 screen, bool selects);
    size_t PositionInLine(int linesDown) const;
    void ShowText();
    void HideCaret();
    void ShowCaret();
    void ShowComposition(size_t begin, Rect caret);
    void KeepInSight(Rect caret);

    std::string _text;
    size_t _caret = 0, _anchor = 0;  // the selection lies between them
    std::string _composed;           // shown in its place while an input method is at work
    bool _isEditing = false;
    bool _isInSight = false, _waitsForSight = false;
    double _caretMovedAt = 0;
    double _pressedAt = -1;  // not by the second press of a double click
    Vector2 _pressPosition;
    Vector2 _scrolled;  // how far the label is from its own place
    Ref<CaretGraphic> _caretGraphic;
};

}  // namespace Engine
