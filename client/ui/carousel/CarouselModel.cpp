#include "client/ui/carousel/CarouselModel.h"

#include <algorithm>

#include "client/foundation/log/TallowLog.h"

namespace Tallow {

namespace {

int IndexOfPage(const CarouselModel::Pages& pages, const ModelBase* page) {
    const auto found = std::ranges::find(pages, page, &ModelRef<ModelBase>::Get);
    return found == pages.end() ? -1 : static_cast<int>(found - pages.begin());
}

}  // namespace

PageIndicatorModel::PageIndicatorModel(std::string_view name, int32_t pageNumber, bool isSelected)
    : ModelBase(name),
      _pageNumber(AddModel(IntModel::Create(PageNumberKey, pageNumber))),
      _isSelected(AddModel(BoolModel::Create(IsSelectedKey, isSelected))) {}

void PageIndicatorModel::SetValue(int32_t pageNumber, bool isSelected) {
    if (pageNumber == _pageNumber->AsInt() && isSelected == _isSelected->AsBool()) return;
    _pageNumber->SetValue(pageNumber);
    _isSelected->SetValue(isSelected);
    OnPropertyChanged();
}

CarouselModel::CarouselModel(std::string_view name, const Pages& pages, bool canScroll, bool canInteract)
    : ModelBase(name),
      _canScroll(canScroll),
      _canInteract(canInteract),
      _content(AddModel(ListModelCollection::Create(ContentKey))),
      _pageIndicators(AddModel(ListModelCollection::Create(PagesIndicatorsKey))),
      _currentIndexModel(AddModel(IntModel::Create(CurrentIndexKey, kNoPage))),
      _canInteractModel(AddModel(BoolModel::Create(CanInteractKey))),
      _canScrollModel(AddModel(BoolModel::Create(CanScrollKey))) {
    _content->AddRange(pages);
    RefreshChildren();
}

bool CarouselModel::SetContent(const Pages& pages) {
    if (!DiffersFrom(pages)) return false;
    Merge(pages);
    RefreshChildren();
    return true;
}

bool CarouselModel::SetCurrentPage(const ModelBase* focusedModel) {
    const int index = IndexOfPage(_content->GetIndexedModels(), focusedModel);
    if (index >= 0) return SetCurrentPage(index);
    TallowLog::Error(LogCategory::Ui, "CarouselModel Failed to find focusedModel " +
                                          (focusedModel ? focusedModel->Name() : "") +
                                          " under referenced list model collection " + _content->Name());
    return false;
}

bool CarouselModel::SetCurrentPage(int32_t currentIndex) {
    if (std::exchange(_currentIndex, currentIndex) == currentIndex) return false;
    RefreshChildren();
    OnPropertyChanged();
    return true;
}

bool CarouselModel::SetValue(const Pages& pages, bool canScroll, bool canInteract, int32_t currentIndex) {
    if (!DiffersFrom(pages) && canScroll == _canScroll && canInteract == _canInteract &&
        currentIndex == _currentIndex)
        return false;
    _canScroll = canScroll;
    _canInteract = canInteract;
    _currentIndex = currentIndex;
    Merge(pages);
    RefreshChildren();
    OnPropertyChanged(ContentKey);
    return true;
}

void CarouselModel::SetInteraction(bool canScroll, bool canInteract) {
    if (canScroll == _canScroll && canInteract == _canInteract) return;
    _canScroll = canScroll;
    _canInteract = canInteract;
    RefreshChildren();
    OnPropertyChanged();
}

bool CarouselModel::DiffersFrom(const Pages& pages) const {
    return !std::ranges::equal(pages, _content->GetIndexedModels(), {}, &ModelRef<ModelBase>::Get,
                               &ModelRef<ModelBase>::Get);
}

void CarouselModel::Merge(const Pages& pages) {
    for (int index = _content->Count() - 1; index >= 0; --index)
        if (IndexOfPage(pages, _content->Item(index)) < 0) _content->RemoveAt(index);
    for (const ModelRef<ModelBase>& page : pages)
        if (IndexOfPage(_content->GetIndexedModels(), page) < 0) _content->Add(page);
}

void CarouselModel::RefreshChildren() {
    _currentIndexModel->SetValue(_currentIndex);
    _canInteractModel->SetValue(CanInteract());
    _canScrollModel->SetValue(CanScroll());

    const int count = _content->Count();
    if (_pageIndicators->Count() > count)
        _pageIndicators->RemoveRange(count, _pageIndicators->Count() - count);
    for (int page = 0; page < count; ++page) {
        if (page < _pageIndicators->Count())
            _pageIndicators->ItemAs<PageIndicatorModel>(page)->SetValue(page == _currentIndex);
        else
            _pageIndicators->Add(
                NewModel<PageIndicatorModel>(std::to_string(page), page, page == _currentIndex));
    }
}

}  // namespace Tallow
