#include "engine/fields/FieldList.h"
#include "engine/pointer/Touch_testing.h"
#include "engine/pointer/TouchBox.h"

namespace Engine {
namespace {

using testing::HasSubstr;
using testing::ThrowsMessage;

std::string heard;

class Reporter : public Component {
  protected:
    void Say(const char* what) { heard += Object().Name() + "." + what + " "; }
};

class Pressable : public Reporter, public IPressHandler, public IClickHandler, public IDragWatcher {
  public:
    std::function<void()> onDown = [] {};

    void OnPointerDown(const PointerEvent&) override { Say("down"), onDown(); }
    void OnPointerUp(const PointerEvent&) override { Say("up"); }
    void OnPointerClick(const PointerEvent&) override { Say("click"); }
    void OnBeginDrag(const PointerEvent&) override { Say("begin"); }
    void OnEndDrag(const PointerEvent&) override { Say("end"); }
};

class Draggable : public Reporter, public IDragHandler {
  public:
    bool isDraggedOut = false;

    bool IsDraggedOut() const override { return isDraggedOut; }
    void OnBeginDrag(const PointerEvent&) override { Say("begin"); }
    void OnDrag(const PointerEvent&) override { Say("drag"); }
    void OnEndDrag(const PointerEvent&) override { Say("end"); }
};

class Hoverable : public Reporter, public IHoverHandler {
  public:
    void OnPointerEnter(const PointerEvent&) override { Say("enter"); }
    void OnPointerExit(const PointerEvent&) override { Say("exit"); }
};

// A button with an icon, in a list.
class PointersTest : public TouchTest {
  protected:
    PointersTest() {
        list.Add<Draggable>();
        button.Add<Pressable>();
        Box("icon", button, {50, 50, 100, 100});
        heard.clear();
    }

    static std::string Heard() { return std::exchange(heard, ""); }
    void BeginDrag() {
        hand.Press({100, 100});
        hand.MoveTo({100, 120});
        Heard();
    }

