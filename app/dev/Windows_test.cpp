#include "app/dev/DevPlayer_testing.h"
#include "client/debug/menu/windows/DebugMenuSystem.h"
#include "client/debug/menu/windows/DebugWindowOptions.h"
#include "client/foundation/preferences/Preferences.h"
#include "engine/platform/Clipboard.h"
#include "engine/platform/DataPath.h"
#include "engine/platform/Screen.h"
#include "engine/pointer/Hand.h"

namespace Tallow {

using Brindle::DebugMenu::Register;
using Brindle::DebugMenu::StickyDebugWindowManager;
using Engine::Rect;
using Engine::Vector2;

// Opens the hub, and adds an entry of each kind to the debug menu.
struct DebugWindows : DevPlayerTest {
    void SetUp() override {
        player.ReachHub();
        auto hear = [this](const Brindle::DebugMenu::DebugValue& value) {
            heard.push_back(Brindle::DebugMenu::ToText(value));
        };
        Register(&owner, "Try/Button %s##", [=, this] { hear("pressed"); },
                 {.DynamicLabel = [this] { return std::to_string(heard.size()); }});
        Register(&owner, "Try/Count", [=](int32_t count) { hear(count); }, {.DefaultValue = 4});
        Register(&owner, "Try/Set Chance (%)", [=](int32_t chance) { hear(chance); }, {.Min = 0, .Max = 100});
        Register(&owner, "Try/Speed", [=](float speed) { hear(speed); }, {.DefaultValue = 1.5f});
        Register(&owner, "Try/Switch", [=](bool isOn) { hear(isOn); });
        Register(&owner, "Try/Name", [=](const std::string& name) { hear(name); });
        Register(&owner, "Try/Pick", [this](const std::string& item) { picked = item; },
                 {.DataProvider = [] { return std::vector<std::string>{"A", "B"}; },
                  .DynamicValue = [this] { return picked; }});
        Register(&owner, "Try/Deep/Readings",
                 [this] {
                     return "<b><color=\"#00FF00\">Read</color></b>: <not set> " + std::to_string(++readings);
                 },
                 {.RefreshInterval = 5});
        Register(&owner, "Try/Deep/Broken",
                 []() -> std::string { throw std::runtime_error("no text today"); });
    }

    static StickyDebugWindowManager& Pinned() { return DevPlayer::Menu().PinnedWindows(); }
    static Rect BoundsOfPinned() { return Pinned().StickyMenus().at(0)->Bounds(); }

    void DragPinnedTo(Vector2 place) {
        const Vector2 way = (place - BoundsOfPinned().Min()) * Vector2{1.5f, -1.5f};
        player.Hand().Drag(player.PointOf(Pinned().StickyMenus().at(0)->Model.RootPath, "strip"), way);
        player.Wait(0.1);
    }

