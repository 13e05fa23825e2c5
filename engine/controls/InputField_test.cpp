#include "engine/controls/InputField.h"

#include <tuple>

#include "engine/controls/Button.h"
#include "engine/fields/FieldList.h"
#include "engine/platform/Clipboard.h"
#include "engine/platform/Composition.h"
#include "engine/pointer/Touch_testing.h"
#include "engine/text/Font_testing.h"

namespace Engine {
namespace {

class FieldWithoutDigits final : public InputField {
    bool Accepts(std::string_view, char32_t character) const override {
        return character < '0' || character > '9';
    }
};

class InputFieldTest : public TouchTest {
  protected:
    InputFieldTest() {
        SceneObject& text = SceneObject::Create("text", &field.Object());
        text.SetSize({300, 60});
        field.TextLabel = text.Add<Label>();
        field.TextLabel->Set(&TextFormat::font, TestFont());
        field.TextLabel->Set(&TextFormat::align, TextAlign::Left);
        field.Placeholder = SceneObject::Create("hint", &field.Object());
        field.Submitted.Listen([this](const std::string& text) { log += "submit:" + text + " "; });
        field.EditEnded.Listen([this](const std::string& text) { log += "end:" + text + " "; });
        hand.Tap("field");
    }

    ~InputFieldTest() override { field.EndEdit(); }

    float CaretOnScreen() const {
        return field.TextLabel->Object().ToWorld(field.TextLabel->Layout().CaretAt(field.Caret()).Min()).x;
    }

