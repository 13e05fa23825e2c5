#include "client/ui/scrolling/ScrollCompanions.h"
#include "client/ui/scrolling/ScrollGestures.h"
#include "client/ui/scrolling/Scrolling_testing.h"

namespace Tallow {
namespace {

using Engine::Vector2;
using testing::ElementsAre;
using testing::HasSubstr;

const std::string kNotifier = R"(, {"type": "ScrollFocusNotifier", "_scrollRect": "@pages",
    "_contentRelativeListBinder": "@pages", "_onFocusChangedAction": "Focused", "_fireDataAction": true})";

struct Scrolling : ScrollingTest {
    Scrolling() { AddItems(5); }

    Engine::SceneObject* Page(int index) {
        return The<RelativeListBinder>().GetIndexedObjectTransform(index);
    }
    bool& IsInTransition() { return injector->Get<StandingNavigation>()->isInTransition; }
    // Begins a drag, and then moves it by `way` pixels.
    void Pull(float way, int frames = 4) {
        hand.Press({500, 500});
        hand.MoveTo({500, 520});
        hand.MoveTo({500 + way, 520}, frames);
    }
    void PullAndRest(float way) {
        Pull(way);
        hand.Wait(1);
        hand.Release();
    }
};

struct DataActions : Larkhill::Object {
    explicit DataActions(const ListModelCollection& list) {
        for (ModelBase* item : list.GetIndexedModels())
            Subscribe<&DataActions::Hear>(item->ActionListeners, this);
    }
    void Hear(ModelBase& model, std::string_view name, ActionParams params) {
        heard += std::string(name) + model.Cast<IntModel>()->AsString() + " ";
        if (const float* number = params.Get<float>(0)) lastNumber = *number;
    }
    std::string heard;
    float lastNumber = 0;
};

TEST_F(Scrolling, AStartedDragAlwaysEndsAndARefusedDragStaysRefused) {
    TallowScrollRect& pages = ShowPages();
    std::string events;
    pages.OnBeginDragEvent.Listen([&](Vector2) { events += "begin "; });
    pages.OnEndDragEvent.Listen([&](Vector2) { events += "end "; });

    IsInTransition() = true;
    Pull(-50);
    IsInTransition() = false;
    hand.MoveTo({100, 500});
    hand.Release();
    EXPECT_EQ(Scrolled(), 0);

    Pull(200);
    IsInTransition() = true;
    hand.Release();
    hand.Wait(2);
    EXPECT_NEAR(Scrolled(), 0, 0.001f);
    EXPECT_EQ(events, "begin end ");
}

TEST_F(Scrolling, TheTutorialMayForbidTheWheel) {
    TallowScrollRect& pages = ShowPages();
    injector->Get<IUiAllowDenyListSystem>()->AddTutorialIdToAllowList("elsewhere");
    hand.TurnWheel("pages", {2, 0});
    EXPECT_EQ(Scrolled(), 0);
    injector->Get<IUiAllowDenyListSystem>()->AddSceneObjectToAllowList(pages.Object());
    hand.TurnWheel("pages", {2, 0});
    EXPECT_FLOAT_EQ(Scrolled(), 0.3f);
}

TEST_F(Scrolling, GlidesToOneChildAtATime) {
    TallowScrollRect& pages = ShowPages();
    float endedAt = -1;
    pages.OnFocusEnd.Listen([&](Vector2 position) { endedAt = position.x; });
    EXPECT_TRUE(pages.SmoothFocus(Page(2), 1, Engine::Ease::Linear));
    EXPECT_FALSE(pages.SnapFocus(Page(4), Engine::Ease::Linear));
    hand.Wait(0.5f);
    EXPECT_NEAR(Scrolled(), 1, 0.01f);
    PullAndRest(-300);
    EXPECT_FLOAT_EQ(Scrolled(), 2);
    EXPECT_FLOAT_EQ(endedAt, 0.5f);

    EXPECT_TRUE(pages.SnapFocus(screen, Engine::Ease::Linear));
    EXPECT_FALSE(pages.IsFocusing());
    EXPECT_THAT(std::exchange(errors, {}), ElementsAre(HasSubstr("screen is not a child of content")));
}

