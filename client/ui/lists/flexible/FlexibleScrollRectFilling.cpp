// Adds and removes the rows of a flexible list. A "space" is the length that is still to be filled at one end
// of the list. If it is less than 0, there are rows beyond the preload distance, which can be removed.

#include <algorithm>

#include "client/ui/lists/flexible/FlexibleScrollRect.h"
#include "engine/core/Log.h"
#include "engine/fields/FieldList.h"
#include "engine/ui/CanvasGroup.h"

namespace Tallow {

void FlexibleScrollRect::UpdateItems(float spaceAtBeginning, float spaceAtEnd) {
    if (_stagingItem && _stagingItem->IsInitialized()) PlaceStagingItem(spaceAtBeginning, spaceAtEnd);
    if (_stagingItem) return;

    // While the player pulls the list past one of its ends, the rows at the other end aren't removed, because
    // they come back into view when the list springs back.
    Items recycle;
    if (spaceAtBeginning < 0 && (spaceAtEnd <= 0 || LastItemDataIndex() != _maxDataIndex))
        RemoveItemsAtBeginning(-spaceAtBeginning, recycle);
    if (spaceAtEnd < 0 && (spaceAtBeginning <= 0 || _firstItemDataIndex != _minDataIndex))
        RemoveItemsAtEnd(-spaceAtEnd, recycle);
    _haveItemsChanged |= !recycle.empty();

    const float filled = AddItemsAtEnd(spaceAtEnd, recycle);
    if (spaceAtBeginning > 0 && !_stagingItem && !(StaggerItemPopulation && filled > 0)) {
        // While the list is filled from the last item backwards, a part of the view may still be empty.
        // `exclusion` is the length of this part, without the PreloadDistance outside of the view. New rows
        // fill this part first, without moving the content.
        const float exclusion = IsRepopulating() ? std::max(spaceAtEnd - filled - PreloadDistance, 0.0f) : 0;
        AddItemsAtBeginning(spaceAtBeginning + exclusion, exclusion, recycle);
    }
    for (Item* item : recycle)
        ReleaseItem(item);
}

// Adds and returns a row. Returns null if the row has to wait in the staging area until its size is known.
FlexibleScrollRect::Item* FlexibleScrollRect::AddItem(int32_t dataIndex, bool atBeginning, Items& recycle) {
    Item* offered = recycle.empty() ? nullptr : recycle.back().Get();
    Item& item = _itemFactory->GetScrollListItem(dataIndex, offered);
    if (&item == offered) recycle.pop_back();
    PlaceItemInStagingArea(item);
    _itemFactory->InitializeScrollListItem(dataIndex, item);
    if (AreItemSizesDynamic() && !item.IsInitialized()) {
        _stagingItem = item;
        return nullptr;
    }
    PlaceItemInContent(item, atBeginning);
    return &item;
}

void FlexibleScrollRect::PlaceItemInStagingArea(Item& item) {
    if (!StagingArea) {
        StagingArea = Engine::SceneObject::Create("StagingArea", &Object());
        Engine::CanvasGroup& group = StagingArea->Add<Engine::CanvasGroup>();
        group.Alpha = 0;
        group.BlocksTouches = false;
    }
    item.Object().SetParent(StagingArea);
    item.Object().SetLocalScale({1, 1, 1});
}

void FlexibleScrollRect::PlaceItemInContent(Item& item, bool atBeginning) {
    item.Object().SetParent(Content);
    item.Object().SetSiblingIndex(atBeginning != ReverseDirection ? 0 : INT_MAX);
    if (atBeginning) {
        _activeItems.push_front(item);
        _firstItemDataIndex = item.Index;
    } else {
        _activeItems.push_back(item);
    }
    // Update the layout now: the height of a text depends on the width that it gets in the content.
    if (AreItemSizesDynamic()) Engine::Layout::Update();
    _haveItemsChanged = true;
}

void FlexibleScrollRect::PlaceStagingItem(float& spaceAtBeginning, float& spaceAtEnd) {
    Item& item = *std::exchange(_stagingItem, nullptr);
    if (item.Index == LastItemDataIndex() + 1) {
        PlaceItemInContent(item, false);
        spaceAtEnd -= SizeOf(item);
    } else if (item.Index == _firstItemDataIndex - 1) {
        PlaceItemInContent(item, true);
        // While the list is filled from the last item backwards, a part of the view may still be empty. The
        // new row fills this part first. The content moves only by the length that doesn't fit into it.
        const float empty =
            IsRepopulating() ? std::clamp(spaceAtEnd - PreloadDistance, 0.0f, SizeOf(item)) : 0;
        MakeRoomAtBeginning(SizeOf(item) - empty);
        spaceAtBeginning -= SizeOf(item) - empty;
        spaceAtEnd -= empty;
    } else {
        Engine::Log::Error(
            "Staging item doesn't match the next index at either the beginning or end of the list! " +
            std::to_string(item.Index) + ", " + std::to_string(_firstItemDataIndex) + "-" +
            std::to_string(LastItemDataIndex()));
        ReleaseItem(&item);
    }
}

// Adds rows at the end of the list to fill `space`. Returns the length that they have filled.
float FlexibleScrollRect::AddItemsAtEnd(float space, Items& recycle) {
    float filled = 0;
    while (filled < space && LastItemDataIndex() < _maxDataIndex) {
        const Item* item = AddItem(LastItemDataIndex() + 1, false, recycle);
        if (!item) break;
        if (ItemCount() % _itemsPerRow != 0 && LastItemDataIndex() < _maxDataIndex) continue;
        filled += SizeOf(*item);
        if (StaggerItemPopulation) break;
    }
    return filled;
}

void FlexibleScrollRect::AddItemsAtBeginning(float space, float exclusion, Items& recycle) {
    float filled = 0;
    while (filled < space && _firstItemDataIndex > _minDataIndex) {
        const Item* item = nullptr;
        for (int count = std::min(_itemsPerRow, _firstItemDataIndex - _minDataIndex); count > 0; --count)
            item = AddItem(_firstItemDataIndex - 1, true, recycle);
        if (!item) break;
        filled += SizeOf(*item);
        if (StaggerItemPopulation) break;
    }
    if (filled > exclusion) MakeRoomAtBeginning(filled - exclusion);
}

void FlexibleScrollRect::RemoveItemsAtBeginning(float overage, Items& recycle) {
    float total = 0;
    while (!_activeItems.empty() && overage > total + SizeOf(*_activeItems.front())) {
        total += SizeOf(*_activeItems.front());
        for (int count = std::min(_itemsPerRow, ItemCount()); count > 0; --count, ++_firstItemDataIndex) {
            recycle.push_back(_activeItems.front());
            _activeItems.pop_front();
        }
    }
    if (total > 0) MakeRoomAtBeginning(-total);
}

void FlexibleScrollRect::RemoveItemsAtEnd(float overage, Items& recycle) {
    while (!_activeItems.empty() && (overage -= SizeOf(*_activeItems.back())) > 0) {
        do {
            recycle.push_back(_activeItems.back());
            _activeItems.pop_back();
        } while (ItemCount() % _itemsPerRow != 0);
    }
}

}  // namespace Tallow
