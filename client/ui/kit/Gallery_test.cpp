// Tests the kit's templates, except for the lists, with simulated taps. If the variable PICTURES names a
// folder, the tests save pictures there.

#include <fstream>
#include <nlohmann/json.hpp>

#include "client/ui/binders/ImageModels.h"
#include "client/ui/binders/TimeModels.h"
#include "client/ui/interaction/IUiAllowDenyListSystem.h"
#include "client/ui/kit/Kit_testing.h"
#include "engine/audio/Recording_testing.h"
#include "engine/controls/Button.h"
#include "engine/platform/Screen.h"
#include "engine/pointer/Pointers.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/UIImage.h"

namespace Tallow {
namespace {

using Engine::Hand;

class Gallery : public KitTest {
  protected:
    static void SetUpTestSuite() {
        for (const std::string page : {"Controls", "Dialog"}) {
            std::ifstream file("client/ui/kit/gallery/" + page + ".json");
            Engine::Assets::AddJson("gallery." + page, std::string(std::istreambuf_iterator<char>(file), {}));
        }
    }

    Gallery() {
        SetTexts(1);
        Add<IntModel>("Price", 250);
        Add<IntModel>("Most", 5);
        Add<FloatModel>("Volume", 0.25f);
        Add<DateTimeModel>("End", clock.now + TimeSpan::FromMinutes(135));
        Add<SimpleImageModel>("Picture", "atlas.ui.gem");
        provider->Hear({"Play", "Leave", "Back", "Ended", "SoundSet", "VolumeSet", "Named"});
        provider->HearData("Buy");
    }

    void SetTexts(int times) {
        std::map<std::string, std::string> texts = {
            {"G_TITLE", "Garden Shed"},
            {"G_BUTTONS", "Buttons"},
            {"G_SETTINGS", "Settings"},
            {"G_PICTURES", "Pictures"},
            {"G_PLAY", "Play"},
            {"G_LEAVE", "Leave"},
            {"G_SOUND", "Sound"},
            {"G_MUSIC", "Music"},
            {"G_VOLUME", "Volume: {0}"},
            {"G_NAME", "Your name"},
            {"G_WON", "Well done!"},
            {"G_HINT", "The sleepwalkers are back in their beds, and the garden is quiet again."},
            {"G_LINK", "Please read the <link=\"terms\"><u>terms</u></link> first."}};
        if (times == 2)
            for (auto& [id, text] : texts)
                text += ' ' + text;
        AddTexts(texts);
    }

    void Open(const std::string& page) {
        Panels().ActivatePanel({"gallery." + page});
        Settle();
        Rest();
    }
    void Close(const std::string& page) {
        Panels().DeactivatePanel("gallery." + page);
        Rest();
        Settle();
    }

