#include "client/ui/binders/ImageModels.h"
#include "client/ui/binders/NumberDisplays.h"
#include "client/ui/binders/TimerBinders.h"
#include "client/ui/kit/Kit_testing.h"
#include "client/ui/panels/PanelBase.h"
#include "engine/content/Operation.h"
#include "engine/ui/UIImage.h"

namespace Tallow {
namespace {

class Displays : public KitTest {
  protected:
    // Shows a label named "it" with this binder.
    void ShowLabel(const std::string& binder) {
        Show(R"({"name": "it", "base": "ui.parts.Label", "components": [)" + binder + "]}");
    }
    static std::string Shown() { return Engine::Hand::Read("it"); }
    void PassSeconds(double seconds) {
        clock.now = clock.now + TimeSpan::FromSeconds(seconds);
        Settle(2);
    }
};

TEST_F(Displays, LabelsTranslateAndFormat) {
    AddTexts({{"ROSE", "Rose"}, {"HAS", "{0} has {1}"}, {"LEFT", "{0} left"}});
    Add<StringModel>("Id", "ROSE", true);
    Add<StringModel>("Plain", "ROSE");
    Add<StringModel>("Format", "{0} of {5}");
    Add<IntModel>("Count", 1200);
    for (
        const auto& [binder, expected] : std::vector<std::pair<std::string, std::string>>{
            {R"("LabelBinder", "DataKey": "Id")", "Rose"},
            {R"("LabelBinder", "DataKey": "Plain")", "ROSE"},
            {R"("LabelBinder", "DataKey": "Count", "IsBindingAParameter": true, "BaseStringId": "LEFT")",
             "1200 left"},
            {R"("DigitSeparatedNumberLabelBinder", "DataKey": "Count", "IsBindingAParameter": true, "BaseStringId": "LEFT")",
             "1,200 left"},
            {R"("LabelBinder", "DataKeyList": ["Id", "Count"], "UseMultipleDataKeys": true, "IsBindingAParameter": true, "BaseStringId": "HAS")",
             "Rose has 1200"},
            {R"("LabelBinder", "DataKeyList": ["Format", "Id"], "UseMultipleDataKeys": true, "IsBindingAParameter": true)",
             "Rose of {5}"},
            {R"("FormattedLabelBinder", "DataKey": "Id", "Format": "<{0}>")", "<ROSE>"},
            {R"("FormattedLabelBinder", "DataKey": "Id", "Format": "{0")", "{0"}}) {
        ShowLabel("{\"type\": " + binder + '}');
        EXPECT_EQ(Shown(), expected) << binder;
    }
}

TEST_F(Displays, TheKitsTextFollowsTheLanguageAndKeepsAPlainValue) {
    AddTexts({{"LEFT", "{0} left"}});
    Add<IntModel>("Count", 3);
    Show(
        R"({"children": [{"id": "plain", "base": "ui.Text", "key": "Count"}, {"id": "it", "base": "ui.Text", "key": "Count", "text": "LEFT"}]})");
    AddTexts({{"LEFT", "Quedan {0}"}});
    Texts().ForceRefresh();
    EXPECT_EQ(Shown(), "Quedan 3");
    EXPECT_EQ(Engine::Hand::Read("plain"), "3");
}

TEST_F(Displays, TheDurationOfACountIsProportionalToItsEndDividedByItsStart) {
    IntModel& coins = Add<IntModel>("Coins", 1000);
    ShowLabel(R"({"type": "TallowNumberDisplay", "DataKey": "Coins", "_tweenFactor": 0.5})");
    EXPECT_EQ(Shown(), "1,000");
    coins.SetValue(4000);
    Settle(30);
    EXPECT_EQ(Shown(), "2,500");
    Settle(31);
    EXPECT_EQ(Shown(), "4,000");

    The<TallowNumberDisplay>().AutoUpdateOnContextChangeDisabled = true;
    coins.SetValue(0);
    Settle(30);
    EXPECT_EQ(Shown(), "4,000");
    The<TallowNumberDisplay>().SetNewTargetValue(7, false);
    EXPECT_EQ(Shown(), "7");
}

TEST_F(Displays, DurationsShowTheirLargestUnits) {
    TimerFormats formats{"{0}d{1}", "{0}h{1}", "{0}m{1}", "{0}s", "", false, true};
    auto format = [&](int seconds) {
        return TimerBinderUtils::BuildFormattedTimeSpan(TimeSpan::FromSeconds(seconds), formats, nullptr);
    };
    for (auto [seconds, text, compact] : {std::tuple{0, "0s", "0s"},
                                          {59, "59s", "59s"},
                                          {60, "1m0", "1m 0s"},
                                          {7205, "2h0", "2h "},
                                          {93784, "1d2", "1d 2h 3m "},
                                          {-65, "-5s", "-5s"}}) {
        EXPECT_EQ(format(seconds), text);
        EXPECT_EQ(NewModel<TimeSpanModel>("", int64_t{seconds})->AsString(), compact);
    }
    formats.Days = "";
    formats.Additional = "in {0}";
    EXPECT_EQ(format(51 * 3600), "in 3h0");
}

TEST_F(Displays, EachKindOfTimerRoundsInItsOwnWayAndFiresOnceForEachTime) {
    const DateTime end = clock.now + TimeSpan::FromSeconds(5.2);
    DateTimeModel& time = Add<DateTimeModel>("End", end);
    Add<AdvancedTimerModel>(
        "Offer", AdvancedTimerModel::Values{end, TimerType::CountDown, "[{0}]", false, "", "Advanced", 3});
    provider->Hear({"Timer", "Countdown", "Unbound", "Advanced"});
    Show(R"({"children": [
        {"id": "it", "base": "ui.parts.Label", "components": [{"type": "TimerBinder", "DataKey": "End", "_timerAction": "Timer"}]},
        {"id": "advanced", "base": "ui.parts.Label", "components": [{"type": "AdvancedTimerBinder", "DataKey": "Offer"}]},
        {"components": [{"type": "CountdownTimerBinder", "DataKey": "End", "_timerExpireAction": "Countdown"},
                        {"type": "CountdownTimerBinder", "DataKey": "Nothing", "_timerExpireAction": "Unbound"}]}]})");
    EXPECT_EQ(Shown(), "6s");
    EXPECT_EQ(Engine::Hand::Read("advanced"), "[5s]");
    PassSeconds(6);
    EXPECT_EQ(Shown(), "0s");
    EXPECT_EQ(provider->TakeHeard(), "Advanced");
    const auto bothOnce = testing::AnyOf("Timer Countdown", "Countdown Timer");
    PassSeconds(0.3);
    PassSeconds(2);
    EXPECT_THAT(provider->TakeHeard(), bothOnce);
    time.SetValue(clock.now + TimeSpan::FromSeconds(1));
    Settle();
    PassSeconds(3);
    EXPECT_THAT(provider->TakeHeard(), bothOnce);
}

TEST_F(Displays, AnImageShowsTheLastNameThatItWasGiven) {
    SimpleImageModel& picture = Add<SimpleImageModel>("Picture", "atlas.ui.coin");
    Show(R"({"base": "ui.Icon", "key": "Picture"})");
    picture.SetValue("atlas.dusk.sky");
    Settle(1);
    picture.SetValue("atlas.ui.gem.ignored");
    Settle();
    EXPECT_EQ(The<Engine::UIImage>().Sprite(), Engine::Assets::Load<Engine::Sprite>("atlas.ui.gem"));

    picture.SetValue("atlas.none.gem");
    Settle();
    EXPECT_FALSE(The<Engine::UIImage>().Enabled());
    EXPECT_EQ(std::exchange(errors, {}),
              std::vector<std::string>{"ImageBinder: No atlas found named: atlas.none"});
}

TEST_F(Displays, ASpriteWhoseAtlasIsInMemoryWaitsForNoOtherLoad) {
    SimpleImageModel& picture = Add<SimpleImageModel>("Picture", "atlas.ui.coin");
    Show(R"({"base": "ui.Icon", "key": "Picture"})");
    Engine::Content::Operation::SetFrameBudget(0);  // finishes only one load in each frame
    for (const char* other : {"ui.Spinner", "ui.Card", "ui.Button", "ui.Tabs"})
        Get<IAssetManager>().GetAsset(other, {});
    picture.SetValue("atlas.ui.gem");
    Settle(1);
    EXPECT_TRUE(The<Engine::UIImage>().Enabled());
    EXPECT_EQ(The<Engine::UIImage>().Sprite(), Engine::Assets::Load<Engine::Sprite>("atlas.ui.gem"));
    Engine::Content::Operation::SetFrameBudget(INFINITY);
}

TEST_F(Displays, APrefabBinderShowsTheInstanceThatItsModelNamesEvenAfterARelease) {
    StringModel& kind = Add<StringModel>("Kind", "Spinner");
    Show(
        R"({"components": [{"type": "PrefabBinder", "DataKey": "Kind", "_bindingIsParameter": true, "_parameterizedPrefab": "ui.{0}",
                             "_blockInputWhileLoading": true}]})");
    auto instances = [&] {
        Settle();
        std::string names;
        for (const Engine::SceneObject* child : shown->Children())
            names += child->IsActive() ? child->Name() : "inactive";
        return names;
    };
    EXPECT_EQ(instances(), "ui.Spinner");
    const UIHold another = Get<InputBlockerController>().Hold("ui.Spinner");
    kind.SetValue("Card");
    EXPECT_EQ(instances(), "ui.Card");
    EXPECT_EQ(Get<InputBlockerController>().GetRefCounts().size(), 1u)
        << "it gives back its own hold, and no other";

    shown->Get<IPoolable>()->OnReleaseToPool();
    shown->SetActive(false);
    EXPECT_EQ(instances(), "");
    shown->SetActive(true);
    EXPECT_EQ(instances(), "ui.Card");

    Show(
        R"({"components": [{"type": "AdvancedPrefabBinder", "DataKey": "Kind", "_conditionalPrefabs": [["ui.Board", ["StringMatches", "card"]]]}]})");
    EXPECT_EQ(instances(), "ui.Board");
    kind.SetValue("Other");
    EXPECT_EQ(instances(), "ui.Board");
}

TEST_F(Displays, AnExpiredTimerThatIsRefreshedFiresAtMostOnceASecond) {
    DateTimeModel& time = Add<DateTimeModel>("End", clock.now + TimeSpan::FromSeconds(-5.5));
    provider->Hear({"Timer"});
    Show(
        R"({"base": "ui.parts.Label", "components": [{"type": "TimerBinder", "DataKey": "End", "_timerAction": "Timer"}]})");
    EXPECT_EQ(provider->TakeHeard(), "Timer");
    time.SetValue(clock.now + TimeSpan::FromSeconds(-5.6));
    Settle();
    EXPECT_EQ(provider->TakeHeard(), "");
    PassSeconds(1);
    EXPECT_EQ(provider->TakeHeard(), "Timer");
}

}  // namespace
}  // namespace Tallow
