#include "client/ui/dragging/DraggableUI.h"
#include "client/ui/scrolling/Scrolling_testing.h"
#include "engine/platform/Screen.h"
#include "engine/pointer/Pointers.h"

namespace Tallow {
namespace {

const GameEvent<Engine::Vector3> kCardTapped("CardTapped"), kCardLifted("CardLifted"),
    kCardMoved("CardMoved"), kCardDropped("CardDropped");

struct Dragging : ScrollingTest, Larkhill::Object {
    template <char letter>
    void Hear(const Engine::Vector3& position) {
        heard += letter + std::to_string(static_cast<int>(position.x)) + " ";
    }
    std::string heard;
};

TEST_F(Dragging, ACardReportsTapsAndDragsWhileTheyAreAllowed) {
    auto* events = injector->Get<GameEventManager>();
    Subscribe<&Dragging::Hear<'t'>>(events, kCardTapped, this);
    Subscribe<&Dragging::Hear<'l'>>(events, kCardLifted, this);
    Subscribe<&Dragging::Hear<'m'>>(events, kCardMoved, this);
    Subscribe<&Dragging::Hear<'d'>>(events, kCardDropped, this);
    Show(R"({"name": "card", "size": [200, 200], "components": [{"type": "UIImage"}, {"type": "DraggableUI",
        "_pointerClick": ["CardTapped"], "_beginDrag": ["CardLifted"], "_dragDelta": ["CardMoved"], "_endDrag": ["CardDropped"]}]})");
    auto tapAndDrag = [&] {
        hand.Tap("card");
        hand.Press({500, 500});
        hand.MoveTo({530, 500});
        hand.Release();
        return std::exchange(heard, "");
    };
    EXPECT_EQ(tapAndDrag(), "t500 l500 m30 d530 ");
    The<DraggableUI>().Interactable = false;
    EXPECT_EQ(tapAndDrag(), "");
    The<DraggableUI>().Interactable = true;
    injector->Get<IUiAllowDenyListSystem>()->AddTutorialIdToAllowList("elsewhere");
    EXPECT_EQ(tapAndDrag(), "");
}

TEST_F(Dragging, ASheetTakesTheDragsAndLetsTapsThrough) {
    auto* events = injector->Get<GameEventManager>();
    Subscribe<&Dragging::Hear<'t'>>(events, kCardTapped, this);
    Subscribe<&Dragging::Hear<'l'>>(events, kCardLifted, this);
    Subscribe<&Dragging::Hear<'d'>>(events, kCardDropped, this);
    Show(R"({"size": [200, 200], "children": [
        {"components": [{"type": "UIImage"}, {"type": "DraggableUI", "_pointerClick": ["CardTapped"], "_beginDrag": ["CardLifted"]}]},
        {"name": "sheet", "components": [{"type": "UIImage"}, {"type": "DraggableOnlyUI", "_endDrag": ["CardDropped"]}]}]})");
    hand.Tap("sheet");
    hand.Drag("sheet", {30, 0});
    EXPECT_EQ(heard, "t500 d530 ");
}

TEST_F(Dragging, TheThresholdGrowsOnDenseScreensOnly) {
    const float dpiBefore = Engine::Screen::Dpi();
    for (auto [dpi, threshold] : {std::pair{480, 30}, {120, 10}}) {
        Engine::Screen::SetDpi(dpi);
        Show(R"({"components": [{"type": "DragThresholdSetter", "_dragThreshold": 10}]})");
        EXPECT_EQ(Engine::Pointers::DragThreshold(), threshold);
    }
    Engine::Screen::SetDpi(dpiBefore);
}

}  // namespace
}  // namespace Tallow
