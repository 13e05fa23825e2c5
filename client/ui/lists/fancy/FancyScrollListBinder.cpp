/*
 * Fills a scroll view's main panel with one pooled row per model, and can scroll the list to a
 * given index. Refresh compares the key and the models with those last shown, and a difference
 * makes PopulateFancyPanel replace all items. An item binds its row to the key of its model when
 * it gets a view, and disables the binding when it gives the view back. The map from item ids to
 * model indices is rebuilt with the items, and tells which indices are on screen.
 */
#include "client/ui/lists/fancy/FancyScrollListBinder.h"

#include <algorithm>

#include "client/ui/lists/fancy/FancyPanelItems.h"
#include "engine/core/Time.h"
#include "engine/fields/NamedClass.h"
#include "engine/math/Scalar.h"

namespace Tallow {

AUTHORED(FancyScrollListBinder);
AUTHORED(FancyScrollListFocusBinder);

namespace {

// The panel item for one model of the list. The binders in its row look up their keys relative to this model.
class BoundFancyPanelItem final : public FancyPanelPooledItem<RelativeBindingContainer> {
  public:
    BoundFancyPanelItem(UIDataKeyRoot dataKeyPrefix, std::shared_ptr<FancyPanelItemPool> pool,
                        float sideMargin)
        : FancyPanelPooledItem(std::move(pool)),
          _dataKeyPrefix(std::move(dataKeyPrefix)),
          _sideMargin(sideMargin) {}

  private:
    void Bind(RelativeBindingContainer& row) override {
        // A negative margin leaves the row's own anchors and size alone. Otherwise the row
        // stretches with its parent: a margin of 10 gives a width delta of -20. The vertical
        // anchors coincide, so there the delta is the full height.
        if (_sideMargin >= 0) {
            row.Object().SetAnchors({0, 1}, {1, 1});
            row.Object().SetSizeDelta({-2 * _sideMargin, GetLayoutHeight()});
        }
        // A pooled row may have shown another model before, so its key is set at every binding.
        RelativeBindingUtils::RebindRelativeKey(row.GetBindingContainerImplementation(), _dataKeyPrefix);
    }
    void Unbind(RelativeBindingContainer& row) override {
        // A row waiting in the pool must not go on following the model that it showed last.
        row.GetBindingContainerImplementation().SetBindingEnabled(false);
    }

