#include "client/ui/animation/AnimLink.h"
#include "client/ui/animation/ProgrammaticAnimation.h"
#include "client/ui/kit/Kit_testing.h"
#include "client/ui/motion/ProgressBarBinder.h"
#include "client/ui/motion/StateHooks.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"

namespace Tallow {
namespace {

class Motion : public KitTest {
  protected:
    static void SetUpTestSuite() {
        Engine::Assets::AddJson(
            "test.Slide", R"({"type": "Clip", "linear": true, "parts": {"@": {"x": [[0, 0], [1, 100]]}}})");
        Engine::Assets::AddJson("test.Door", R"({"type": "AnimatorGraph", "states": [
            {"name": "Shut", "scripts": {"StateHookSignal": {}}, "transitions": [{"to": "Open", "if": [["isOpen", true]]}]},
            {"name": "Open", "scripts": {"StateHookSignal": {"ActAsStateMachine": true, "StateMachineName": "Inside"}}}]})");
    }

    // Shows an image of 200 by 100 in the middle of the screen, with these components.
    void ShowImage(const std::string& components) {
        Show(R"({"size": [200, 100], "components": [{"type": "UIImage"}, {"type": "CanvasGroup"}, )" +
             components + "]}");
    }
    void Play() {
        completions = 0;
        The<ProgrammaticAnimation>().PlayThen([this] { ++completions; });
    }
    static void Pass(float seconds) { Settle(static_cast<int>(std::lround(seconds / kFrame))); }
    float Scale() const { return shown->LocalScale().x; }
    float Alpha() { return The<Engine::UIImage>().Color().a; }
    float X() const { return shown->AnchoredPosition().x; }

    int completions = 0;
};

TEST_F(Motion, AnimationsRunTheirCourseAndReportTheirEnd) {
    const struct {
        const char* component;
        std::function<float()> read;
        float midTime, midValue, endTime, endValue, skippedValue;
    } cases[] = {
        {R"("ScalePop", "_scaleToTarget": 3, "_endScaleTarget": 2)", [&] { return Scale(); }, 0.5f, 3, 1.1f,
         2, 2},
        {R"("AnimScaleTo", "_endScaleTarget": 4, "_animTime": 1)", [&] { return Scale(); }, 0.5f, 2, 1.1f, 4,
         4},
        {R"("Translate", "_translation": [10, 0, 0])", [&] { return X(); }, 1.5f, 5, 2.1f, 10, 5},
        {R"("FadeInOutLifetime", "_targetGraphics": ["@"], "_playOnEnable": false)", [&] { return Alpha(); },
         1.5f, 0.5f, 3.3f, 0, 0.5f},
        {R"("FadeOutLifetime", "_targetGraphics": ["@"])", [&] { return Alpha(); }, 1.5f, 0.5f, 2.1f, 1,
         0.5f},
    };
    for (const auto& [component, read, midTime, midValue, endTime, endValue, skippedValue] : cases) {
        for (bool skips : {false, true}) {
            ShowImage(std::string("{\"type\": ") + component + '}');
            Play();
            Pass(midTime);
            EXPECT_NEAR(read(), midValue, midValue * 0.1f) << component;
            EXPECT_EQ(completions, 0) << component;
            skips ? The<ProgrammaticAnimation>().Skip() : Pass(endTime - midTime);
            const float expected = skips ? skippedValue : endValue;
            EXPECT_NEAR(read(), expected, expected * 0.1f) << component << skips;
            EXPECT_EQ(completions, 1) << component << skips;
        }
    }
}

TEST_F(Motion, ASheetSlidesInFromJustBeyondItsEdge) {
    ShowImage(R"({"type": "SlideInOutAnimation", "_location": "Bottom"})");
    Play();
    EXPECT_NEAR(Engine::Canvas::ScreenRectOf(*shown).Max().y, 0, 0.01f);
    Pass(0.4f);
    EXPECT_NEAR(shown->AnchoredPosition().y, 0, 0.01f);
    EXPECT_EQ(completions, 1);
}

TEST_F(Motion, ASheetThatSlidesInArrivesAlsoIfTheWindowChangesItsSizeMeanwhile) {
    ShowImage(R"({"type": "SlideInOutAnimation", "_location": "Bottom"})");
    Play();
    Pass(0.1f);
    Engine::Screen::Resize(1024, 768);
    Pass(0.3f);
    EXPECT_LT(shown->AnchoredPosition().Length(), 0.01f);
}

TEST_F(Motion, APingShowsOnlyWhileItPlays) {
    Show(R"({"components": [{"type": "Pinger", "_image": "@ring", "_pingTime": 1, "_targetScale": [2, 2, 2]}],
             "children": [{"id": "ring", "components": [{"type": "UIImage"}]}]})");
    EXPECT_FALSE(IsShown("ring"));
    Play();
    EXPECT_TRUE(IsShown("ring"));
    The<ProgrammaticAnimation>().Skip();
    EXPECT_FALSE(IsShown("ring"));
    EXPECT_EQ(completions, 1);
}

