#include "engine/controls/InputField.h"

#include <unicode/utf8.h>

#include <algorithm>
#include <cmath>

#include "engine/core/Time.h"
#include "engine/fields/NamedClass.h"
#include "engine/platform/Clipboard.h"
#include "engine/pointer/Pointers.h"
#include "engine/ui/Canvas.h"

namespace Engine {

AUTHORED(InputField);

namespace {

constexpr float kCaretWidth = 3;
constexpr double kBlinkPeriod = 1.1;

size_t NextCharacter(std::string_view text, size_t position) {
    if (position < text.size()) ++position;
    while (position < text.size() && U8_IS_TRAIL(text[position]))
        ++position;
    return position;
}

size_t PreviousCharacter(std::string_view text, size_t position) {
    if (position > 0) --position;
    while (position > 0 && U8_IS_TRAIL(text[position]))
        --position;
    return position;
}

int CountCharacters(std::string_view text) {
    return static_cast<int>(std::ranges::count_if(text, [](char byte) { return !U8_IS_TRAIL(byte); }));
}

bool IsControlCharacter(UChar32 character) {
    return character < 0x20 || (character >= 0x7f && character < 0xa0);
}

// One rectangle for each line that has some of the bytes.
std::vector<Rect> RectsOfRange(const TextLayout& layout, size_t begin, size_t end) {
    std::vector<Rect> rects;
    for (const TextLine& line : layout.lines) {
        if (line.end <= begin || line.begin >= end) continue;
        const float left = begin > line.begin ? layout.CaretAt(begin).x : line.rect.x;
        const float right = end < line.end ? layout.CaretAt(end).x : line.rect.Max().x;
        rects.push_back({left, line.rect.y, right - left, line.rect.height});
    }
    return rects;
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
    ShowText();
}

void InputField::OnDisabled() {
    EndEdit();
    Selectable::OnDisabled();
}

void InputField::OnLateFrame() {
    Selectable::OnLateFrame();
    if (_isEditing && !IsInteractable()) EndEdit();
    if (!TextLabel || (!_isEditing && !_caretGraphic)) return;
    if (!_isEditing) {
        DestroyNow(_caretGraphic->Object());
        SceneObject& label = TextLabel->Object();
        return label.SetAnchoredPosition(label.AnchoredPosition() - std::exchange(_scrolled, {}));
    }
    if (!_caretGraphic) {
        SceneObject& caret = SceneObject::Create("caret", &TextLabel->Object());
        caret.SetPivot(TextLabel->Object().Pivot());
        caret.SetAnchors({0, 0}, {1, 1});
        caret.SetOffsets({}, {});
        _caretGraphic = caret.Add<CaretGraphic>();
    }

    const TextLayout& layout = TextLabel->Layout();
    Rect caret = layout.CaretAt(_caret);
    caret.width = kCaretWidth;
    KeepInSight(caret);
    const auto [begin, end] = std::minmax(_caret, _anchor);
    const bool isLit = std::fmod(Time::Real() - _caretMovedAt, kBlinkPeriod) < kBlinkPeriod / 2;
    _caretGraphic->SetRects(begin == end ? std::vector{caret} : RectsOfRange(layout, begin, end));
    _caretGraphic->SetColor(begin != end ? SelectionColor : isLit ? TextLabel->Color() : kClear);
}

void InputField::OnSelect(const PointerEvent&) {
    _isEditing = CanBeUsed();
    _caretMovedAt = Time::Real();
}

void InputField::OnDeselect(const PointerEvent&) {
    if (std::exchange(_isEditing, false)) EditEnded.Raise(_text);
}

void InputField::OnPointerDown(const PointerEvent& event) {
    Selectable::OnPointerDown(event);
    MoveCaretTo(event.position, false);
}

void InputField::OnDrag(const PointerEvent& event) { MoveCaretTo(event.position, true); }

void InputField::OnKey(const KeyPress& press) {
    if (!_isEditing) return;
    if (press.withControl) return OnShortcut(press.key);
    const bool leavesSelection = _caret != _anchor && !press.withShift;
    switch (press.key) {
        case Key::Left:
            return MoveCaret(leavesSelection ? std::min(_caret, _anchor) : PreviousCharacter(_text, _caret),
                             press.withShift);
        case Key::Right:
            return MoveCaret(leavesSelection ? std::max(_caret, _anchor) : NextCharacter(_text, _caret),
                             press.withShift);
        case Key::Up:
            return MoveCaret(PositionInLine(-1), press.withShift);
        case Key::Down:
            return MoveCaret(PositionInLine(1), press.withShift);
        case Key::Home:
            return MoveCaret(0, press.withShift);
        case Key::End:
            return MoveCaret(_text.size(), press.withShift);
        case Key::Backspace:
            return Erase(PreviousCharacter(_text, _caret));
        case Key::Delete:
            return Erase(NextCharacter(_text, _caret));
        case Key::Enter:
            Submitted.Raise(_text);
            return EndEdit();
        case Key::Escape:
            return EndEdit();
        default:
            return;
    }
}

void InputField::OnText(std::string_view text) {
    if (_isEditing) ReplaceSelection(text);
}

// What is refused as a whole leaves the selection as it is.
void InputField::ReplaceSelection(std::string_view typed) {
    const size_t begin = std::min(_caret, _anchor);
    std::string text = std::string(_text).erase(begin, SelectedText().size());
    size_t caret = begin;
    int count = CountCharacters(text);
    for (size_t next = 0; next < typed.size() && (CharacterLimit <= 0 || count < CharacterLimit);) {
        const size_t first = next;
        UChar32 character;  // below 0 for what is no UTF-8
        U8_NEXT(typed.data(), next, typed.size(), character);
        if (IsControlCharacter(character) || !Accepts(text, character)) continue;
        text.insert(caret, typed.substr(first, next - first));
        caret += next - first;
        ++count;
    }
    if (!typed.empty() && caret == begin) return;

    SetText(text);
    if (_text == text) MoveCaret(caret, false);  // unless a listener has put another in
}

void InputField::Erase(size_t otherEnd) {
    if (_caret == _anchor) _anchor = otherEnd;
    ReplaceSelection("");
}

void InputField::OnShortcut(Key key) {
    if (key == Key::A) SelectAll();
    if (key == Key::V && !Clipboard::Text().empty()) ReplaceSelection(Clipboard::Text());
    if ((key != Key::C && key != Key::X) || _caret == _anchor) return;
    Clipboard::SetText(std::string(SelectedText()));
    if (key == Key::X) ReplaceSelection("");
}

void InputField::MoveCaret(size_t position, bool selects) {
    _caret = std::min(position, _text.size());
    if (!selects) _anchor = _caret;
    _caretMovedAt = Time::Real();
}

void InputField::MoveCaretTo(Vector2 screen, bool selects) {
    if (!_isEditing || !TextLabel) return;
    if (const std::optional<Vector2> point = Canvas::ScreenToLocal(TextLabel->Object(), screen))
        MoveCaret(TextLabel->Layout().OffsetAt(*point), selects);
}

size_t InputField::PositionInLine(int linesDown) const {
    if (!TextLabel) return _caret;
    const Rect caret = TextLabel->Layout().CaretAt(_caret);
    return TextLabel->Layout().OffsetAt(caret.Center() - Vector2{0, linesDown * caret.height});
}

void InputField::ShowText() {
    if (Placeholder) Placeholder->SetActive(_text.empty());
    if (!TextLabel) return;
    TextFormat format = TextLabel->Format();
    format.markup = false;
    format.wraps = Wraps;
    format.overflow = TextOverflow::Show;
    TextLabel->SetFormat(format);
    TextLabel->SetText(_text);
}

// Moves the label no further than the caret needs, and back as far as the text has become shorter.
void InputField::KeepInSight(Rect caret) {
    SceneObject& label = TextLabel->Object();
    const Rect view = label.LocalRect();
    const Rect last = TextLabel->Layout().CaretAt(_text.size());
    Vector2 scrolled = _scrolled;
    if (Wraps) {
        scrolled.y = std::min(scrolled.y, std::max(view.y - last.y, 0.0f));
        scrolled.y = std::min(std::max(scrolled.y, view.y - caret.y), view.Max().y - caret.Max().y);
    } else {
        scrolled.x = std::max(scrolled.x, std::min(view.Max().x - last.x - kCaretWidth, 0.0f));
        scrolled.x = std::max(std::min(scrolled.x, view.Max().x - caret.Max().x), view.x - caret.x);
    }
    if (scrolled == _scrolled) return;
    label.SetAnchoredPosition(label.AnchoredPosition() + scrolled - std::exchange(_scrolled, scrolled));
}

}  // namespace Engine