    Larkhill::Object owner;
    std::vector<std::string> heard;
    std::string picked = "B";
    int readings = 0;
};

TEST_F(DebugWindows, ASwipeOpensTheMenuAndEachKindOfEntryWorks) {
    EXPECT_TRUE(player.Menu().OpenWindows().empty());
    player.Hand().Drag({900, 700}, {-400, -10});
    player.Wait(0.1);
    EXPECT_EQ(player.Menu().MainMenu().Title(), "Debug Menu");
    EXPECT_EQ(player.ReadEntry("Try"), "Try >");
    player.SavePicture("debug-menu");

    player.Choose("Try/Button %s##");
    EXPECT_EQ(player.ReadEntry("Try/Button %s##"), "Button %s##: 1");
    const std::pair<const char*, const char*> typings[] = {
        {"Try/Count", "12a3"}, {"Try/Set Chance (%)", "250"}, {"Try/Speed", "2.25"}, {"Try/Name", "Ёж"}};
    for (auto [path, text] : typings) {
        player.TapEntry(path);
        player.TypeInto(path, text);
        player.TapEntry(path, "apply");
    }
    player.TapEntry("Try/Set Chance (%)", "slider");
    EXPECT_EQ(player.ReadEntry("Try/Set Chance (%)", "apply"), "Apply (50)");
    player.TypeInto("Try/Speed", "1.2.3");
    EXPECT_EQ(player.ReadEntry("Try/Speed", "input"), "2.25");
    player.TypeInto("Try/Name", "Ёжи");
    player.Hand().PressKey(Engine::Key::Backspace);
    EXPECT_EQ(player.ReadEntry("Try/Name", "input"), "Ёж");
    player.Hand().PressKey(Engine::Key::A, Engine::Key::LeftControl);
    player.Hand().PressKey(Engine::Key::Backspace);
    player.Wait(0.2);
    EXPECT_EQ(player.ReadEntry("Try/Name", "input"), "");
    for (const char* part : {"", "input", "apply"})
        player.TapEntry("Try/Switch", part);
    EXPECT_THAT(heard, testing::ElementsAre("pressed", "123", "100", "2.25", "Ёж", "True"));

    player.TapEntry("Try/Pick");
    EXPECT_EQ(player.ReadEntry("Try/Pick", "B"), "B *");
    player.TapEntry("Try/Pick", "A");
    EXPECT_EQ(player.ReadEntry("Try/Pick", "A"), "A *");
    player.SavePicture("debug-entries");

    player.TapEntry("Try/Deep");
    EXPECT_EQ(player.Menu().MainMenu().Title(), "Deep");
    player.TapEntry("/", "back");
    EXPECT_EQ(player.Menu().MainMenu().Model.CurrentPath, "Try");
    Brindle::DebugMenu::DebugMenuRegistry::Instance().UnregisterAll(owner);
    player.Frame();
    EXPECT_EQ(player.Menu().MainMenu().Model.CurrentPath, "/");
}

TEST_F(DebugWindows, LabelsRefreshAndALabelThatThrowsAffectsNoOther) {
    player.ExpectError("no text today");
    player.Choose("Try/Deep/Broken");
    player.TapEntry("Try/Deep/Readings");
    player.Wait(5.5);
    EXPECT_EQ(readings, 2);
    EXPECT_GT(player.CountInLog("no text today"), 0);

    player.TapEntry("Try/Deep/Readings", "pause");
    player.Wait(6);
    player.TapEntry("Try/Deep/Readings", "copy");
    EXPECT_THAT(Engine::Clipboard::Text(), testing::EndsWith("> 2"));
    player.TapEntry("Try/Deep/Readings", "pause");
    EXPECT_EQ(readings, 3);

    player.TapEntry("Try/Deep/Readings", "pin");
    Engine::Screen::Resize(1024, 768);
    player.Wait(0.2);
    player.SavePicture("debug-labels-1024");
    Pinned().DestroyStickyDebugWindow("Try/Deep/Readings");
    player.ToggleMenu();
    const int before = readings;
    player.Wait(11);
    EXPECT_EQ(readings, before);
}

TEST_F(DebugWindows, APinnedWindowIsDraggedResizedKeptAndThrownAway) {
    player.ToggleMenu();
    player.TapEntry("System", "pin");
    player.ToggleMenu();
    Pinned().CreateStickyDebugWindow("System/");
    ASSERT_EQ(Pinned().StickyMenus().size(), 1u);
    DragPinnedTo({-400, -200});
    EXPECT_GT(BoundsOfPinned().Max().x, 0);
    EXPECT_GT(BoundsOfPinned().y, -Brindle::DebugMenu::ImGuiDebugWindowView::DragAreaHeight);
    DragPinnedTo({300, 50});
    player.Hand().Drag(player.PointOf("System", "grip"), {0, -120});
    DragPinnedTo({700, 50});
    EXPECT_EQ(BoundsOfPinned(), (Rect{700, 50, 200, 180}));

    player.Quit();
    player.ReachHub();
    EXPECT_EQ(BoundsOfPinned(), (Rect{700, 50, 200, 180}));
    EXPECT_EQ(player.ReadEntry("System/Lifecycle"), "Lifecycle >");
    EXPECT_THROW(player.ReadEntry("System/Lifecycle", "pin"), std::runtime_error);

    const Vector2 strip = player.PointOf("System", "strip");
    player.Hand().Press(strip);
    player.Hand().MoveTo(strip + Vector2{15, 0}, 5);
    player.SavePicture("debug-pinned-red");
    EXPECT_EQ(BoundsOfPinned().x, 710);
    player.Hand().Release();
    EXPECT_TRUE(Pinned().StickyMenus().empty());
    EXPECT_EQ(Preferences::GetText(StickyDebugWindowManager::PersistenceDataKey), R"({"WindowData":[]})");
}

TEST_F(DebugWindows, ATapOnAWindowCountsOnceAndDoesNotReachTheGame) {
    const Vector2 play = Engine::Hand::PointOf("openPreview");
    Pinned().CreateStickyDebugWindow("Try/Button %s##",
                                     {play.x / 1.5f - 100, 480 - play.y / 1.5f - 44, 200, 60},
                                     Brindle::DebugMenu::DebugWindowOptions::Draggable);
    player.Wait(0.1);
    for (auto kind : {Engine::InputEvent::Kind::PointerDown, Engine::InputEvent::Kind::PointerUp})
        Engine::Input::Post({.kind = kind, .position = play});
    const std::string screens = player.Describe();
    player.Wait(2);
    EXPECT_THAT(heard, testing::ElementsAre("pressed"));
    EXPECT_EQ(player.Describe(), screens);
}

TEST_F(DebugWindows, OtherOptionsFillTheScreenOrCloseOnAnAction) {
    Brindle::DebugMenu::DebugMenuGuiView view(player.Menu());
    view.CreateDebugMenuView("Gone");
    player.Frame();
    EXPECT_EQ(BoundsOfPinned(), (Rect{0, 0, 500, 400}));
    EXPECT_EQ(player.ReadEntry("Gone", "text"), "Unavailable");
    view.DestroyDebugMenuView("Gone");

    Pinned().CreateStickyDebugWindow("Try", {}, Brindle::DebugMenu::DebugWindowOptions::CloseOnAction);
    player.Wait(0.1);
    EXPECT_EQ(BoundsOfPinned(), (Rect{20, 20, 200, 200}));
    player.TapEntry("Try/Button %s##");
    EXPECT_TRUE(player.Menu().OpenWindows().empty());
}

struct SavedWindows : DevPlayerTest {
    void StartWith(const std::string& text) {
        Engine::DataPath::Set(player.DataFolder());
        Preferences::SetText(StickyDebugWindowManager::PersistenceDataKey, text);
        Preferences::Save();
        player.ReachHub();
    }
};

TEST_F(SavedWindows, ReopenWithinTheScreenAndNotFromADamagedText) {
    player.ReachHub();
    const char* partlySound =
        R"({"WindowData": [{"Path": "System", "Bounds": {"x": 0, "y": 0, "width": 9, "height": 9}}, {"Path": 3}]})";
    for (const char* damaged : {partlySound, "[1", "{\"WindowData\": 5}"}) {
        player.Quit();
        StartWith(damaged);
        EXPECT_TRUE(player.Menu().OpenWindows().empty()) << damaged;
    }
    player.Quit();
    StartWith(
        R"({"WindowData": [{"Path": "System", "Bounds": {"x": 30, "y": 495, "width": 200, "height": 100}}]})");
    EXPECT_EQ(player.Menu().OpenWindows().at(0)->Bounds(), (Rect{30, 455, 200, 100}));
}

}  // namespace Tallow
