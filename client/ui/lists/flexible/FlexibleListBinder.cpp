#include "client/ui/lists/flexible/FlexibleListBinder.h"

#include <algorithm>

#include "client/ui/containers/RelativeBindingContainer.h"
#include "client/ui/core/IUIDataProvidingService.h"
#include "client/ui/core/UIDataProvidingConstants.h"
#include "engine/anim/Tweens.h"
#include "engine/core/Log.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(FlexibleListBinder);
AUTHORED(FlexibleScrollRectVisibilityToggler);

namespace {

FlexibleScrollListItem& ItemOf(Engine::SceneObject& row) {
    if (auto* item = row.Get<FlexibleScrollListItem>()) return *item;
    FlexibleScrollListItem& item = row.Add<FlexibleScrollListItem>();
    item.IsSizeBasedOnLayout = true;
    return item;
}

BindingContainerImpl& ContainerOf(const FlexibleScrollListItem& item) {
    return Engine::Ref(item.Object().Get<IBindingContainer>())->GetBindingContainerImplementation();
}

}  // namespace

void FlexibleListBinder::OnCreated() {
    _scrollRect = Object().Get<FlexibleScrollRect>();
    if (TemplateItem && TemplateItem->IsActive()) TemplateItem->SetActive(false);
}

std::pair<int32_t, int32_t> FlexibleListBinder::DataRange() const {
    const int32_t first = DataContext()->FirstItemDataIndex();
    return {first, first + DataContext()->Count() - 1};
}

void FlexibleListBinder::OnDataContextSet() {
    if (DataContext()->Count() == 0) return Clear();
    // Unused rows are children of this object, so that they find the binding container around the list.
    if (!_itemPool)
        _itemPool.emplace(*TemplateItem, PoolOptions{.initialPoolSize = std::max(InitialPoolSize, 1),
                                                     .allocationSize = std::max(PoolGrowthIncrement, 1),
                                                     .container = &Object(),
                                                     .activateOnCreate = false});
    _reportedRange.reset();
    _scrollRect->EnableDynamicScrolling(*this, DataRange().first, DataRange().second);
}

void FlexibleListBinder::PropertyChanged(std::string_view) {
    // An empty list starts anew: it is hidden until it is filled, and then shows its initial position.
    if (!_scrollRect->IsDynamicScrollingEnabled() || DataContext()->Count() == 0) return OnDataContextSet();
    _reportedRange.reset();
    _scrollRect->SetDataRange(DataRange().first, DataRange().second, false);
}

void FlexibleListBinder::Unbind() {
    Clear();
    UIBinderBase::Unbind();
}

void FlexibleListBinder::Clear() {
    if (_scrollRect && !_scrollRect->IsDynamicScrollingEnabled()) return;
    if (SendRangeActions) SendRangeAction(UIDataProvidingConstants::CLEAR_RANGE, {Id()});
    if (_scrollRect) _scrollRect->DisableDynamicScrolling();
}

void FlexibleListBinder::OnFrame(float) {
    if (!SendRangeActions || !_scrollRect->IsDynamicScrollingEnabled()) return;
    const std::pair range{_scrollRect->FirstItemDataIndex(), _scrollRect->LastItemDataIndex()};
    if (std::exchange(_reportedRange, range) == range) return;
    if (range.second < range.first)
        SendRangeAction(UIDataProvidingConstants::CLEAR_RANGE, {Id()});
    else
        SendRangeAction(UIDataProvidingConstants::SET_RANGE, {range.first, range.second, Id()});
}

void FlexibleListBinder::SendRangeAction(std::string_view actionName, ActionParams params) {
    IUIDataProvider* provider = DataProvider ? DataProvider : _dataProvidingService;
    if (DataContext()) provider->HandleDataAction(DataKey.GetFullKey(), *DataContext(), actionName, params);
}

FlexibleScrollListItem& FlexibleListBinder::GetScrollListItem(int32_t dataIndex,
                                                              FlexibleScrollListItem* itemToRecycle) {
    FlexibleScrollListItem& item = itemToRecycle ? *itemToRecycle : ItemOf(*_itemPool->Fetch());
    item.Index = dataIndex;
    RelativeBindingUtils::RebindRelativeKey(ContainerOf(item),
                                            RelativeBindingUtils::CreateKeyWithIndex(DataKey, dataIndex));
    return item;
}

void FlexibleListBinder::ReleaseScrollListItem(FlexibleScrollListItem& item) {
    if (_itemPool->Release(&item.Object()))
        ContainerOf(item).SetBindingEnabled(false);
    else
        Engine::Log::Warning("Attempted to release a scroll list item which was not of the expected type.");
}

void FlexibleScrollRectVisibilityToggler::OnEnabled() {
    if (!_scrollRect) _scrollRect = Object().Get<FlexibleScrollRect>();
    if (!_canvasGroup) _canvasGroup = Object().Get<Engine::CanvasGroup>();
    Show(false, 0);
}

void FlexibleScrollRectVisibilityToggler::OnFrame(float) {
    const bool isWanted = _scrollRect->IsDynamicScrollingEnabled() && !_scrollRect->IsRepopulating();
    if (isWanted != _isShowing) Show(isWanted, isWanted ? ToggleDuration : 0);
}

void FlexibleScrollRectVisibilityToggler::Show(bool shows, float seconds) {
    _isShowing = shows;
    _fade.Kill();
    if (!_canvasGroup) return;
    _canvasGroup->IsInteractable = shows;
    if (seconds > 0)
        _fade = Engine::Tweens::Fade(*_canvasGroup, shows, seconds).SetEase(Engine::Ease::Linear);
    else
        _canvasGroup->Alpha = shows;
}

}  // namespace Tallow
