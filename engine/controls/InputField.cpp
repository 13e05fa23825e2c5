#include "engine/controls/InputField.h"

#include <unicode/utf8.h>

#include <algorithm>
#include <cmath>
#include <tuple>

#include "engine/core/Time.h"
#include "engine/fields/NamedClass.h"
#include "engine/platform/Clipboard.h"
#include "engine/platform/Composition.h"
#include "engine/pointer/Pointers.h"
#include "engine/text/TextBreaks.h"
#include "engine/ui/Canvas.h"

namespace Engine {

AUTHORED(InputField);

using namespace TextBreaks;

namespace {

constexpr float kCaretWidth = 3;
constexpr double kBlinkPeriod = 1.1;
constexpr double kDoubleClickTime = 0.4;

// The field that was edited last, until it is disabled.
Ref<InputField> lastEdited;

int CountCodePoints(std::string_view text) {
    return static_cast<int>(std::ranges::count_if(text, [](char byte) { return !U8_IS_TRAIL(byte); }));
}

bool IsControlCharacter(UChar32 character) {
    return character < 0x20 || (character >= 0x7f && character < 0xa0);
}

Rect OnScreen(const SceneObject& object, Rect rect) {
    const Canvas* canvas = Canvas::RootOf(object);
    if (!canvas) return {};
    auto corner = [&](Vector2 point) { return canvas->WorldToScreen(object.ToWorld(point)).XY(); };
    return Rect::FromCorners(corner(rect.Min()), corner(rect.Max()));
}

}  // namespace

// The caret or the selection, over the label.
class CaretGraphic final : public Graphic {
  public:
    CaretGraphic() { IsTouchTarget = false; }

    void SetRects(const std::vector<Rect>& rects) { Change(_rects, rects); }

  private:
    void BuildMesh(GraphicMesh& mesh, float) override {
        for (const Rect& rect : _rects)
            mesh.AddRect(rect, {}, Color());
    }

