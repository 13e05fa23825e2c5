#include "client/ui/carousel/CarouselModel.h"
#include "client/ui/kit/Kit_testing.h"
#include "client/ui/lists/fancy/FancyScrollRectView.h"
#include "engine/text/Label.h"
#include "engine/ui/Canvas.h"

namespace Tallow {
namespace {

struct KitLists : KitTest, Larkhill::Object {
    KitLists() {
        if (!Engine::Assets::Exists("prefab.test.PotRow"))
            Engine::Assets::AddJson("prefab.test.PotRow", R"({"base": "ui.Item", "children": [
                {"base": "ui.Icon", "icon": "atlas.ui.leaf"}, {"id": "name", "base": "ui.Text", "key": "*", "grow": 1}]})");
        if (!Engine::Assets::Exists("prefab.test.PotCard"))
            Engine::Assets::AddJson("prefab.test.PotCard", R"({"base": "ui.Item", "children": [
                {"id": "pick", "base": "ui.Button", "key": "*", "action": "Pick"}]})");
        for (int index = 0; index < 40; ++index) {
            pots.push_back(StringModel::Create("", "Pot " + std::to_string(index)));
            Subscribe<&KitLists::OnPageFocused>(pots.back()->ActionListeners, this);
        }
        Add<ListModelCollection>("Pots").AddRange(pots);
    }
    ~KitLists() override {
        Engine::DestroyNow(*shown);
        FancyScrollRectView::ForgetScrollPositions();
    }

    void OnPageFocused(ModelBase& page, std::string_view, ActionParams) { carousel->SetCurrentPage(&page); }
    // Returns the text of the first row of this list that is in sight.
    static std::string FirstInSight(const std::string& list) {
        std::string first;
        float highest = 0;
        for (Engine::SceneObject* name : Engine::Hand::FindAll(list + "/name")) {
            const Engine::Vector2 point = Engine::Canvas::ScreenRectOf(*name).Center();
            if (point.y <= highest + 1 || !Engine::Canvas::RectContains(Engine::Hand::Find(list), point))
                continue;
            first = name->GetBelow<Engine::Label>()->Text();
            highest = point.y;
        }
        return first;
    }

    ListModelCollection::Models pots;
    CarouselModel* carousel = nullptr;
    Engine::Hand finger;
};

TEST_F(KitLists, EachKindOfListShowsItsRowsAndScrolls) {
    carousel =
        &Add<CarouselModel>("Shelf", ListModelCollection::Models(pots.begin(), pots.begin() + 3), true, true);
    Show(R"({"base": "ui.Column", "children": [
        {"base": "ui.Row", "grow": 1, "children": [
            {"id": "all", "base": "ui.List", "key": "Pots", "item": "prefab.test.PotRow"},
            {"id": "long", "base": "ui.LongList", "key": "Pots", "item": "prefab.test.PotRow"},
            {"id": "flow", "base": "ui.FlowList", "key": "Pots", "item": "prefab.test.PotRow"}]},
        {"base": "ui.Row", "children": [
            {"id": "grid", "base": "ui.List", "key": "Pots", "item": "prefab.test.PotRow", "width": 740,
             "columns": 2, "cell": [320, 140]},
            {"id": "shelf", "base": "ui.Carousel", "key": "Shelf", "item": "prefab.test.PotCard", "cell": [600, 300]}]}]})");
    finger.Wait(0.5f);
    for (const char* list : {"all", "long", "flow", "grid"}) {
        EXPECT_EQ(FirstInSight(list), "Pot 0") << list;
        finger.Drag(list, {0, 200});
        EXPECT_THAT(FirstInSight(list), testing::MatchesRegex("Pot [1-4]")) << list;
    }
    provider->Hear({"Pick"});
    finger.Tap("shelf/_next");
    finger.Wait(0.6f);
    finger.Tap("shelf/pick");
    EXPECT_EQ(provider->TakeHeard(), "") << "nobody has seen it yet";
    finger.Wait(0.4f);
    finger.Tap("shelf/pick");
    EXPECT_EQ(provider->TakeHeard(), "Pick");
    EXPECT_EQ(carousel->CurrentIndex(), 1);
    KeepPicture("lists");
    finger.Flick("shelf/_pages", {-150, 0});
    finger.Wait(1);
    EXPECT_EQ(carousel->CurrentIndex(), 2);
}

TEST_F(KitLists, ACarouselHasArrowsAndDotsOnlyIfItHasSeveralPages) {
    carousel =
        &Add<CarouselModel>("Shelf", ListModelCollection::Models(pots.begin(), pots.begin() + 1), true, true);
    Show(R"({"base": "ui.Column", "children": [
        {"id": "shelf", "base": "ui.Carousel", "key": "Shelf", "item": "prefab.test.PotCard", "cell": [600, 300]}]})");
    for (const int pages : {1, 3, 1}) {
        carousel->SetContent(ListModelCollection::Models(pots.begin(), pots.begin() + pages));
        finger.Wait(0.5f);
        EXPECT_EQ(Engine::Hand::FindAll("shelf/_next").size(), pages > 1 ? 1u : 0u) << pages;
        EXPECT_EQ(Engine::Hand::FindAll("shelf/_dot").size(), pages > 1 ? pages : 0u) << pages;
    }
}

TEST_F(KitLists, ATapOnAListThatGlidesOnlyStopsTheList) {
    provider->Hear({"Pick"});
    carousel =
        &Add<CarouselModel>("Shelf", ListModelCollection::Models(pots.begin(), pots.begin() + 3), true, true);
    const char* const kLists[] = {R"({"base": "ui.List", "key": "Pots", "item": "prefab.test.PotCard")",
                                  R"({"base": "ui.FlowList", "key": "Pots", "item": "prefab.test.PotCard")",
                                  // a carousel in a list, as in the store
                                  R"({"base": "ui.Scroll", "children": [
            {"base": "ui.Column", "height": 650},
            {"base": "ui.Carousel", "key": "Shelf", "item": "prefab.test.PotCard", "cell": [600, 300]},
            {"base": "ui.Column", "height": 1500}])"};
    for (const std::string list : kLists) {
        SCOPED_TRACE(list);
        Show(R"({"base": "ui.Column", "children": [)" + list + R"(, "id": "cards", "grow": 1}]})");
        finger.Wait(0.5f);
        finger.Flick("cards", {0, 150});
        finger.Wait(0.1f);
        finger.Tap("pick");
        const Engine::Vector2 card = Engine::Hand::PointOf("pick");
        finger.Wait(0.2f);
        finger.Tap("pick");
        EXPECT_EQ(provider->TakeHeard(), "") << "not by a double tap either";
        finger.Wait(0.1f);
        EXPECT_EQ(Engine::Hand::PointOf("pick"), card);
        finger.Tap("pick");
        EXPECT_EQ(provider->TakeHeard(), "Pick") << "the player needn't stop tapping";
    }
}

TEST_F(KitLists, ANewRowShowsItsOwnTextInTheFrameOfItsChange) {
    ListModelCollection& shelf = Add<ListModelCollection>("Few");
    Show(
        R"({"base": "ui.Column", "children": [
        {"id": "few", "base": "ui.List", "key": "Few", "item": "prefab.test.PotRow", "grow": 1}]})");
    shelf.Add(StringModel::Create("", "Fresh"));
    Settle(1);
    EXPECT_EQ(FirstInSight("few"), "Fresh");
}

}  // namespace
}  // namespace Tallow