TEST_F(Scrolling, ReportsEachNewFocusOnceAndNoticesNewPages) {
    DataActions actionsOfItems(*items);
    ShowPages(kNotifier);
    PullAndRest(-150);
    EXPECT_EQ(actionsOfItems.heard, "Focused0 ");
    PullAndRest(-100);
    EXPECT_EQ(actionsOfItems.heard, "Focused0 Focused1 ");

    AddItems(1);
    Frames();
    The<TallowScrollRect>().SetScrollValue(1);
    Frames();
    EXPECT_EQ(The<ScrollFocusNotifier>().CurrentlyFocusedChild(), Page(5));
    EXPECT_EQ(The<ScrollFocusNotifier>().TryGetPredictedFocus(1), nullptr);
}

TEST_F(Scrolling, SnapsByDistanceOrBySpeed) {
    ShowPages(kNotifier + R"(, {"type": "ScrollSnapWidget", "_useThresholdVelocity": true,
        "_thresholdVelocityForFocusChange": 500, "_snapOnFocusChange": true, "_maxSnapTimeForOnFocusChange": 0.3,
        "_snapOnFocusUnchanged": true, "_snapTimeOnFocusUnchanged": 0.2})");
    const struct {
        float way, restTime, page;
    } drags[] = {{-150, 1, 0}, {-250, 1, 1}, {-120, 0, 2}, {120, 0, 1}, {-300, 0, 2}};
    for (auto [way, restTime, page] : drags) {
        Pull(way);
        hand.Wait(restTime);
        hand.Release();
        hand.Wait(0.5f);
        EXPECT_NEAR(Scrolled(), page, 0.001f) << way;
    }
}

TEST_F(Scrolling, AScreenThatIsLeftWhileItScrollsComesBackWithAWholePage) {
    TallowScrollRect& pages = ShowPages(kNotifier + R"(, {"type": "ScrollSnapWidget"})");
    pages.SmoothFocus(Page(2), 1, Engine::Ease::Linear);
    hand.Wait(0.7f);
    pages.Object().SetActive(false);
    Frames();
    pages.Object().SetActive(true);
    Frames(5);
    EXPECT_NEAR(Scrolled(), 1, 0.001f);
}

TEST_F(Scrolling, AGlideEndsAtAWholePageEvenIfPagesGoMeanwhile) {
    for (const int gone : {1, 3}) {
        ShowPages(kNotifier + R"(, {"type": "ScrollSnapWidget"})")
            .SmoothFocus(Page(2), 1, Engine::Ease::Linear);
        hand.Wait(0.5f);
        items->RemoveRange(0, gone);
        hand.Wait(1);
        EXPECT_NEAR(Scrolled(), std::round(Scrolled()), 0.001f) << gone;
        AddItems(gone);
    }
}

TEST_F(Scrolling, ANewDragCancelsADelayedSnap) {
    ShowPages(kNotifier + R"(, {"type": "ScrollSnapWidget", "_snapOnFocusUnchanged": true,
        "_delaySnapOnFocusUnchanged": true, "_snapDelayForFocusUnchanged": 0.5})");
    PullAndRest(-40);
    PullAndRest(-40);
    EXPECT_NEAR(Scrolled(), 0.2f, 0.001f);
    hand.Wait(0.6f);
    EXPECT_NEAR(Scrolled(), 0, 0.001f);
}

TEST_F(Scrolling, ASwipeMustBeFarAndFastEnough) {
    ShowPages(kNotifier + R"(, {"type": "SwipableUI", "_focusNotifier": "@pages", "_content": "@content",
        "_useSwipeDistanceThreshold": true, "_swipeDistanceThreshold": 100, "_useSwipeVelocityThreshold": true,
        "_swipeVelocityThreshold": 500, "_onSwipeAction": "Swiped"})");
    const std::vector<std::string>& heard = Record("Swiped");
    for (auto [way, frames, count] : {std::tuple{-100, 2, 0u}, {-150, 60, 0u}, {-150, 2, 1u}}) {
        Pull(way, frames);
        hand.Release();
        EXPECT_EQ(heard.size(), count) << way << " in " << frames;
    }
}

