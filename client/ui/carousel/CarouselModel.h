#pragma once

#include <climits>

#include "client/ui/models/ListModelCollection.h"
#include "client/ui/models/PrimitiveModels.h"

namespace Tallow {

// A dot below a carousel. It stands for one of the pages.
class PageIndicatorModel final : public ModelBase {
  public:
    static constexpr std::string_view PageNumberKey = "PageNumber", IsSelectedKey = "IsSelected";

    PageIndicatorModel(std::string_view name, int32_t pageNumber, bool isSelected);

    void SetValue(bool isSelected) { SetValue(_pageNumber->AsInt(), isSelected); }
    void SetValue(int32_t pageNumber, bool isSelected);

  private:
    ModelRef<IntModel> _pageNumber;
    ModelRef<BoolModel> _isSelected;
};

// The pages of a carousel, and the index of the page in focus. The view's ScrollFocusNotifier reports the
// focus to the provider, which must then call SetCurrentPage. Until the first call, the carousel can't
// scroll.
class CarouselModel final : public ModelBase {
  public:
    using Pages = ListModelCollection::Models;

    static constexpr std::string_view CarouselKey = "Carousel", ContentKey = "Content",
                                      PagesIndicatorsKey = "PageIndicators", CurrentIndexKey = "CurrentIndex",
                                      CanInteractKey = "CanInteract", CanScrollKey = "CanScroll";
    static constexpr int32_t kNoPage = INT32_MIN;

    CarouselModel(std::string_view name, const Pages& pages, bool canScroll, bool canInteract);

    int32_t CurrentIndex() const { return _currentIndex; }
    ListModelCollection& Content() const { return *_content; }
    bool CanScroll() const { return _canScroll && _currentIndex >= 0 && _content->Count() > 1; }
    bool CanInteract() const { return _canInteract && CanScroll(); }

    // SetContent removes the pages that are not in `pages`, and adds the new ones at the end. The functions
    // that return a bool return false if the model already had these pages and values.
    bool SetContent(const Pages& pages);
    bool SetCurrentPage(const ModelBase* focusedModel);
    bool SetCurrentPage(int32_t currentIndex);
    bool SetValue(const Pages& pages, bool canScroll, bool canInteract, int32_t currentIndex);
    void SetInteraction(bool canScroll, bool canInteract);

  private:
    bool DiffersFrom(const Pages& pages) const;
    void Merge(const Pages& pages);
    void RefreshChildren();

    int32_t _currentIndex = kNoPage;
    bool _canScroll, _canInteract;
    ModelRef<ListModelCollection> _content, _pageIndicators;
    ModelRef<IntModel> _currentIndexModel;
    ModelRef<BoolModel> _canInteractModel, _canScrollModel;
};

}  // namespace Tallow
