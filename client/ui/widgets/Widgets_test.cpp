#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/ui/interaction/IUiAllowDenyListSystem.h"
#include "client/ui/kit/Kit_testing.h"
#include "client/ui/models/BoundedNumberModel.h"
#include "client/ui/widgets/ILinkOpener.h"
#include "client/ui/widgets/InputFields.h"
#include "client/ui/widgets/TallowToggle.h"

namespace Tallow {
namespace {

struct RecordingLinkOpener : Larkhill::Object, ILinkOpener {
    bool TryOpenLink(const std::string& uri) override { return opened += uri, true; }
    std::string opened;
};

class Widgets : public KitTest {
  protected:
    Widgets()
        : KitTest([](Larkhill::TestModule& module) {
              module.BindInterfaceFromTo<ILinkOpener, RecordingLinkOpener>()
                  .AndShareBindingWith<RecordingLinkOpener>();
          }) {
        provider->Hear({"Act", "Least", "Most"});
    }

    void ShowInColumn(const std::string& children) {
        Show(R"({"base": "ui.Column", "children": [)" + children + "]}");
    }
};

TEST_F(Widgets, AnAutoFireButtonFiresOnceUnlessItIsClickedOrDenied) {
    ShowInColumn(R"({"id": "it", "base": "ui.Button", "target": "IT",
                     "components": [{"type": "AutoFireActionButton", "_actionName": "Act", "_timeToAutoFire": 1}]})");
    auto again = [&] {
        shown->SetActive(false);
        shown->SetActive(true);
    };
    hand.Wait(0.5f);
    EXPECT_EQ(provider->TakeHeard(), "");
    hand.Wait(2);
    EXPECT_EQ(provider->TakeHeard(), "Act");
    again();
    hand.Tap("it");
    hand.Wait(2);
    EXPECT_EQ(provider->TakeHeard(), "Act");
    again();
    Get<IUiAllowDenyListSystem>().AddTutorialIdToDenyList("IT", "NO_DENY_MESSAGE");
    hand.Wait(2);
    hand.Tap("it");
    EXPECT_EQ(provider->TakeHeard(), "");
    EXPECT_FALSE(IsShown("snackbar"));
}

TEST_F(Widgets, AGameEventButtonBroadcastsTheEventOfItsName) {
    struct Counter : Larkhill::Object {
        void Hear() { ++count; }
        int count = 0;
    } counter;
    Subscribe<&Counter::Hear>(&Get<GameEventManager>(), GameEvents::Application::BattleEndResultsExit,
                              &counter);
    ShowInColumn(R"({"id": "it", "base": "ui.Button", "components": [
        {"type": "GameEventButton", "_eventName": "BattleEndResultsExit"}, {"type": "GameEventButton", "_eventName": "Unknown"}]})");
    hand.Tap("it");
    EXPECT_EQ(counter.count, 1);
}

TEST_F(Widgets, AToggleAsksTheTutorialAndMayRefuseToBeSwitchedOff) {
    ShowInColumn(
        R"({"id": "it", "base": "ui.Toggle", "action": "Act", "target": "IT", "components": [{"type": "ToggleAction", "_canDeselect": false}]})");
    Get<IUiAllowDenyListSystem>().AddTutorialIdToAllowList("OTHER");
    hand.Tap("it");
    EXPECT_FALSE(The<TallowToggle>().IsOn());
    Get<IUiAllowDenyListSystem>().ClearAllowList();
    hand.Tap("it");
    hand.Tap("it");
    hand.PressKey(Engine::Key::Enter);
    EXPECT_TRUE(The<TallowToggle>().IsOn());
    EXPECT_EQ(provider->TakeHeard(), "Act(true)");
}

TEST_F(Widgets, AToggleSendsItsNewStateEvenIfTheEnterKeyFlipsIt) {
    ShowInColumn(R"({"id": "it", "base": "ui.Toggle", "action": "Act"})");
    hand.Tap("it");
    hand.PressKey(Engine::Key::Enter);
    EXPECT_FALSE(The<TallowToggle>().IsOn());
    EXPECT_EQ(provider->TakeHeard(), "Act(true) Act(false)");
}

TEST_F(Widgets, ABoundedSliderIsBoundInBothDirectionsAndReportsItsEnds) {
    BoundedNumberModel& amount = Add<BoundedNumberModel>("Amount", 10, 20, 15);
    ShowInColumn(
        R"({"id": "more", "base": "ui.Button"}, {"id": "it", "base": "ui.Slider", "bounded": "Amount", "action": "Act", "wholeNumbers": true,
        "components": [{"type": "TwoWayBoundedNumberSliderBinder", "_increaseButton": "@more", "_deltaValue": 4},
                       {"type": "SliderAction", "_sliderMaxReached": "Most"}]})");
    EXPECT_EQ(amount.AsInt(), 15) << "taking the range does not write the model";
    provider->TakeHeard();
    hand.Tap("more");
    hand.Tap("more");
    Settle();
    EXPECT_EQ(provider->TakeHeard(), "Act(19) Act(20) Most(20)");
    hand.Tap("it");
    EXPECT_EQ(amount.AsInt(), 15);
}