    IntModel& coins = Add<IntModel>("Coins", 12450);
    IntModel& hearts = Add<IntModel>("Hearts", 3);
    BoolModel& sound = Add<BoolModel>("Sound", true);
    BoolModel& music = Add<BoolModel>("Music", false);
    StringModel& name = Add<StringModel>("Name");
};

TEST_F(Gallery, ButtonsAndDisplaysFollowTheirKeys) {
    Open("Controls");
    hand.Wait(1);
    for (const char* button : {"play", "buy", "leave", "locked", "close"})
        hand.Tap(button);
    PressBack();
    EXPECT_EQ(provider->TakeHeard(), "Play Buy@Price Leave Back Back");
    EXPECT_EQ(Hand::Read("coins"), "12,450");
    EXPECT_EQ(Hand::Read("timer"), "2h 15m");
    EXPECT_EQ(Hand::Read("bar"), "3 / 5");
    EXPECT_NEAR(Hand::Find("bar/_fill").Size().x / Hand::Find("bar/_room").Size().x, 0.6f, 1e-3f);

    const float barWidth = Hand::Find("bar").Size().x;
    hearts.SetValue(0);
    music.SetValue(true);
    clock.now = clock.now + TimeSpan::FromHours(3);
    Settle();
    hand.Tap("locked");
    EXPECT_EQ(provider->TakeHeard(), "Ended Play");
    EXPECT_EQ(Hand::Read("timer"), "0s");
    EXPECT_FALSE(IsShown("badge/_berry"));
    EXPECT_FALSE(IsShown("spinner"));
    EXPECT_NEAR(Hand::Find("bar").Size().x - barWidth, (128 + 28) / 2, 1) << "what is hidden leaves no gap";
}

TEST_F(Gallery, ControlsWriteTheirModels) {
    Open("Controls");
    hand.Tap("tabSettings");
    EXPECT_FALSE(IsShown("buttons"));
    Settle();
    provider->TakeHeard();
    hand.Tap("sound");
    EXPECT_FALSE(sound.AsBool());
    hand.Tap("name");
    hand.Type("<b>{0} and more");
    hand.PressKey(Engine::Key::Enter);
    EXPECT_EQ(name.Value(), "<b>{0} and m");
    EXPECT_EQ(Hand::Read("echo"), "<b>{0} and m");
    EXPECT_EQ(provider->TakeHeard(), "SoundSet(false) Named(<b>{0} and m)");
    hand.Drag("volume/_knob", {900, 0});
    EXPECT_TRUE(provider->TakeHeard().ends_with("VolumeSet(1)"));

    const float before = Hand::Find("last").Position().y;
    hand.TurnWheel("scroll", {0, -2});
    EXPECT_GT(Hand::Find("last").Position().y, before + 50);
}

TEST_F(Gallery, APageLooksTheSameWhenItIsOpenedAgain) {
    auto visit = [&] {
        Open("Controls");
        hand.Tap("tabPictures");
        Open("Dialog");
        hand.Wait(0.5f);
        Engine::Image picture = Hand::TakePicture();
        EXPECT_TRUE(Hand::Find("bound").Get<Engine::UIImage>()->Sprite());
        Close("Dialog");
        Close("Controls");
        EXPECT_FALSE(IsInputBlocked());
        return picture.pixels;
    };
    EXPECT_TRUE(visit() == visit());
}

TEST_F(Gallery, APageMayEndAtAnyMomentOfItsAnimations) {
    for (int frames = 0; frames < 10; ++frames) {
        Open("Controls");
        hand.Press(Hand::PointOf("info"));
        coins.Increment();
        Panels().ActivatePanel({"gallery.Dialog"});
        Settle(frames);
        hand.Release();
        Panels().Reset(true);
        Rest();
        Settle();
        EXPECT_FALSE(IsInputBlocked()) << frames;
        hand.PressKey(Engine::Key::Escape);
    }
}

TEST_F(Gallery, EveryControlIsInReachInEachShapeOfTheWindow) {
    for (auto [width, height, times] : {std::tuple{1280, 720, 1}, {1024, 768, 2}, {1560, 720, 1}}) {
        const std::string shape = std::to_string(width);
        SetTexts(times);
        Engine::Screen::Resize(width, height);
        Open("Controls");
        Texts().ForceRefresh();
        for (const char* tab : {"tabSettings", "tabPictures", "tabButtons"}) {
            hand.Tap(tab);
            hand.Wait(0.4f);
            KeepPicture(shape + tab);
        }
        for (const char* control : {"play", "buy", "leave", "locked", "close"})
            EXPECT_TRUE(Hand::CanTouch(control)) << shape << control;
        hand.Tap("tabPictures");
        Open("Dialog");
        KeepPicture(shape + "dialog");
        EXPECT_TRUE(Hand::CanTouch("again")) << shape;
        EXPECT_FALSE(Hand::CanTouch("tabButtons")) << "the veil covers the screen";
        Close("Dialog");
        Close("Controls");
    }
}

TEST_F(Gallery, ATooltipPointsAtItsButtonAlsoAfterTheWindowHasChangedItsSize) {
    Open("Controls");
    hand.Wait(1);
    hand.Tap("info");
    hand.Wait(0.4f);
    Engine::Screen::Resize(1024, 768);
    hand.Wait(0.1f);
    const Engine::Rect tip = Engine::Canvas::ScreenRectOf(Hand::Find("down")),
                       button = Engine::Canvas::ScreenRectOf(Hand::Find("info"));
    EXPECT_NEAR(tip.Center().x, button.Center().x, 1);
    EXPECT_NEAR(tip.y, button.Max().y, 1);
}

TEST_F(Gallery, ATooltipStaysOnTheScreenUntilTheNextTouchOrTheBackKey) {
    Open("Controls");
    hand.Wait(1);
    hand.Tap("info");
    hand.Wait(0.4f);
    KeepPicture("tooltip");
    const Engine::Rect bubble = Engine::Canvas::ScreenRectOf(Hand::Find("bubble"));
    EXPECT_GE(bubble.x, 9.9f);
    EXPECT_GT(bubble.y, Engine::Canvas::ScreenRectOf(Hand::Find("info")).Max().y);
    hand.Tap("leave");
    Settle();
    EXPECT_FALSE(IsShown("bubble"));
    EXPECT_EQ(provider->TakeHeard(), "Leave") << "the touch does what it would have done without a tooltip";

    for (const char* place : {"bubble", "info"}) {
        hand.Tap("info");
        hand.Wait(0.4f);
        EXPECT_TRUE(IsShown("bubble"));
        hand.Tap(place);
        Settle();
        EXPECT_FALSE(IsShown("bubble")) << place;
        EXPECT_EQ(provider->TakeHeard(), "") << "nothing under the bubble is meant";
    }
    hand.Wait(1);
    hand.PressKey(Engine::Key::Enter);
    hand.Wait(0.4f);
    EXPECT_TRUE(IsShown("bubble")) << "the enter key presses the same button again";
    PressBack();

    hand.Tap("info");
    PressBack();
    EXPECT_FALSE(IsShown("bubble"));
    EXPECT_EQ(provider->TakeHeard(), "");

    hand.Tap("info");
    hand.Wait(0.4f);
    Open("Dialog");
    EXPECT_FALSE(IsShown("bubble")) << "it lies over nothing that comes up later";
    Close("Dialog");

    Engine::SceneObject& page = Hand::Find("gallery.Controls");
    const Engine::Vector2 middle{Engine::Screen::Width() / 2.f, Engine::Screen::Height() / 2.f};
    page.SetPosition(page.Position() + Engine::Vector3{middle - Hand::PointOf("info"), 0});
    hand.Tap("info");
    hand.Wait(0.4f);
    EXPECT_TRUE(IsShown("bubble")) << "before it has its place, it covers nothing";
    hand.Tap("bubble");

    hand.Tap("info");
    Hand::Find("info").SetActive(false);
    Settle();
    EXPECT_FALSE(IsShown("bubble")) << "it goes with its target";
}

TEST_F(Gallery, ARefusedButtonSaysWhyAndDoesNothing) {
    Open("Controls");
    hand.Tap("locked");
    hand.Wait(0.5f);
    KeepPicture("snackbar");
    EXPECT_TRUE(Hand::Read("denyMessage").starts_with("The sleepwalkers"));
    hand.Wait(2.5f);
    EXPECT_FALSE(IsShown("snackbar"));

    Get<IUiAllowDenyListSystem>().AddTutorialIdToDenyList("PLAY", "G_WON");
    hand.Tap("play");
    Settle();
    EXPECT_EQ(Hand::Read("denyMessage"), "Well done!");
    EXPECT_EQ(provider->TakeHeard(), "");
}

TEST_F(Gallery, MessageBoxesShowTheirOptionsAndClose) {
    int chosen = 0;
    Popups().ActivateGenericMessageBox({.Title = "G_WON",
                                        .Message = "G_HINT",
                                        .SubText = "G_NAME",
                                        .ShowCloseButton = true,
                                        .ImageSprite = Engine::Assets::Load<Engine::Sprite>("atlas.ui.gem")},
                                       {{"G_PLAY"}, {"G_LEAVE", [&] { chosen = 2; }}, {"GENERIC_CANCEL"}});
    Settle();
    Rest();
    KeepPicture("box");
    EXPECT_EQ(Hand::Read("_titleLabel"), "Well done!");
    hand.Tap("option2");
    Rest();
    EXPECT_EQ(chosen, 2);
    EXPECT_FALSE(Popups().IsAnyPopupActive());

    Popups().ActivateQuitConfirmationPopup();
    Settle();
    Rest();
    KeepPicture("quit");
    EXPECT_EQ(Hand::Read("option2"), "Stay");
    EXPECT_FALSE(IsShown("option3"));
    hand.Tap("option2");
    Rest();
    EXPECT_FALSE(Popups().IsAnyPopupActive());
}

TEST_F(Gallery, TheEnterKeyAndTheBackKeyPressTheOnlyButtonOfAMessage) {
    Show(R"({"children": [{"id": "it", "base": "ui.Button"}]})");
    std::string heard;
    Hand::Find("it").Get<Engine::Button>()->Clicked.Listen(*shown, [&] {
        Popups().DisplaySystemDialog({.Title = "G_WON"}, {{"G_HINT", [&] { heard += "read "; }}});
    });
    for (const Engine::Key key : {Engine::Key::Escape, Engine::Key::Enter}) {
        Engine::Pointers::Select(&Hand::Find("it"));
        hand.PressKey(Engine::Key::Enter);
        Rest();
        hand.Wait(0.5f);
        EXPECT_TRUE(Popups().IsAnyPopupActive());
        hand.PressKey(key);
        Rest();
        EXPECT_FALSE(Popups().IsAnyPopupActive());
    }
    EXPECT_EQ(heard, "read read ");
}

TEST_F(Gallery, TheEnterKeyAndTheBackKeyAnswerStackedMessagesOneByOne) {
    for (const Engine::Key key : {Engine::Key::Enter, Engine::Key::Escape}) {
        std::string heard;
        Popups().DisplayOneButtonGlobalPopup("G_WON", "G_HINT", [&] { heard += "lower "; });
        Rest();
        Popups().DisplaySystemDialog({.Title = "G_WON"}, {{"G_HINT", [&] { heard += "upper "; }}});
        Rest();
        hand.Tap(Engine::Vector2{20, 20});
        for (const char* all : {"upper ", "upper lower "}) {
            hand.PressKey(key);
            hand.PressKey(key);
            Rest();
            hand.Wait(0.5f);
            EXPECT_EQ(heard, all);
        }
    }
}

TEST_F(Gallery, TypingOnDoesNotAnswerAMessageThatHasJustAppeared) {
    Popups().DisplayOneButtonGlobalPopup("G_WON", "G_HINT", {});
    for (const auto& [key, isAnswered] :
         {std::pair{Engine::Key::A, false}, {Engine::Key::Enter, false}, {Engine::Key::Enter, true}}) {
        Rest();
        hand.Wait(isAnswered ? 0.5f : 0.2f);
        hand.PressKey(key);
        Rest();
        EXPECT_EQ(Popups().IsAnyPopupActive(), !isAnswered);
    }
}

TEST_F(Gallery, AButtonForALossIgnoresTapsAtFirstAndAnOkButtonDoesNot) {
    for (const bool isLoss : {false, true}) {
        Popups().ActivateGenericMessageBox({.Title = "G_WON"}, {{.ButtonText = "G_LEAVE", .IsLoss = isLoss}});
        Rest();
        hand.Wait(0.1f);
        hand.Tap("option1");
        Rest();
        EXPECT_EQ(Popups().IsAnyPopupActive(), isLoss);
    }
    hand.Wait(1.2f);
    hand.Tap("option1");
    Rest();
    EXPECT_FALSE(Popups().IsAnyPopupActive());
}

TEST_F(Gallery, TheEnterKeyPressesTheControlThatWasTappedLastAgainAndAgain) {
    Show(R"({"children": [{"id": "sound", "base": "ui.Toggle", "key": "Sound"}]})");
    hand.Tap("sound");
    for (const bool isOn : {true, false, true, false}) {
        hand.Wait(0.2f);
        hand.PressKey(Engine::Key::Enter);
        EXPECT_EQ(sound.AsBool(), isOn);
    }
}

TEST_F(Gallery, AButtonIsPaleAndIgnoresTapsWhileItsPriceIsNew) {
    Show(R"({"children": [{"id": "it", "base": "ui.Button", "action": "Play",
        "components": [{"type": "InputWait", "kind": "price"}], "children": [{"base": "ui.Text", "key": "Coins"}]}]})");
    const auto use = [&] {
        hand.Tap("it");
        return std::pair(Engine::CanvasGroup::AlphaOf(Hand::Find("it")), provider->TakeHeard());
    };
    const auto isReady = testing::Pair(1, "Play");
    const auto waits = testing::Pair(testing::Lt(0.9f), "");
    EXPECT_THAT(use(), waits);
    hand.Wait(0.8f);
    EXPECT_THAT(use(), isReady);
    coins.SetValue(5);
    Settle();
    EXPECT_THAT(use(), waits);
}