    SceneObject& list = Box("list", screen, {0, 0, 500, 500});
    SceneObject& button = Box("button", list, {0, 0, 200, 200});
};

TEST_F(PointersTest, APressClicksUnlessItBecomesADrag) {
    hand.Press(Hand::PointOf("list/icon"));
    hand.MoveTo({100, 109});
    hand.Release();
    EXPECT_EQ(Heard(), "button.down button.up button.click ");

    hand.Press({100, 100});
    hand.MoveTo({100, 111});
    EXPECT_EQ(Heard(), "button.down list.begin button.begin button.up list.drag ");
    hand.MoveTo({100, 100});
    hand.Release();
    EXPECT_EQ(Heard(), "list.drag list.end button.end ");
}

TEST_F(PointersTest, IfIsDraggedOutIsTrueTheDragBeginsWhenThePointerLeavesTheObject) {
    button.Add<Draggable>().isDraggedOut = true;
    hand.Drag("button", {80, 0});
    EXPECT_EQ(Heard(), "button.down button.up button.click ");
    hand.Press({100, 100});
    hand.MoveTo({205, 100});
    EXPECT_EQ(Heard(), "button.down ");
    hand.MoveTo({215, 100});
    hand.MoveTo({100, 100});
    hand.Release();
    EXPECT_EQ(Heard(), "button.begin button.begin button.drag button.drag button.up button.end button.end ");
}

TEST_F(PointersTest, ASmallSlipOffTheEdgeStillClicks) {
    for (const bool isDraggedOut : {false, true}) {
        if (isDraggedOut) button.Add<Draggable>().isDraggedOut = true;
        hand.Press({195, 100});
        hand.MoveTo({isDraggedOut ? 208.f : 203.f, 100});
        hand.Release();
        EXPECT_EQ(Heard(), "button.down button.up button.click ") << isDraggedOut;
    }
}

TEST_F(PointersTest, WithoutADragHandlerAnyReleaseOnTheButtonIsAClick) {
    list.Get<Draggable>()->SetEnabled(false);
    hand.Drag("button", {80, 0});
    EXPECT_EQ(Heard(), "button.down button.up button.click ");
    hand.Drag("button", {200, 0});
    EXPECT_EQ(Heard(), "button.down button.up ");
}

TEST_F(PointersTest, APressOrDragEndsWithoutAClickWhenThePointerIsTakenAway) {
    const std::function<void()> interruptions[] = {
        [] { Input::Post({InputEvent::Kind::PointerCancel}); },
        [] { Input::Post({InputEvent::Kind::FocusLost}); },
        [&] { list.SetActive(false); },
    };
    for (const auto& interrupt : interruptions) {
        auto interruptAndRelease = [&] {
            interrupt();
            hand.Wait(0.1f);
            list.SetActive(true);
            hand.Release();
            return Heard();
        };
        hand.Press({100, 100});
        EXPECT_EQ(interruptAndRelease(), "button.down button.up ");
        BeginDrag();
        EXPECT_EQ(interruptAndRelease(), "list.end button.end ");
    }
}

TEST_F(PointersTest, ADragOutlivesTheRowOnWhichItBegan) {
    BeginDrag();
    DestroyNow(button);
    hand.MoveTo({100, 150});
    hand.Release();
    EXPECT_EQ(Heard(), "list.drag list.end ");
}

TEST_F(PointersTest, AHandlerMayThrowOrDestroyEverything) {
    button.Get<Pressable>()->onDown = [] { throw std::runtime_error("thorn"); };
    hand.Tap("button");
    EXPECT_EQ(Heard(), "button.down button.up button.click ");
    EXPECT_THAT(std::exchange(errors, {}), testing::ElementsAre(HasSubstr("thorn")));

    button.Get<Pressable>()->onDown = [&] { DestroyNow(list); };
    hand.Drag("button", {0, 50});
    EXPECT_EQ(Heard(), "button.down ");
}

TEST_F(PointersTest, ASecondFingerUsesOnlyUntouchedObjectsAndNoneWithoutMultiTouch) {
    Box("other", screen, {600, 0, 100, 100}).Add<Pressable>();
    Hand second(nullptr, 1);
    BeginDrag();
    second.Drag({300, 300}, {0, 50});
    second.Tap("other");
    EXPECT_EQ(Heard(), "other.down other.up other.click ");
    Pointers::SetMultiTouch(false);
    second.Tap("other");
    EXPECT_EQ(Heard(), "");
}

TEST_F(PointersTest, TheMouseHoversAndAFingerLeavesWhenItIsLifted) {
    button.Get<Pressable>()->SetEnabled(false);
    button.Add<Hoverable>();
    Hand(nullptr, 0).Tap("button");
    EXPECT_EQ(Heard(), "button.enter button.exit ");
    hand.MoveTo({10, 10});
    hand.MoveTo({100, 100});
    EXPECT_EQ(Heard(), "button.enter ");
    Box("veil", screen, {0, 0, 1000, 1000});
    hand.Wait(0.1f);
    EXPECT_EQ(Heard(), "button.exit ");
}

TEST_F(PointersTest, AHandRefusesCoveredObjectsAndAnEventCanBePassedToAnObjectBelow) {
    SceneObject& veil = Box("veil", screen, {0, 0, 1000, 1000});
    EXPECT_THAT([&] { hand.Tap("button"); }, ThrowsMessage<std::runtime_error>(HasSubstr("veil")));
    EXPECT_THROW(hand.Tap("veil/button"), std::runtime_error);

    std::vector<SceneObject*> hits;
    Pointers::FindHits({100, 100}, hits);
    ASSERT_THAT(hits, testing::ElementsAre(&veil, button.Children()[0], &button, &list));
    EXPECT_EQ(Pointers::Send(hits[1], &IClickHandler::OnPointerClick, {}).Get(), &button);
    EXPECT_EQ(Heard(), "button.click ");
}

TEST_F(PointersTest, AHandTakesAPictureOfTheWholeScreen) {
    button.Get<UIImage>()->SetColor({1, 0, 0, 1});
    const Image picture = Hand::TakePicture();
    EXPECT_EQ(picture.width, 1000);
    EXPECT_EQ(picture.At(10, 10), (Color{1, 0, 0, 1}));
    EXPECT_EQ(picture.At(400, 400), kWhite);
}

TEST_F(PointersTest, ARayFindsTheNearestBoxBeforeIt) {
    auto boxAt = [](float z, float scale) {
        SceneObject& object = SceneObject::Create("box");
        object.SetLocalPosition({0, 0, z});
        object.SetLocalScale({scale, scale, scale});
        return &object.Add<TouchBox>();
    };
    TouchBox* large = boxAt(10, 4);
    TouchBox* small = boxAt(5, 1);
    boxAt(-5, 4);
    boxAt(1, 0);
    EXPECT_EQ(TouchBox::Cast({{0, 0, 0}, {0, 0, 1}}), small);
    EXPECT_EQ(TouchBox::Cast({{1.9f, 0, 0}, {0, 0, 1}}), large);
    EXPECT_EQ(TouchBox::Cast({{2.1f, 0, 0}, {0, 0, 1}}), nullptr);
}

}  // namespace
}  // namespace Engine