TEST_F(Motion, AWheelStopsAtItsSlotAndThenSendsItsAction) {
    IntModel& slot = Add<IntModel>("Slot", 1);
    provider->Hear({"Won"});
    ShowImage(R"({"type": "SpinnerWheelAnimation", "_totalTime": 1},
                 {"type": "SpinWheelBinder", "DataKey": "Slot", "_spinnerWheelAnimation": "@", "_spinSlots": 8,
                  "_delayBetweenSpinAnimationAndCompleteAction": 0.5, "_animationCompletedAction": "Won"})");
    Pass(2);
    slot.SetValue(3);
    Pass(1.2f);
    const Engine::Vector3 pointer = shown->LocalRotation() * Engine::Vector3{1, 0, 0};
    EXPECT_NEAR(std::atan2(pointer.y, pointer.x) * 57.29578f, 135, 0.1f);
    EXPECT_EQ(provider->TakeHeard(), "");
    Pass(0.5f);
    EXPECT_EQ(provider->TakeHeard(), "Won");
}

TEST_F(Motion, AClipPlaysWhenItsNumberRisesAndIsLeftAtItsEnd) {
    IntModel& stars = Add<IntModel>("Stars", 3);
    ShowImage(
        R"({"type": "ClipPlayer"}, {"type": "LegacyAnimationBinder", "DataKey": "Stars", "_clipToPlay": "test.Slide",
                                          "_playCondition": "ValueIncreased", "_propertyChangeOnly": true})");
    stars.SetValue(2);
    Pass(0.5f);
    EXPECT_EQ(X(), 0);
    stars.SetValue(3);
    Pass(0.5f);
    EXPECT_NEAR(X(), 50, 7);
    shown->SetActive(false);
    EXPECT_NEAR(X(), 100, 0.01f);
}

TEST_F(Motion, AnAnimatorFollowsItsModelAndTellsItsListeners) {
    struct Recorder : Larkhill::Object {
        void Hear(const AnimatorEventArgs& args) { heard += args.IsSubState() ? "machine " : "state "; }
        std::string heard;
    } recorder;
    BoolModel& isOpen = Add<BoolModel>("IsOpen");
    ShowImage(R"({"type": "Animator", "graph": "test.Door"},
                 {"type": "SimpleAnimatorBinder", "DataKey": "IsOpen", "_animationParameters": [["isOpen", "Boolean"]]})");
    StateHookListener hooks;
    hooks.RegisterAgainstAnimator(&The<Engine::Animator>());
    hooks.RegisterAgainstAnimator(&The<Engine::Animator>());
    Subscribe<&Recorder::Hear>(hooks.Exited(Engine::Animator::Hash("Shut")), &recorder);
    Subscribe<&Recorder::Hear>(hooks.Entered(Engine::Animator::Hash("Inside")), &recorder);
    isOpen.SetValue(true);
    Settle();
    EXPECT_EQ(recorder.heard, "state machine ");
}

TEST_F(Motion, TheDurationOfAFillIsProportionalToItsEndDividedByItsStart) {
    Add<IntModel>("Value", 50);
    Add<IntModel>("Max", 100);
    Add<IntModel>("Start", 20);
    auto width = [](const char* name) { return Engine::Hand::Find(name).Size().x; };
    for (int ending = 0; ending < 3; ++ending) {
        Show(R"({"size": [1000, 40], "components": [{"type": "ProgressBarBinder", "UseMultipleDataKeys": true,
            "DataKeyList": ["Value", "Max", "Start"], "_frontFillImage": "@front", "_backFillImage": "@back", "_showDelta": true,
            "_easeType": "Linear", "_tweenFactor": 1, "_animateOnFirstSet": true, "_audioEndEvent": "ui_fill_end"}], "children": [
            {"id": "back", "size": [0, 40], "components": [{"type": "UIImage"}]}, {"id": "front", "size": [0, 40], "components": [{"type": "UIImage"}]}]})");
        Pass(1.15f);
        EXPECT_NEAR(width("front"), 350, 8);
        EXPECT_EQ(width("back"), 500);
        if (ending == 2) continue;  // the test ends, and destroys the bar while it fills
        ending == 0 ? Pass(1.35f) : The<ProgressBarBinder>().ResetTweens();
        EXPECT_EQ(width("front"), 500);
        EXPECT_FALSE(The<ProgressBarBinder>().IsPlaying());
    }
}

