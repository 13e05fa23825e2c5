#include "client/ui/carousel/Carousel.h"

#include "client/ui/scrolling/Scrolling_testing.h"

namespace Tallow {
namespace {

// Plays the part of the data provider: when the view reports that a page has the focus, makes it the current
// page.
struct Carousel : ScrollingTest, Larkhill::Object {
    Carousel() {
        for (const char* name : {"A", "B", "C", "D"}) {
            pages.push_back(StringModel::Create(name, name));
            Subscribe<&Carousel::OnFocused>(pages.back()->ActionListeners, this);
        }
        model = provider->AddModel(NewModel<CarouselModel>("Carousel", Pages({0, 1, 2}), true, true));
    }

    void OnFocused(ModelBase& page, std::string_view, ActionParams) { model->SetCurrentPage(&page); }
    CarouselModel::Pages Pages(std::initializer_list<int> indexes) const {
        CarouselModel::Pages chosen;
        for (int index : indexes)
            chosen.push_back(pages[index]);
        return chosen;
    }
    std::string Content() const {
        std::string names;
        for (ModelBase* page : model->Content().GetIndexedModels())
            names += page->Name();
        return names;
    }
    CarouselController& ShowCarousel(const std::string& settings = "") {
        ShowPages(
            R"(, {"type": "ScrollFocusNotifier", "_scrollRect": "@pages", "_contentRelativeListBinder": "@pages",
            "_onFocusChangedAction": "Focused", "_fireDataAction": true},
            {"type": "CarouselBinder", "DataKey": "Carousel", "_scrollRect": "@pages", "_contentRelativeListBinder": "@pages"},
            {"type": "CarouselController")" +
                settings + "}",
            "Carousel.Content");
        return The<CarouselController>();
    }
    int PageAfter(float seconds) {
        hand.Wait(seconds);
        return model->CurrentIndex();
    }

    CarouselModel::Pages pages;
    ModelRef<CarouselModel> model;
};

TEST_F(Carousel, PagesThatStayKeepTheirOrder) {
    EXPECT_FALSE(model->SetContent(Pages({0, 1, 2})));
    EXPECT_TRUE(model->SetContent(Pages({2, 1, 0})));
    EXPECT_EQ(Content(), "ABC");
    EXPECT_FALSE(model->CanScroll()) << "before it knows its page";
    EXPECT_TRUE(model->SetValue(Pages({3, 1}), true, false, 1));
    EXPECT_EQ(Content(), "BD");
    EXPECT_EQ(At<ListModelCollection>("Carousel.PageIndicators")->Count(), 2);
    EXPECT_TRUE(At<BoolModel>("Carousel.PageIndicators[1].IsSelected")->AsBool());
    EXPECT_TRUE(At<BoolModel>("Carousel.CanScroll")->AsBool());
    EXPECT_FALSE(At<BoolModel>("Carousel.CanInteract")->AsBool());

    EXPECT_FALSE(model->SetCurrentPage(pages[0].Get()));
    EXPECT_THAT(std::exchange(errors, {}),
                testing::ElementsAre(testing::HasSubstr("Failed to find focusedModel A")));
}

TEST_F(Carousel, TurnsByItselfUntilItIsTouchedAndThenWaits) {
    ShowCarousel(R"(, "_autoScrollTimeSeconds": 2, "_isCyclicScrollingEnabled": false)");
    EXPECT_EQ(PageAfter(4.5f), 0);
    EXPECT_EQ(PageAfter(1.5f), 1);
    EXPECT_EQ(PageAfter(2), 2);
    hand.Drag("pages", {40, 0});
    EXPECT_EQ(PageAfter(3.5f), 2);
    EXPECT_EQ(PageAfter(1.5f), 0) << "automatic turns always wrap around";
}

TEST_F(Carousel, ItsButtonsWrapAroundOnlyIfItIsCyclic) {
    for (bool isCyclic : {false, true}) {
        CarouselController& controller =
            ShowCarousel(isCyclic ? "" : R"(, "_isCyclicScrollingEnabled": false)");
        controller.InteractTransitionToPreviousPage();
        EXPECT_EQ(PageAfter(1), isCyclic ? 2 : 0);
        controller.InteractTransitionToNextPage();
        EXPECT_EQ(PageAfter(1), isCyclic ? 0 : 1);
        Engine::DestroyNow(controller.Object());
    }
}

}  // namespace
}  // namespace Tallow