TEST_F(Widgets, LimitsNeverSplitACharacter) {
    IntModel& trimmed = Add<IntModel>("Trimmed", -1);
    ShowInColumn(
        R"({"id": "it", "base": "ui.Field", "components": [{"type": "LimitedLengthInputFieldTrimmedCodePointCountBinder", "DataKey": "Trimmed"}]})");
    auto& field = The<LimitedLengthInputField>();
    hand.Tap("it");
    const struct {
        int chars, codePoints;
        const char *typed, *kept;
    } cases[] = {{0, 3, "ab🌱c", "ab🌱"},
                 {5, 0, "abcd🌱e", "abcde"},
                 {2, 0, "яяя", "яя"},
                 {0, 0, "ab  ", "ab  "},
                 {0, 5, "👨‍👩‍👧ab", "👨‍👩‍👧"},
                 {0, 4, "👨‍👩‍👧ab", "ab"}};
    for (const auto& [chars, codePoints, typed, kept] : cases) {
        field.SetText("");
        field.SetMaxCharCount(chars);
        field.SetMaxCodePointCount(codePoints);
        hand.Type(typed);
        EXPECT_EQ(field.Text(), kept);
    }
    EXPECT_EQ(trimmed.AsInt(), 2);

    field.SetText("ab🌱def");
    field.SetMaxCodePointCount(3);
    EXPECT_EQ(field.Text(), "ab🌱");
    field.SetMaxCharCount(3);
    EXPECT_EQ(field.Text(), "ab");
    field.SetMaxCharCount(0);
    field.SetText("a👨‍👩‍👧");
    field.SetMaxCodePointCount(4);
    EXPECT_EQ(field.Text(), "a");
}

TEST_F(Widgets, ALatinFieldPassesOnItsText) {
    Show(
        R"({"name": "it", "size": [600, 100], "components": [{"type": "Graphic"}, {"type": "TallowInputField", "label": "@label"}],
             "children": [{"id": "label", "base": "ui.parts.Label", "align": "Left"}]})");
    hand.Tap("it");
    hand.Type("Zoёë🌱");
    hand.PressKey(Engine::Key::Enter);
    EXPECT_EQ(Get<IGlobalDataTransfer>().ReceiveData<InputFieldEntry>().value().Entry, "Zoë");
}

TEST_F(Widgets, TabsSelectTheInitialTabAndLeaveLaterChoicesToThePlayer) {
    BoolModel& hasNews = Add<BoolModel>("HasNews", true);
    ShowInColumn(R"({"base": "ui.Tabs", "initial": 7, "id": "tabs",
        "components": [{"type": "InitialTabBinder", "DataKey": "HasNews", "_tabController": "@tabs", "_tab": 1}], "children": [
          {"id": "first", "base": "ui.Tab", "page": "@a"}, {"base": "ui.Tab", "page": "@b"}, {"base": "ui.Tab", "page": "@c"}]},
        {"id": "a"}, {"id": "b"}, {"id": "c"}, {"base": "ui.Tabs"})");
    auto pages = [] {
        return std::string(IsShown("a") ? "a" : "") + (IsShown("b") ? "b" : "") + (IsShown("c") ? "c" : "");
    };
    EXPECT_EQ(pages(), "b");
    hand.Tap("first");
    hasNews.OnPropertyChanged();
    Settle();
    EXPECT_EQ(pages(), "a");
    shown->SetActive(false);
    shown->SetActive(true);
    EXPECT_EQ(pages(), "c");
}

TEST_F(Widgets, ATextOpensALinkOnlyIfTheLinkItselfIsTapped) {
    AddTexts({{"LINK", "<link=\"terms\">the terms of use</link>"},
              {"PLAIN", "<link=\"other\">A</link> long way from the link"}});
    ShowInColumn(
        R"({"id": "it", "base": "ui.LinkText", "text": "LINK", "action": "Act"}, {"id": "plain", "base": "ui.LinkText", "text": "PLAIN"})");
    hand.Tap("plain");
    EXPECT_EQ(provider->TakeHeard(), "");
    hand.Tap("it");
    EXPECT_EQ(provider->TakeHeard(), "Act(terms)");
    EXPECT_EQ(Get<RecordingLinkOpener>().opened, "terms");
}

}  // namespace
}  // namespace Tallow
