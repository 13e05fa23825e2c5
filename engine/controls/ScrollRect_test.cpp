#include "engine/controls/ScrollRect.h"

#include "engine/controls/Button.h"
#include "engine/fields/FieldList.h"
#include "engine/pointer/Touch_testing.h"
#include "engine/ui/Mask.h"

namespace Engine {
namespace {

// A view of 500 by 500 at the top of a vertical content of 10,000.
class ScrollRectTest : public TouchTest {
  protected:
    ScrollRectTest() {
        viewport.Add<Mask>();
        content.SetAnchors({0, 1}, {1, 1});
        content.SetPivot({0.5f, 1});
        content.SetSizeDelta({0, 10'000});
        scroll.SetViewport(&viewport);
        scroll.Content = content;
        scroll.Horizontal = false;
        Step(0.1f);
    }

    float Scrolled() const { return content.AnchoredPosition().y; }

    ScrollRect& scroll = Box("list", screen, {0, 200, 500, 500}).Add<ScrollRect>();
    SceneObject& viewport = Box("viewport", scroll.Object(), {0, 0, 500, 500});
    SceneObject& content = SceneObject::Create("content", &viewport);
};

TEST_F(ScrollRectTest, AButtonInAListClicksByATapAndScrollsByADrag) {
    int clicks = 0;
    Box("row", content, {0, 9700, 500, 200}).Add<Button>().Clicked.Listen([&] { ++clicks; });
    hand.Tap("row");
    hand.Drag("row", {30, 80});
    EXPECT_EQ(content.AnchoredPosition(), (Vector2{0, 70})) << "from where the drag began";
    EXPECT_EQ(clicks, 1);
    hand.Tap("row");
    EXPECT_EQ(clicks, 2);

    hand.TurnWheel("list", {0, -5});
    EXPECT_EQ(Scrolled(), 370);
    hand.Tap(Vector2{250, 870});
    EXPECT_EQ(clicks, 2) << "the row is there, but out of the mask";
}

TEST_F(ScrollRectTest, LeavesASwipeOrATurnOfTheWheelAcrossItToTheListAroundIt) {
    ScrollRect& carousel = Box("carousel", content, {0, 9600, 500, 300}).Add<ScrollRect>();
    SceneObject& pages = Box("pages", carousel.Object(), {0, 0, 2000, 300});
    carousel.Content = pages;
    carousel.Vertical = false;
    int clicks = 0;
    Box("button", pages, {0, 0, 500, 300}).Add<Button>().Clicked.Listen([&] { ++clicks; });
    const auto moved = [&, start = pages.AnchoredPosition()] {
        return Vector2{pages.AnchoredPosition().x - start.x, Scrolled()};
    };
    hand.Drag("button", {30, 80});
    EXPECT_EQ(moved(), (Vector2{0, 70}));
    hand.TurnWheel("button", {0, -1});
    EXPECT_EQ(moved(), (Vector2{0, 130}));
    hand.Drag("button", {-80, 30});
    EXPECT_EQ(moved(), (Vector2{-70, 130}));
    hand.TurnWheel("carousel", {1, 0});
    EXPECT_EQ(moved(), (Vector2{-130, 130}));
    EXPECT_EQ(clicks, 0);
}

TEST_F(ScrollRectTest, CanBePulledBeyondItsEndAndSpringsBack) {
    hand.Press({250, 500});
    hand.MoveTo({250, 480});
    hand.MoveTo({250, 380});
    EXPECT_NEAR(Scrolled(), -49.55f, 0.01f);
    hand.Release();
    hand.Wait(2);
    EXPECT_NEAR(Scrolled(), 0, 0.01f);

    int changes = 0;
    scroll.ValueChanged.Listen([&](Vector2) { ++changes; });
    const int64_t passes = Layout::PassCount();
    hand.Wait(1);
    EXPECT_EQ(changes, 0);
    EXPECT_EQ(Layout::PassCount(), passes);

    scroll.Elasticity = 0;
    hand.Drag("list", {0, -200});
    EXPECT_NEAR(Scrolled(), 0, 0.01f);
    EXPECT_EQ(scroll.Velocity, Vector2{});
}

TEST_F(ScrollRectTest, GlidesOnAndSlowsDown) {
    hand.Flick("list", {0, 200});
    EXPECT_GT(scroll.Velocity.y, 800);
    scroll.Velocity = {0, 1000};
    Step(0);
    hand.Wait(1);
    EXPECT_NEAR(scroll.Velocity.y, 135, 0.1f);
    hand.Press({250, 500});
    Step(0);
    EXPECT_EQ(scroll.Velocity, Vector2{});
}

TEST_F(ScrollRectTest, ItsMovementTypeDecidesWhetherItStopsAtItsEdges) {
    for (auto [type, scrolled] : {std::pair{MovementType::Clamped, 0}, {MovementType::Unrestricted, -120}}) {
        scroll.Movement = type;
        hand.TurnWheel("list", {-2, 1});  // the list scrolls by the larger number, here the sideways one
        scroll.SetNormalizedPosition(Axis::Vertical, 1);
        hand.TurnWheel("list", {0, 2});
        EXPECT_EQ(Scrolled(), scrolled);
    }
    scroll.Movement = MovementType::Clamped;
    scroll.SetNormalizedPosition(Axis::Vertical, 0.001f);
    scroll.Velocity = {0, 5000};
    hand.Wait(0.1f);
    EXPECT_EQ(Scrolled(), 9500);
}

TEST_F(ScrollRectTest, KeepsItsPositionWhileItsDialogHasNoSize) {
    scroll.SetNormalizedPosition(Axis::Vertical, 0.5f);
    scroll.Object().SetLocalScale({0, 0, 0});
    hand.Wait(0.5f);
    EXPECT_EQ(Scrolled(), 4750);
}

TEST_F(ScrollRectTest, AScrollBarFollowsAndMovesTheContentAndFreesItsRoomWhenItHides) {
    Scrollbar& bar = Box("bar", scroll.Object(), {480, 0, 20, 500}).Add<Scrollbar>();
    bar.Direction = Axis::Vertical;
    bar.Handle = Box("handle", bar.Object(), {0, 0, 20, 0});
    scroll.SetScrollbar(Axis::Vertical, &bar, ScrollbarVisibility::AutoHideAndExpandViewport, 5);
    content.SetSizeDelta({0, 2000});
    hand.Wait(0.1f);
    EXPECT_EQ(viewport.Size().x, 475);
    EXPECT_EQ(bar.Handle->Size().y, 125);
    hand.Drag("handle", {0, -125});
    EXPECT_NEAR(Scrolled(), 500, 0.1f);

    content.SetSizeDelta({0, 300});
    hand.Wait(2);
    EXPECT_FALSE(bar.IsActive());
    EXPECT_EQ(viewport.Size().x, 500);
    EXPECT_NEAR(Scrolled(), 0, 0.01f) << "a short content stays at its pivot's edge";
}

}  // namespace
}  // namespace Engine