    UIDataKeyRoot _dataKeyPrefix;
    float _sideMargin;
};

}  // namespace

void FancyScrollListBaseBinder::OnCreated() {
    // A scroll view that is already set takes precedence. Without one, this object must have its
    // own.
    if (!_fancyScrollRect) _fancyScrollRect = Object().Get<FancyScrollRectView>();
    _fancyScrollRect->MainContentPanel().SetLayoutProvider(
        std::make_unique<FancyPanelColumnLayoutProvider>(_layout));
}

int32_t FancyScrollListBaseBinder::MinIndexShown() const {
    // This value is returned if no row is visible. Visible items that this list didn't add have no
    // entry in the map and are skipped.
    int32_t least = INT32_MAX;
    for (int32_t id : _fancyScrollRect->MainContentPanel().VisibleIds())
        if (_indexById.contains(id)) least = std::min(least, _indexById.at(id));
    return least;
}

int32_t FancyScrollListBaseBinder::MaxIndexShown() const {
    // With no row visible, the least index is above the greatest, which reads as an empty range.
    int32_t most = INT32_MIN;
    for (int32_t id : _fancyScrollRect->MainContentPanel().VisibleIds())
        if (_indexById.contains(id)) most = std::max(most, _indexById.at(id));
    return most;
}

FancyScrollListBaseBinder::Pool FancyScrollListBaseBinder::MakePool(
    const RelativeBindingContainer& source,
    const std::vector<Engine::Ref<Engine::SceneObject>>& initialPool) const {
    return std::make_shared<SimpleFancyPanelPooler>(source.Object(), *_fancyScrollRect->ScrollRect->Content,
                                                    initialPool);
}

// Fills the list anew if it has another key or other items than before. Changes within an item are shown by
// the binders of the item's row.
void FancyScrollListBaseBinder::Refresh() {
    const ListModelCollection::Models& models = DataContext()->GetIndexedModels();
    constexpr auto kIdentity = &ModelRef<ModelBase>::Get;
    // The new key is stored even if the models turn out equal. The key matters by itself, because
    // the items' keys are built from it.
    const bool isSameKey = std::exchange(_shownKey, DataKey.ToString()) == DataKey.ToString();
    // Models are compared by identity and in order, so going from A, B to B, A refills the list,
    // while a changed field in A doesn't.
    if (isSameKey && std::ranges::equal(models, _shownModels, {}, kIdentity, kIdentity)) return;
    // PopulateFancyPanel reads this copy, so it must be set first.
    _shownModels = models;
    PopulateFancyPanel();
}

void FancyScrollListBaseBinder::PopulateFancyPanel() {
    FancyPanel& panel = _fancyScrollRect->MainContentPanel();
    panel.Clear();
    // The old ids belong to items that were just removed.
    _indexById.clear();
    for (int32_t index = 0; index < std::ssize(_shownModels); ++index) {
        const FancyPanelItemHandle handle = panel.AddItem(
            std::make_unique<BoundFancyPanelItem>(RelativeBindingUtils::CreateKeyWithIndex(DataKey, index),
                                                  GetItemPoolForModel(_shownModels[index]), _sideMargin));
        // The index is the model's place in the collection, not in the layout. In descending
        // order, model 0 comes last but still maps to 0.
        _indexById[handle.Id] = index;
    }
    // Later items have greater handles, so this reverses the order.
    if (_sorting == Sorting::Descending) panel.SortLayoutOrder(std::greater());
    // Lays out the rows now. If the list binds after the view's OnLateFrame, they would otherwise appear a
    // frame late.
    if (_fancyScrollRect->IsActive()) _fancyScrollRect->FinalizeLayout();
}

void FancyScrollListBinder::OnCreated() {
    FancyScrollListBaseBinder::OnCreated();
    RowPool::HideTemplate(_prefab);
}

FancyScrollListBinder::Pool FancyScrollListBinder::GetItemPoolForModel(ModelBase*) {
    // The pool is made on first use and kept across refills, so rows of earlier items can serve
    // later ones.
    if (!_itemPooler) _itemPooler = MakePool(*_prefab, _initialPool);
    return _itemPooler;
}

void FancyScrollListBinder::PopulateFancyPanel() {
    // The refill can give the rows of a running intro to other models, so the intro must stop
    // first.
    _intro.Cancel();
    FancyScrollListBaseBinder::PopulateFancyPanel();
    if (!_intro.IsShown()) return;
    std::vector<Engine::Ref<Engine::SceneObject>> rows;
    // Only items with a view have a row to find, so this must come after the layout in the base
    // call.
    for (RelativeBindingContainer* row : _fancyScrollRect->GetComponentOnContents<RelativeBindingContainer>())
        rows.push_back(row->Object());
    _intro.Play(rows);
}

Engine::Routine FancyScrollListFocusBinder::Focus(int index) {
    // A list that has a previous position isn't moved.
    if (_fancyScroller->HasPreviousPosition()) co_return;
    for (int frame = 0; frame < _frameDelay; ++frame)
        co_await Engine::EndOfFrame();
    const Engine::Ref<Engine::ScrollRect> scrollRect = _fancyScroller->ScrollRect;
    // Calculated after the delay, so that it fits the list as it is by then.
    const float target = _fancyScroller->CalculateScrollPositionToFitChild(index, _topBuffer, _bottomBuffer);
    const float start = scrollRect->NormalizedPosition(Engine::Axis::Vertical);
    if (Engine::Approximately(start, target)) co_return;

    // A _scrollTime of 0 skips the loop, and with it the division, and the list jumps to the
    // target.
    for (float elapsed = 0; elapsed < _scrollTime;) {
        elapsed += Engine::Time::Delta();
        scrollRect->SetNormalizedPosition(Engine::Axis::Vertical,
                                          Engine::SmoothStep(start, target, elapsed / _scrollTime));
        co_await Engine::NextFrame();
    }
    // Frames rarely add up to _scrollTime exactly: with 0.3 and frames of 0.2, the last ratio is
    // about 1.33. This sets the exact end position.
    scrollRect->SetNormalizedPosition(Engine::Axis::Vertical, target);
}

}  // namespace Tallow