TEST_F(Gallery, ASlowDoubleTapDoesNotPayThePriceThatHasAppearedUnderTheFinger) {
    const char* const price = R"({"children": [{"id": "it", "base": "ui.Button", "action": "Play",
        "components": [{"type": "InputWait", "kind": "price"}]}]})";
    Show(price);
    const Engine::Vector2 place = Hand::PointOf("it");
    hand.Wait(1);
    hand.Tap(place);
    EXPECT_EQ(provider->TakeHeard(), "Play");
    Show(price);
    for (const char* heard : {"", "Play"}) {
        hand.Wait(0.65f);
        hand.Tap(place);
        EXPECT_EQ(provider->TakeHeard(), heard);
    }
}

TEST_F(Gallery, AnUnknownKindOfWaitIsAnErrorThatNamesTheFileAndTheKind) {
    EXPECT_THAT([&] { Show(R"({"components": [{"type": "InputWait", "kind": "nap"}]})"); },
                testing::ThrowsMessage<Engine::ContentError>(
                    testing::AllOf(testing::StartsWith("test.components"), testing::HasSubstr("nap"))));
}

// Both questions use the same message box.
TEST_F(Gallery, TappingOnDoesNotAnswerASecondQuestionBeforeItCanBeRead) {
    std::string heard;
    for (const char* question : {"first ", "second "})
        Popups().ActivateGenericMessageBox({.Title = "G_WON", .InsertionPosition = PopupPosition::LastInLine},
                                           {{"G_HINT", [&, question] { heard += question; }}, {"G_LEAVE"}});
    Rest();
    hand.Wait(0.5f);
    const Engine::Vector2 place = Hand::PointOf("option1");
    const auto tapOn = [&](int taps) {
        for (; taps > 0; --taps) {
            hand.Tap(place);
            hand.Wait(0.1f);
        }
    };
    tapOn(7);
    EXPECT_EQ(heard, "first ");
    tapOn(7);
    EXPECT_EQ(heard, "first second ");
}

// Holds the device that records the sounds. It is a base class of the test, so that the device is destroyed
// after the sound manager.
struct Ears {
    Engine::Audio::RecordingDevice device;
};
struct HeardKit : Ears, KitTest {};

TEST_F(HeardKit, AButtonSoundsUnlessItIsDenied) {
    Show(R"({"children": [{"id": "it", "base": "ui.Button", "target": "IT"}]})");
    hand.Tap("it");
    EXPECT_THAT(std::exchange(device.events, {}), testing::ElementsAre(testing::StartsWith("ui_tap")));
    Get<IUiAllowDenyListSystem>().AddTutorialIdToDenyList("IT", "NO_DENY_MESSAGE");
    hand.Tap("it");
    EXPECT_THAT(device.events, testing::IsEmpty());
}

}  // namespace
}  // namespace Tallow