TEST_F(Motion, AMarkPlaysWhenTheFillReachesItAndIsSkippedIfTheFillIsAlreadyBeyondIt) {
    Add<IntModel>("Value", 100);
    Add<IntModel>("Max", 100);
    Add<IntModel>("Start", 0);
    Add<FloatModel>("Mark", 0.5f);
    Show(
        R"({"id": "bar", "size": [1000, 40], "components": [{"type": "ProgressBarBinder", "UseMultipleDataKeys": true,
        "DataKeyList": ["Value", "Max", "Start"], "_frontFillImage": "@front", "_easeType": "Linear", "_tweenFactor": 2,
        "_animateOnFirstSet": true}], "children": [
        {"id": "front", "size": [0, 40], "components": [{"type": "UIImage"}]},
        {"id": "mark", "size": [40, 40], "components": [
          {"type": "AnimScaleTo", "_startScaleTarget": 2, "_endScaleTarget": 3, "_animTime": 5},
          {"type": "AnimLink", "_programmaticAnimation": "@mark"},
          {"type": "LocalAnimationSequenceController", "_startOnEnable": false, "_stopOnDisable": false, "_animationSequence": ["@mark"]},
          {"type": "ProgressBarThresholdBinder", "DataKey": "Mark", "_progressBar": "@bar", "_containerRectTransform": "@bar",
           "_playOnThreshold": "@mark"}]}]})");
    Engine::SceneObject& mark = Engine::Hand::Find("mark");
    EXPECT_EQ(mark.LocalPosition().x, 500);
    Pass(0.6f);
    EXPECT_EQ(mark.LocalScale().x, 1);
    Pass(1.6f);
    EXPECT_NEAR(mark.LocalScale().x, 2.25f, 0.1f);
    mark.SetActive(false);
    mark.SetActive(true);
    Settle();
    EXPECT_EQ(mark.LocalScale().x, 3);
}

TEST_F(Motion, EndlessAnimationsCompleteOnlyWhenTheyAreSkipped) {
    auto angle = [&] {
        const Engine::Vector3 pointer = shown->LocalRotation() * Engine::Vector3{1, 0, 0};
        return std::atan2(pointer.y, pointer.x) * 57.29578f;
    };
    const struct {
        const char* component;
        std::function<float()> read;
        float afterASecond;
    } cases[] = {
        {R"("PositionOscillator", "_xAxis": true, "_frequency": [1.57, 0, 0], "_magnitude": [40, 0, 0])",
         [&] { return X(); }, 40},
        {R"("ScaleOscillator", "_xAxis": true, "_frequency": [1.57, 0, 0], "_magnitude": [2, 0, 0])",
         [&] { return Scale(); }, 3},
        {R"("RotationOscillator", "_zAxis": true, "_frequency": [0, 0, 1.57], "_magnitude": [0, 0, 1])",
         angle, 90},
        {R"("Spin", "_amount": [0, 0, 60])", angle, 60},
        {R"("TweenImageFill", "_image": "@", "_endFillAmount": 1, "_fillTime": 2, "_easeType": "Linear")",
         [&] { return The<Engine::UIImage>().FillAmount(); }, 0.5f},
        {R"("FadeInOutCanvasGroup", "_canvas": "@", "_endAlpha": 1, "_fadeTime": 2, "_easeType": "Linear")",
         [&] { return The<Engine::CanvasGroup>().Alpha; }, 0.5f},
    };
    for (const auto& [component, read, afterASecond] : cases) {
        ShowImage(std::string("{\"type\": ") + component + '}');
        Play();
        Pass(1);
        EXPECT_NEAR(read(), afterASecond, afterASecond * 0.1f) << component;
        Pass(1.5f);
        EXPECT_EQ(completions, 0) << component;
        The<ProgrammaticAnimation>().Skip();
        EXPECT_EQ(completions, 1) << component;
    }
}

TEST_F(Motion, APingPongScalesOnlyItsAxesAndAllowsACycleTimeOfZero) {
    const std::string pingPong = R"({"type": "PingPongScale", "_changeXAxis": true, "_isEndless": true,
                                     "_minValue": [1, 5, 5], "_maxValue": [3, 5, 5], "_cycleTime": )";
    ShowImage(pingPong + "1}");
    Play();
    EXPECT_EQ(completions, 1);
    Pass(1.5f);
    EXPECT_NEAR(Scale(), 3, 0.3f);
    EXPECT_EQ(shown->LocalScale().y, 1);
    ShowImage(pingPong + "0}");
    Play();
    Pass(0.2f);
    EXPECT_FALSE(std::isnan(Scale()));
}

TEST_F(Motion, ALocalSequenceSkipsADestroyedLink) {
    Show(
        R"({"components": [{"type": "LocalAnimationSequenceController", "_startOnEnable": false, "_animationSequence": ["@gone", "@kept"]}], "children": [
        {"id": "gone", "components": [{"type": "Spin"}, {"type": "AnimLink", "_programmaticAnimation": "@gone"}]},
        {"id": "kept", "components": [{"type": "AnimScaleTo", "_endScaleTarget": 4}, {"type": "AnimLink", "_programmaticAnimation": "@kept"}]}]})");
    DestroyNow(*shown->Children()[0]);
    The<LocalAnimationSequenceController>().BeginContext();
    Pass(1);
    EXPECT_EQ(shown->Children()[0]->LocalScale().x, 4);
    EXPECT_FALSE(The<LocalAnimationSequenceController>().IsRunning());
}

}  // namespace
}  // namespace Tallow