TEST_F(Scrolling, ModelsSetThePositionAndActionsReportIt) {
    auto position = provider->AddModel(FloatModel::Create("Position", 0));
    ShowPages(
        R"(, {"type": "ScrollViewBinder", "DataKey": "Position"}, {"type": "ScrollViewAction", "_actionName": "At"})");
    const std::vector<std::string>& heard = Record("At");
    position->SetValue(0.25f);
    Frames();
    EXPECT_THAT(heard, ElementsAre("At:0.25"));
    Pull(0);
    position->SetValue(1);
    Frames();
    EXPECT_FLOAT_EQ(Scrolled(), 1) << "not while the player drags";
}

TEST_F(Scrolling, AFocusBinderGlidesToItsRow) {
    provider->AddModel(IntModel::Create("Focus", 3));
    ShowPages(R"(, {"type": "RelativeListScrollRectFocusBinder", "DataKey": "Focus", "_scrollRect": "@pages",
        "_relativeListBinder": "@pages", "_scrollTime": 0.5})");
    EXPECT_LT(Scrolled(), 1);
    hand.Wait(1);
    EXPECT_FLOAT_EQ(Scrolled(), 3);
}

TEST_F(Scrolling, ALockKeepsItsPositionOrElseTheVisibleContent) {
    TallowScrollRect& pages =
        ShowPages(R"(, {"type": "ScrollRectLock", "_lockAbsoluteTolerance": [10, 10]})");
    AddItems(1);
    Frames(3);
    EXPECT_NEAR(Scrolled(), 0, 0.001f);
    pages.SetScrollValue(0.2f);
    Frames();
    items->Insert(0, IntModel::Create("", -1));
    Frames(3);
    EXPECT_NEAR(RectOfRow(1)->x, 300, 0.1f);
}

TEST_F(Scrolling, CompanionsPassOnDragsFollowThePositionAndReportIt) {
    DataActions actionsOfItems(*items);
    Show(R"({"components": [{"type": "CanvasGroup"}], "id": "root", "children": [
        {"id": "list", "size": [100, 100], "components": [{"type": "TallowScrollRect", "content": "@content", "horizontal": false},
            {"type": "ProtoScrollPositionSetter", "_canvasGroup": "@root", "_scrollRect": "@list"}],
         "children": [{"id": "content", "size": [100, 500]}]},
        {"name": "grip", "size": [50, 50], "components": [{"type": "UIImage"}, {"type": "ScrollEventPropagation", "_target": "@list"}]},
        {"id": "marker", "size": [1, 1], "components": [
            {"type": "ScrollControlledTransform", "_toTrack": "@list", "_minPosition": [0, 0], "_maxPosition": [80, 0]}]},
        {"id": "far", "size": [1, 1], "position": [200, 0]},
        {"id": "flag", "size": [1, 1], "position": [50, 0], "components": [{"type": "RelativeBindingContainer", "m_relativeKey": "Items[2]"},
            {"type": "ScrollPositionReporter", "_binder": "@flag:RelativeBindingContainer", "_targetTrackBegin": "@list", "_targetTrackEnd": "@far"}]}]})");
    EXPECT_EQ(actionsOfItems.heard, "ReportScrollPosition2 ");
    EXPECT_EQ(actionsOfItems.lastNumber, 0.25f);
    EXPECT_EQ(The<Engine::CanvasGroup>().Alpha, 0);
    hand.Wait(0.5f);
    EXPECT_EQ(The<Engine::CanvasGroup>().Alpha, 1);
    EXPECT_EQ(The<ScrollControlledTransform>().Object().LocalPosition().x, 80);

    hand.Press({500, 500});
    hand.MoveTo({500, 520});
    hand.MoveTo({500, 620});
    hand.Wait(0.1f);
    EXPECT_EQ(The<ScrollControlledTransform>().Object().LocalPosition().x, 60);
    hand.Release();
}

TEST_F(Scrolling, ABackgroundDriftsByOneTileInItsTime) {
    Show(R"({"id": "root", "components": [{"type": "RawImage"},
        {"type": "ScrollingBackground", "_tileImage": "@root", "_scrollTime": 4}]})");
    const float before = The<Engine::RawImage>().UvRect().y;
    hand.Wait(5);
    EXPECT_NEAR(The<Engine::RawImage>().UvRect().y, std::fmod(before + 0.25f, 1), 0.001f);
}

}  // namespace
}  // namespace Tallow
