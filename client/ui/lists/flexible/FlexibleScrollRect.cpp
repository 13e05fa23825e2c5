/*
 * Controls which data a flexible list covers and when its rows are refreshed. Enabling or
 * repopulating clears the list, and each update of the bounds then turns the distance between view
 * and content into the space to fill or free at both ends. UpdateItems() adds and removes rows for
 * these spaces, and the content is measured again if any row changed. During repopulation the
 * elasticity is 0, and OnLateFrame() gives it back once no row waits in the staging area.
 */
#include "client/ui/lists/flexible/FlexibleScrollRect.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/fields/NamedClass.h"
#include "engine/layout/LayoutGroup.h"

namespace Tallow {

using Engine::Axis;
using Engine::Rect;

AUTHORED(BluefinchScrollRect);
AUTHORED(FlexibleVerticalScrollList);
AUTHORED(FlexibleHorizontalScrollList);

void FlexibleScrollRect::OnCreating() {
    Horizontal = _direction == Axis::Horizontal;
    Vertical = !Horizontal;
    const auto* grid = Content ? Content->Get<Engine::GridLayout>() : nullptr;
    // The list grows along its direction, so a vertical grid must be free to add rows. A
    // horizontal one needs the fixed count to know how many items stand in each column.
    if (grid && (Vertical ? grid->FixedRows() > 0 : grid->FixedRows() == 0))
        Engine::Log::Error(Object().Path() + (Vertical ? ": a vertical list cannot have a fixed count of rows"
                                                       : ": a horizontal list needs a fixed count of rows"));
}

void FlexibleScrollRect::EnableDynamicScrolling(IDynamicScrollListItemFactory& factory, int32_t minDataIndex,
                                                int32_t maxDataIndex,
                                                std::optional<ListPosition> initialPosition) {
    ClearItems();  // returns the rows to the old factory, before the new one replaces it
    _itemFactory = factory;
    SetDataRange(minDataIndex, maxDataIndex, true);
    // Only the change from disabled to enabled repopulates. If the list was enabled already,
    // SetDataRange() has cleared it and updated the bounds.
    if (!std::exchange(_isDynamicScrollingEnabled, true))
        Repopulate(initialPosition.value_or(InitialPosition));
}

void FlexibleScrollRect::DisableDynamicScrolling() {
    _isDynamicScrollingEnabled = false;
    ClearItems();
}

void FlexibleScrollRect::SetDataRange(int32_t minDataIndex, int32_t maxDataIndex, bool forceResetScroll) {
    _minDataIndex = minDataIndex;
    _maxDataIndex = maxDataIndex;
    // An empty list has a last index one below its first. With the first index at 10 and no rows,
    // a new maximum of 9 is noticed only because the larger of both is compared.
    if (forceResetScroll || IsDataRangeEmpty() || _firstItemDataIndex < minDataIndex ||
        maxDataIndex < std::max(_firstItemDataIndex, LastItemDataIndex()))
        ClearItems();
    // The waiting row isn't among the active ones, so it can be outside the range when they are
    // all inside: rows 5 to 9 are shown, 10 is waiting, and the new maximum is 9.
    if (_stagingItem && (_stagingItem->Index < minDataIndex || _stagingItem->Index > maxDataIndex))
        ReleaseItem(std::exchange(_stagingItem, nullptr));
    if (_isDynamicScrollingEnabled) UpdateBounds();
}

// Empties the list, and begins to fill it again: from the first item, or for ListPosition::End from the last
// one.
void FlexibleScrollRect::Repopulate(ListPosition position) {
    // A second call during repopulation must not store the temporary 0 as the original elasticity.
    if (!IsRepopulating()) _originalElasticity = std::exchange(Elasticity, 0);
    StopMovement();
    ClearItems();
    Engine::Layout::Update();
    ReadContentLayout();
    // Starts at the first item of the last line, so that lines stay whole. For items 0 to 100 in
    // three columns, this is 100 - 100 % 3 = 99.
    if (position == ListPosition::End && !IsDataRangeEmpty())
        _firstItemDataIndex = _maxDataIndex - (_maxDataIndex - _minDataIndex) % _itemsPerRow;
    UpdateBounds();
}

void FlexibleScrollRect::ForceItemToPreferredSize(const Item& item) {
    for (Axis axis : Engine::kAxes)
        item.Object().SetSize(With(item.Object().Size(), axis, item.GetItemSize(axis)));
}

void FlexibleScrollRect::ClearItems() {
    ReleaseItem(std::exchange(_stagingItem, nullptr));
    for (Item* item : std::exchange(_activeItems, {}))
        ReleaseItem(item);
    // With no rows, the next item to be added at the end is then the first item of the data.
    _firstItemDataIndex = _minDataIndex;
    // Lets the bounds update fill the list again in the same frame.
    _lastBoundsUpdatedFrame = -1;
    if (!Content) return;
    Content->SetAnchoredPosition(With(Content->AnchoredPosition(), _direction, 0));
    Content->SetSizeDelta(With(Content->SizeDelta(), _direction, 0));
}

void FlexibleScrollRect::ReleaseItem(Item* item) {
    if (!item) return;
    item->Cleanup();
    if (_itemFactory) _itemFactory->ReleaseScrollListItem(*item);
}

// Moves the content back into the view if it has left the view while the list is filled anew. This happens at
// once, and not by springing back.
void FlexibleScrollRect::OnLateFrame() {
    if (IsRepopulating() && Content) {
        UpdateBounds();
        ShiftContent(CalculateOffset({}));
    }
    ScrollRect::OnLateFrame();
    if (IsRepopulating() && !_stagingItem) Elasticity = *std::exchange(_originalElasticity, std::nullopt);
}

void FlexibleScrollRect::OnBoundsUpdated(Rect view, Rect content) {
    if (Engine::Layout::IsRunning() || !_isDynamicScrollingEnabled || IsDataRangeEmpty() || !_itemFactory)
        return;
    // Rows change at most once in a frame, unless ClearItems() resets this. The frame is noted
    // before the work, so a nested call returns here.
    if (std::exchange(_lastBoundsUpdatedFrame, Engine::Time::Frame()) == Engine::Time::Frame()) return;
    ReadContentLayout();

    // With a view from 300 to 700, content from 400 to 700 and a preload distance of 200, the
    // space is 300 at the lower end and 200 at the upper end.
    const float spaceAtMin = PreloadDistance + Along(content.Min() - view.Min(), _direction);
    const float spaceAtMax = PreloadDistance + Along(view.Max() - content.Max(), _direction);
    // The beginning is at the smaller coordinate for a list that runs to the right or upwards, and
    // at the larger one for a list that runs down or to the left.
    if (Horizontal != ReverseDirection)
        UpdateItems(spaceAtMin, spaceAtMax);
    else
        UpdateItems(spaceAtMax, spaceAtMin);
    if (!std::exchange(_haveItemsChanged, false)) return;
    Engine::Layout::Update();
    MeasureContentAgain();
}

void FlexibleScrollRect::ReadContentLayout() {
    if (const auto* grid = Content->Get<Engine::GridLayout>()) {
        // A known cell size also means that rows needn't wait in the staging area to be measured.
        _gridCellSize = Along(grid->CellSize(), _direction);
        _spacing = Along(grid->Spacing(), _direction);
        const int columns = grid->FixedColumns() > 0 ? grid->FixedColumns() : grid->ColumnsThatFit();
        // At least 1, because the count is used as a divisor when lines are completed.
        _itemsPerRow = std::max(Horizontal ? grid->FixedRows() : grid->FixedRows() > 0 ? 1 : columns, 1);
    } else if (const auto* line = Content->Get<Engine::LinearLayout>()) {
        _spacing = line->Spacing();
    }
}

float FlexibleScrollRect::SizeOf(const Item& item) const {
    return (_gridCellSize ? *_gridCellSize : item.GetItemSize(_direction)) + _spacing;
}

// Moves the content by the length of the rows that were added at the beginning (less than 0 for removed
// ones), so that the rows in view stay where they are.
void FlexibleScrollRect::MakeRoomAtBeginning(float amount) {
    // The content hangs from its beginning, so 110 of new rows at the top push the others down by
    // 110. The content moves up by the same length to make up for it.
    ShiftContent(With({}, _direction, Horizontal != ReverseDirection ? -amount : amount));
}

}  // namespace Tallow