    std::vector<Rect> _rects;
};

void InputField::SetText(const std::string& text) {
    if (text == _text) return;
    _text = text;
    MoveCaret(_text.size(), false);
    ShowText();
    OnTextChanged();
    TextChanged.Raise(_text);
}

void InputField::BeginEdit() {
    if (!CanBeUsed()) return;
    Pointers::Select(&Object());
    _isEditing = true;
}

void InputField::EndEdit() {
    if (Pointers::Selected() == &Object()) Pointers::Select(nullptr);
}

std::string_view InputField::SelectedText() const {
    const auto [begin, end] = std::minmax(_caret, _anchor);
    return std::string_view(_text).substr(begin, end - begin);
}

void InputField::SelectAll() {
    _anchor = 0;
    MoveCaret(_text.size(), true);
}

void InputField::OnEnabled() {
    Selectable::OnEnabled();
    _waitsForSight = _isInSight = false;
    MoveCaret(_text.size(), false);  // forgets what was selected when the field was last in use
    ShowText();
}

void InputField::OnDisabled() {
    EndEdit();
    if (lastEdited == this) lastEdited = nullptr;
    Selectable::OnDisabled();
}

void InputField::OnLateFrame() {
    Selectable::OnLateFrame();
    if (_isEditing || EditsAtOnce || _waitsForSight) FollowSight();
    if (_isEditing && !IsInteractable()) EndEdit();
    if (!TextLabel) return;
    if (!_isEditing) return HideCaret();
    if (_composed != Composition::Text()) {
        _composed = Composition::Text();
        ShowText();
    }
    ShowCaret();
}

void InputField::OnSelect(const PointerEvent&) {
    _isEditing = CanBeUsed();
    if (_isEditing) lastEdited = this;
    _caretMovedAt = Time::Real();
}

void InputField::OnDeselect(const PointerEvent&) {
    _pressedAt = -kDoubleClickTime;
    if (!std::exchange(_composed, "").empty()) ShowText();
    if (std::exchange(_isEditing, false)) EditEnded.Raise(_text);
}

void InputField::OnPointerDown(const PointerEvent& event) {
    Selectable::OnPointerDown(event);
    TakeKeys(event);
    MoveCaretTo(event.position, false);
    const bool isSecond = Time::Real() - _pressedAt < kDoubleClickTime &&
                          Distance(event.position, _pressPosition) < Pointers::DragThreshold();
    _pressedAt = isSecond ? -kDoubleClickTime : Time::Real();
    _pressPosition = event.position;
    if (isSecond && _isEditing) SelectWord();
}

void InputField::OnDrag(const PointerEvent& event) { MoveCaretTo(event.position, true); }

void InputField::OnKey(const KeyPress& press) {
    if (!_isEditing || !Composition::Text().empty()) return;  // an input method is using the keys
    const bool byWords = press.withControl;
    const size_t next = byWords ? NextWord(_text, _caret) : NextCharacter(_text, _caret);
    const size_t previous = byWords ? PreviousWord(_text, _caret) : PreviousCharacter(_text, _caret);
    const bool leavesSelection = _caret != _anchor && !press.withShift;
    switch (press.key) {
        case Key::Left:
            return MoveCaret(leavesSelection ? std::min(_caret, _anchor) : previous, press.withShift);
        case Key::Right:
            return MoveCaret(leavesSelection ? std::max(_caret, _anchor) : next, press.withShift);
        case Key::Home:
            return MoveCaret(0, press.withShift);
        case Key::End:
            return MoveCaret(_text.size(), press.withShift);
        case Key::Backspace:
            return Erase(previous);
        case Key::Delete:
            return Erase(next);
        case Key::Enter:
            // A held key submits only once. If a dialog covers the field, the key is meant for the dialog.
            if (!Input::WentDown(Key::Enter) || !Pointers::IsUncovered(Object())) return;
            Submitted.Raise(_text);
            if (!StaysOnSubmit) EndEdit();
            return;
        case Key::Escape:
            return EndEdit();
        case Key::Tab:
            return EditNextField(press.withShift ? -1 : 1);
        default:
            if (press.withControl) OnShortcut(press.key);
    }
}

// With EditsAtOnce, begins an edit whenever the field is in sight. Otherwise, only resumes an edit that a
// dialog has interrupted. Never takes the keyboard focus from another field or control.
void InputField::FollowSight() {
    const bool isInSight = CanBeUsed() && Pointers::IsUncovered(Object());
    const SceneObject* selected = Pointers::Selected();
    const bool isFree = !selected || selected == &Object() || !selected->Get<IKeyHandler>();
    const bool hasChanged = std::exchange(_isInSight, isInSight) != isInSight;
    const bool isNext = !lastEdited || lastEdited == this || !lastEdited->CanBeUsed() ||
                        !Pointers::IsUncovered(lastEdited->Object());
    const bool begins =
        hasChanged ? std::exchange(_waitsForSight, !isInSight && isFree) : EditsAtOnce && isInSight && isNext;
    if (begins && isFree && !_isEditing) BeginEdit();
}

// Selects the next field of the canvas in the order of the tree, or the previous one if `step` is -1. After
// the last field comes the first. Skips fields that a touch would not reach.
void InputField::EditNextField(int step) {
    const Canvas* canvas = Canvas::RootOf(Object());
    if (!canvas) return;
    std::vector<InputField*> fields = canvas->Object().GetAllBelow<InputField>();
    std::erase_if(fields, [](const InputField* field) {
        return !field->CanBeUsed() || !Pointers::IsUncovered(field->Object());
    });
    const auto own = std::ranges::find(fields, this);
    if (own == fields.end() || fields.size() < 2) return;
    InputField& next = *fields[(own - fields.begin() + step + fields.size()) % fields.size()];
    next.BeginEdit();
    next.SelectAll();
}

void InputField::OnText(std::string_view text) {
    if (_isEditing) ReplaceSelection(text);
}

// Replaces the selection with what the player has typed. If all of that is refused, the selection stays as it
// is.
void InputField::ReplaceSelection(std::string_view typed) {
    const size_t begin = std::min(_caret, _anchor);
    std::string text = std::string(_text).erase(begin, SelectedText().size());
    size_t caret = begin;
    for (const std::string_view character : Characters(typed))
        if (Insert(character, text, caret)) caret += character.size();
    if (!typed.empty() && caret == begin) return;

    SetText(text);
    if (_text == text) MoveCaret(caret, false);  // unless a listener has set another text
}

bool InputField::Insert(std::string_view character, std::string& text, size_t position) const {
    if (CharacterLimit > 0 && CountCodePoints(text) + CountCodePoints(character) > CharacterLimit)
        return false;
    for (size_t next = 0; next < character.size();) {
        const size_t first = next;
        UChar32 codePoint;  // negative if the bytes are no UTF-8
        U8_NEXT(character.data(), next, character.size(), codePoint);
        if (IsControlCharacter(codePoint) || !Accepts(text, codePoint)) {
            text.erase(position, first);
            return false;
        }
        text.insert(position + first, character.substr(first, next - first));
    }
    return true;
}

void InputField::Erase(size_t otherEnd) {
    if (_caret == _anchor) _anchor = otherEnd;
    ReplaceSelection("");
}

void InputField::OnShortcut(Key key) {
    if (key == Key::A) SelectAll();
    if (key == Key::V) Paste();
    if ((key != Key::C && key != Key::X) || _caret == _anchor) return;
    Clipboard::SetText(std::string(SelectedText()));
    if (key == Key::X) ReplaceSelection("");
}

// If the pasted text becomes the whole text of the field, leaves out the blanks around it, which are easily
// copied together with a code or an address.
void InputField::Paste() {
    constexpr std::string_view kBlanks = " \t\r\n";
    const std::string copied = Clipboard::Text();
    std::string_view text = copied;
    if (SelectedText().size() == _text.size()) {
        text.remove_prefix(std::min(text.find_first_not_of(kBlanks), text.size()));
        text = text.substr(0, text.find_last_not_of(kBlanks) + 1);
    }
    if (!text.empty()) ReplaceSelection(text);
}

void InputField::SelectWord() { std::tie(_anchor, _caret) = WordAt(_text, _caret); }

void InputField::MoveCaret(size_t position, bool selects) {
    _caret = std::min(position, _text.size());
    if (!selects) _anchor = _caret;
    _caretMovedAt = Time::Real();
}

void InputField::MoveCaretTo(Vector2 screen, bool selects) {
    if (!_isEditing || !TextLabel || !_composed.empty()) return;
    if (const std::optional<Vector2> point = Canvas::ScreenToLocal(TextLabel->Object(), screen))
        MoveCaret(TextLabel->Layout().OffsetAt(*point), selects);
}

// Updates the label. If an input method is composing a text, that text is shown where it will be inserted.
void InputField::ShowText() {
    std::string text = _text;
    if (!_composed.empty()) text.replace(std::min(_caret, _anchor), SelectedText().size(), _composed);
    if (Placeholder) Placeholder->SetActive(text.empty());
    if (!TextLabel) return;
    TextFormat format = TextLabel->Format();
    format.markup = false;
    format.wraps = false;
    format.overflow = TextOverflow::Show;
    TextLabel->SetFormat(format);
    TextLabel->SetText(text);
}

// Removes the caret, and moves the label back to its own position.
void InputField::HideCaret() {
    if (!_caretGraphic) return;
    DestroyNow(_caretGraphic->Object());
    SceneObject& label = TextLabel->Object();
    label.SetAnchoredPosition(label.AnchoredPosition() - Vector2{std::exchange(_scrolled, 0), 0});
}

void InputField::ShowCaret() {
    if (!_caretGraphic) {
        SceneObject& object = SceneObject::Create("caret", &TextLabel->Object());
        object.SetPivot(TextLabel->Object().Pivot());
        object.SetAnchors({0, 0}, {1, 1});
        object.SetOffsets({}, {});
        _caretGraphic = object.Add<CaretGraphic>();
    }
    const TextLayout& layout = TextLabel->Layout();
    const auto [begin, end] = std::minmax(_caret, _anchor);
    Rect caret = layout.CaretAt(_composed.empty() ? _caret : begin + _composed.size());
    caret.width = kCaretWidth;
    KeepInSight(caret);
    Composition::ShowListAt(OnScreen(TextLabel->Object(), caret));
    if (!_composed.empty()) return ShowComposition(begin, caret);

    const bool isLit = std::fmod(Time::Real() - _caretMovedAt, kBlinkPeriod) < kBlinkPeriod / 2;
    _caretGraphic->SetRects(begin == end ? std::vector{caret} : layout.RectsOf(begin, end));
    _caretGraphic->SetColor(begin != end ? SelectionColor : isLit ? TextLabel->Color() : kClear);
}

// Underlines the text that an input method is composing. The caret doesn't blink meanwhile.
void InputField::ShowComposition(size_t begin, Rect caret) {
    std::vector<Rect> rects = TextLabel->Layout().RectsOf(begin, begin + _composed.size());
    for (Rect& line : rects)
        line.height = kCaretWidth;
    rects.push_back(caret);
    _caretGraphic->SetRects(rects);
    _caretGraphic->SetColor(TextLabel->Color());
}

// Moves the label just far enough to show the caret, and back if the text has become shorter.
void InputField::KeepInSight(Rect caret) {
    SceneObject& label = TextLabel->Object();
    const Rect view = label.LocalRect();
    const Rect last = TextLabel->Layout().CaretAt(TextLabel->Text().size());
    float scrolled = std::max(_scrolled, std::min(view.Max().x - last.x - kCaretWidth, 0.0f));
    scrolled = std::max(std::min(scrolled, view.Max().x - caret.Max().x), view.x - caret.x);
    if (scrolled == _scrolled) return;
    label.SetAnchoredPosition(label.AnchoredPosition() +
                              Vector2{scrolled - std::exchange(_scrolled, scrolled), 0});
}

}  // namespace Engine