    InputField& field = Box("field", screen, {100, 100, 300, 60}).Add<FieldWithoutDigits>();
    std::string log;
};

TEST_F(InputFieldTest, EditsWholeCharactersAndShowsTagsAsTheyAreTyped) {
    hand.Type("<b>я😀z");
    EXPECT_FALSE(field.Placeholder->IsActive());
    EXPECT_FALSE(field.TextLabel->Format().markup);
    hand.PressKey(Key::Left);
    hand.PressKey(Key::Backspace);
    hand.PressKey(Key::Left, Key::LeftShift);
    EXPECT_EQ(field.SelectedText(), "я");
    hand.Type("é");
    hand.PressKey(Key::Home);
    hand.PressKey(Key::Backspace);
    hand.PressKey(Key::Delete);
    EXPECT_EQ(Hand::Read("field"), "b>éz");
}

TEST_F(InputFieldTest, MovesOverAndDeletesCharactersOfSeveralCodePointsAtOnce) {
    for (std::string character : {"👨‍👩‍👧‍👦", "🇪🇸", "👍🏽", "e\u0301", "नि"}) {
        field.SetText("a" + character);
        hand.PressKey(Key::Left);
        EXPECT_EQ(field.Caret(), 1u) << character;
        hand.PressKey(Key::Right);
        hand.PressKey(Key::Backspace);
        EXPECT_EQ(field.Text(), "a") << character;
    }
}

TEST_F(InputFieldTest, TheControlKeyMovesByWordsAndADoubleClickSelectsAWord) {
    field.SetText("Plant it, now");
    for (size_t begin : {10, 6, 0}) {
        hand.PressKey(Key::Left, Key::LeftControl);
        EXPECT_EQ(field.Caret(), begin);
    }
    hand.PressKey(Key::Right, Key::LeftControl);
    EXPECT_EQ(field.Caret(), 5u);
    hand.PressKey(Key::End);
    hand.PressKey(Key::Backspace, Key::LeftControl);
    EXPECT_EQ(field.Text(), "Plant it, ");

    hand.Wait(1);
    hand.Tap(Vector2{130, 130});
    EXPECT_EQ(field.SelectedText(), "");
    hand.Tap(Vector2{130, 130});
    EXPECT_EQ(field.SelectedText(), "Plant");
}

TEST_F(InputFieldTest, EditsAtOnceOnlyWhenItIsInSight) {
    field.EditsAtOnce = true;
    field.Object().SetActive(false);
    SceneObject& lid = Box("lid", screen, {0, 0, 1000, 1000});
    field.Object().SetActive(true);
    hand.Wait(0.1f);
    EXPECT_FALSE(field.IsEditing());
    lid.SetActive(false);
    hand.Wait(0.1f);
    EXPECT_TRUE(field.IsEditing());
}

TEST_F(InputFieldTest, ForgetsItsSelectionWhenItIsDeactivated) {
    field.SetText("Moss");
    field.SelectAll();
    field.Object().SetActive(false);
    field.Object().SetActive(true);
    field.BeginEdit();
    hand.Type("y");
    EXPECT_EQ(field.Text(), "Mossy");
}

TEST_F(InputFieldTest, WithEditsAtOnceATapBesideItDoesNotEndTheEdit) {
    for (const bool editsAtOnce : {false, true}) {
        field.EditsAtOnce = editsAtOnce;
        field.BeginEdit();
        hand.Tap(Vector2{900, 900});
        hand.Wait(0.1f);
        EXPECT_EQ(field.IsEditing(), editsAtOnce);
    }
}

TEST_F(InputFieldTest, WithEditsAtOnceTheFieldThatWasEditedLastGoesOnAfterATapBesideIt) {
    field.EditsAtOnce = true;
    InputField& other = Box("other", screen, {100, 700, 300, 60}).Add<InputField>();
    other.EditsAtOnce = true;
    for (InputField* edited : {&other, &field}) {
        edited->BeginEdit();
        hand.Tap(Vector2{900, 900});
        hand.Wait(0.1f);
        EXPECT_TRUE(edited->IsEditing());
    }
    other.BeginEdit();
    other.Object().SetActive(false);
    hand.Wait(0.1f);
    EXPECT_TRUE(field.IsEditing());
    other.Object().SetActive(true);
    hand.Wait(0.1f);
    EXPECT_TRUE(field.IsEditing());
}

TEST_F(InputFieldTest, GetsTheFocusBackAfterADialogUnlessAnotherFieldHasIt) {
    InputField& other = Box("other", screen, {100, 700, 300, 60}).Add<InputField>();
    SceneObject& dialog = Box("dialog", screen, {0, 0, 600, 600});
    dialog.Add<Button>();
    // When the dialog closes, the field gets the focus back if EditsAtOnce is set, or if the player had begun
    // to edit the field before the dialog appeared.
    for (const auto& [editsAtOnce, isBegun, takes] :
         {std::tuple{false, true, ""}, {true, false, ""}, {false, false, ""}, {false, true, "other"}}) {
        field.EditsAtOnce = editsAtOnce;
        dialog.SetActive(false);
        hand.Wait(0.1f);
        isBegun ? field.BeginEdit() : field.EndEdit();
        dialog.SetActive(true);
        hand.Wait(0.1f);
        hand.Tap("dialog");
        EXPECT_FALSE(field.IsEditing());
        if (*takes) hand.Tap(takes);
        dialog.SetActive(false);
        hand.Wait(0.1f);
        EXPECT_EQ(field.IsEditing(), !*takes && (editsAtOnce || isBegun)) << editsAtOnce << isBegun << takes;
    }
    other.EndEdit();
}

TEST_F(InputFieldTest, LeavesTheFocusToTheFieldThatHadItWhenADialogCoveredBoth) {
    field.EditsAtOnce = true;
    InputField& other = Box("other", screen, {100, 700, 300, 60}).Add<InputField>();
    SceneObject& dialog = Box("dialog", screen, {0, 0, 1000, 1000});
    dialog.Add<Button>();
    dialog.SetActive(false);
    hand.Tap("other");
    for (int time = 0; time < 2; ++time) {
        dialog.SetActive(true);
        hand.Wait(0.1f);
        hand.Tap("dialog");
        dialog.SetActive(false);
        hand.Wait(0.1f);
        EXPECT_TRUE(other.IsEditing() && !field.IsEditing()) << time;
    }
    other.EndEdit();
}

TEST_F(InputFieldTest, GetsTheFocusBackFromTheFieldOfADialogEvenIfAnotherFieldEditsAtOnce) {
    field.EditsAtOnce = true;
    InputField& interrupted = Box("interrupted", screen, {100, 700, 300, 60}).Add<InputField>();
    interrupted.EditsAtOnce = true;
    SceneObject& dialog = Box("dialog", screen, {0, 0, 1000, 1000});
    Box("answer", dialog, {100, 200, 300, 60}).Add<InputField>();
    dialog.SetActive(false);
    hand.Tap("interrupted");
    dialog.SetActive(true);
    hand.Wait(0.1f);
    hand.Tap("answer");
    dialog.SetActive(false);
    hand.Wait(0.1f);
    EXPECT_TRUE(interrupted.IsEditing());
}

TEST_F(InputFieldTest, TheTabKeyLeadsToTheNextFieldThatCanBeTouched) {
    InputField& covered = Box("covered", screen, {100, 200, 300, 60}).Add<InputField>();
    Box("lid", screen, {100, 200, 300, 60});
    InputField& last = Box("last", screen, {100, 300, 300, 60}).Add<InputField>();
    last.SetText("old");
    hand.PressKey(Key::Tab);
    EXPECT_TRUE(last.IsEditing() && !field.IsEditing() && !covered.IsEditing());
    hand.Type("new");
    EXPECT_EQ(last.Text(), "new");
    for (const Key modifier : {Key::None, Key::LeftShift}) {
        hand.PressKey(Key::Tab, modifier);
        EXPECT_EQ(field.IsEditing(), modifier == Key::None);
    }
    last.EndEdit();
}

TEST_F(InputFieldTest, ShowsTheTextThatAnInputMethodComposes) {
    field.SetText("ab");
    hand.PressKey(Key::Left);
    Composition::SetText("にほ");
    hand.PressKey(Key::Backspace);  // goes to the input method, not to the field
    EXPECT_EQ(field.TextLabel->Text(), "aにほb");
    EXPECT_EQ(field.Text(), "ab");
    Composition::SetText("");
    hand.Type("日本");
    EXPECT_EQ(field.TextLabel->Text(), "a日本b");
}

TEST_F(InputFieldTest, ValidatesWhatIsTypedAndPasted) {
    field.CharacterLimit = 4;
    Clipboard::SetText(
        "a1\n\xff"
        "é😀bcd");
    hand.PressKey(Key::V, Key::LeftControl);
    EXPECT_EQ(field.Text(), "aé😀b");
    hand.PressKey(Key::A, Key::LeftControl);
    hand.Type("7");
    hand.PressKey(Key::X, Key::LeftControl);
    EXPECT_EQ(Clipboard::Text(), "aé😀b");
    EXPECT_EQ(field.Text(), "");
    EXPECT_TRUE(field.Placeholder->IsActive());
}

TEST_F(InputFieldTest, OmitsBlanksAroundAPastedTextUnlessItJoinsAnother) {
    field.CharacterLimit = 6;
    Clipboard::SetText(" \tab \n");
    for (int paste = 0; paste < 2; ++paste) {
        hand.PressKey(Key::A, Key::LeftControl);
        hand.PressKey(Key::V, Key::LeftControl);
        EXPECT_EQ(field.Text(), "ab");
    }
    hand.PressKey(Key::V, Key::LeftControl);
    EXPECT_EQ(field.Text(), "ab ab ");
}

TEST_F(InputFieldTest, AnEditEndsByEnterByATapElsewhereAndWhenTheFieldIsDeactivated) {
    hand.Type("a");
    hand.PressKey(Key::Enter);
    hand.Tap("field");
    hand.Type("b");
    hand.Tap(Vector2{900, 900});
    EXPECT_THROW(hand.Type("c"), std::runtime_error);
    field.BeginEdit();
    field.Object().SetActive(false);
    EXPECT_EQ(log, "submit:a end:a end:ab end:ab ");

    field.Object().SetActive(true);
    field.StaysOnSubmit = true;
    field.BeginEdit();
    hand.PressKey(Key::Enter);
    hand.Type("c");
    EXPECT_EQ(field.Text(), "abc");
}

TEST_F(InputFieldTest, AHeldEnterSubmitsOnceAndNeverWhileADialogCoversTheField) {
    field.StaysOnSubmit = true;
    for (int repeat = 0; repeat < 3; ++repeat) {
        Input::Post({.kind = InputEvent::Kind::KeyDown, .key = Key::Enter});
        Step(0.1f);
    }
    Input::Post({.kind = InputEvent::Kind::KeyUp, .key = Key::Enter});
    Step(0.1f);
    Box("dialog", screen, {0, 0, 600, 600});
    hand.PressKey(Key::Enter);
    EXPECT_EQ(log, "submit: ");
}

TEST_F(InputFieldTest, KeepsTheCaretInSightAndSelectsByDragging) {
    hand.Type("a text that is far too long for the field");
    EXPECT_NEAR(CaretOnScreen(), 397, 1);
    hand.PressKey(Key::Home);
    EXPECT_NEAR(CaretOnScreen(), 100, 1);
    hand.Drag({101, 130}, {field.TextLabel->Layout().CaretAt(6).x + 150, 0});
    EXPECT_EQ(field.SelectedText(), "a text");
}

}  // namespace
}  // namespace Engine
