#include "engine/controls/Button.h"
#include "engine/controls/Slider.h"
#include "engine/fields/FieldList.h"
#include "engine/pointer/Touch_testing.h"
#include "engine/ui/CanvasGroup.h"

namespace Engine {
namespace {

using testing::ElementsAre;

class ControlsTest : public TouchTest {
  protected:
    SceneObject& control = Box("control", screen, {100, 100, 400, 100});
};

TEST_F(ControlsTest, AButtonShowsItsStateAndClicksOnlyWhileItIsInteractable) {
    Button& button = control.Add<Button>();
    int clicks = 0;
    button.Clicked.Listen([&] { ++clicks; });
    auto tintAfterAWhile = [&] { return hand.Wait(0.2f), control.Get<Graphic>()->Tint; };

    hand.Press({300, 150});
    EXPECT_EQ(tintAfterAWhile(), button.PressedTint);
    hand.MoveTo({900, 900});
    EXPECT_EQ(tintAfterAWhile(), button.NormalTint);
    hand.MoveTo({300, 150});
    hand.Release();
    EXPECT_EQ(tintAfterAWhile(), button.HighlightedTint);
    EXPECT_EQ(clicks, 1);

    screen.Add<CanvasGroup>().IsInteractable = false;
    hand.Tap("control");
    hand.PressKey(Key::Enter);
    EXPECT_EQ(tintAfterAWhile(), button.DisabledTint);
    EXPECT_EQ(clicks, 1);
}

TEST_F(ControlsTest, EnterSubmitsTheSelectedControlUnlessItIsCovered) {
    Toggle& toggle = control.Add<Toggle>();
    toggle.ShownWhenOn = Box("tick", control, {0, 0, 50, 50});
    std::vector<bool> values;
    toggle.ValueChanged.Listen([&](bool isOn) { values.push_back(isOn); });
    hand.Press({300, 150});
    hand.MoveTo({900, 900});
    hand.Release();
    hand.PressKey(Key::Enter);
    EXPECT_FALSE(toggle.IsOn()) << "a press that slips off doesn't select the control";
    hand.Tap("control");
    EXPECT_TRUE(toggle.ShownWhenOn->IsActive());
    hand.PressKey(Key::Enter);
    EXPECT_FALSE(toggle.ShownWhenOn->IsActive());

    SceneObject& veil = Box("veil", screen, {0, 0, 1000, 1000});
    hand.PressKey(Key::Enter);
    hand.Tap("veil");
    veil.SetActive(false);
    hand.PressKey(Key::Enter);
    EXPECT_THAT(values, ElementsAre(true, false));
}

TEST_F(ControlsTest, ASliderJumpsToATapAndIsHeldByItsHandle) {
    Slider& slider = control.Add<Slider>();
    slider.Handle = Box("handle", control, {-20, 0, 40, 100});
    slider.WholeNumbers = true;
    slider.SetRange(100, 500);
    std::vector<float> values;
    slider.ValueChanged.Listen([&](float value) { values.push_back(value); });

    hand.Tap(Vector2{300.2f, 150});
    EXPECT_EQ(Hand::PointOf("handle").x, 300);
    hand.Press({315, 150});
    hand.MoveTo({317, 150});
    hand.MoveTo({990, 900});
    hand.Release();
    hand.PressKey(Key::Left);
    slider.SetRange(0, 10);
    EXPECT_THAT(values, ElementsAre(300, 302, 500, 499, 10));
}

}  // namespace
}  // namespace Engine
