#pragma once

#include <deque>

#include "client/ui/lists/flexible/FlexibleScrollListItem.h"
#include "engine/controls/ScrollRect.h"

namespace Tallow {

// The engine's scroll rect, under the name by which asset files may create it.
class BluefinchScrollRect : public Engine::ScrollRect {};

// A scroll rect for long lists. It has rows (items) only for the data in view, and for a distance of
// PreloadDistance before and after that. The engine's layout arranges the rows in the content, and a
// SizeFitter sets the content's size. This class adds and removes rows, and moves the content so that the
// rows in view stay where they are when rows before them are added or removed. The content's pivot must be at
// its beginning.
class FlexibleScrollRect : public BluefinchScrollRect {
  public:
    enum class ListPosition { Beginning, End };
    using Item = FlexibleScrollListItem;

    float PreloadDistance = 500;
    bool ReverseDirection = false;  // true: the list begins at the bottom or at the right
    ListPosition InitialPosition = ListPosition::Beginning;
    bool StaggerItemPopulation = false;            // true: adds at most one row in each frame
    Engine::Ref<Engine::SceneObject> StagingArea;  // holds new rows out of sight; null: the list creates one

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        ScrollRect::Fields(f);
        f("PreloadDistance", &T::PreloadDistance)("ReverseDirection", &T::ReverseDirection);
        f("InitialPosition", &T::InitialPosition)("StaggerItemPopulation", &T::StaggerItemPopulation);
        f("StagingArea", &T::StagingArea);
    }

    bool IsDynamicScrollingEnabled() const { return _isDynamicScrollingEnabled; }
    bool IsRepopulating() const { return _originalElasticity.has_value(); }
    bool IsDataRangeEmpty() const { return _maxDataIndex < _minDataIndex; }
    int32_t FirstItemDataIndex() const { return _firstItemDataIndex; }
    int32_t LastItemDataIndex() const { return _firstItemDataIndex + ItemCount() - 1; }

    // Fills the list with rows from the factory, for the data from minDataIndex to maxDataIndex, both
    // included. The factory must be a component, because the list keeps it in an Engine::Ref.
    void EnableDynamicScrolling(IDynamicScrollListItemFactory& factory, int32_t minDataIndex,
                                int32_t maxDataIndex,
                                std::optional<ListPosition> initialPosition = std::nullopt);
    void DisableDynamicScrolling();
    // Changes the range of the data. The rows that are shown stay, unless some of them are outside of the new
    // range or `forceResetScroll` is true: then the list is filled anew.
    void SetDataRange(int32_t minDataIndex, int32_t maxDataIndex, bool forceResetScroll);
    void Repopulate(ListPosition position);
    static void ForceItemToPreferredSize(const Item& item);

    void OnCreating() override;
    void OnLateFrame() override;

  protected:
    explicit FlexibleScrollRect(Engine::Axis direction) : _direction(direction) {}

    void OnBoundsUpdated(Engine::Rect view, Engine::Rect content) override;

  private:
    using Items = std::vector<Engine::Ref<Item>>;

    int ItemCount() const { return static_cast<int>(_activeItems.size()); }
    bool AreItemSizesDynamic() const { return !_gridCellSize; }
    void ReadContentLayout();
    float SizeOf(const Item& item) const;  // includes the spacing
    void MakeRoomAtBeginning(float amount);
    void ClearItems();
    void ReleaseItem(Item* item);

    // Defined in FlexibleScrollRectFilling.cpp.
    void UpdateItems(float spaceAtBeginning, float spaceAtEnd);
    Item* AddItem(int32_t dataIndex, bool atBeginning, Items& recycle);
    void PlaceItemInStagingArea(Item& item);
    void PlaceItemInContent(Item& item, bool atBeginning);
    void PlaceStagingItem(float& spaceAtBeginning, float& spaceAtEnd);
    float AddItemsAtEnd(float space, Items& recycle);
    void AddItemsAtBeginning(float space, float exclusion, Items& recycle);
    void RemoveItemsAtBeginning(float overage, Items& recycle);
    void RemoveItemsAtEnd(float overage, Items& recycle);

    const Engine::Axis _direction;
    Engine::Ref<IDynamicScrollListItemFactory> _itemFactory;
    std::deque<Engine::Ref<Item>> _activeItems;  // in the order of their data
    Engine::Ref<Item> _stagingItem;
    int32_t _firstItemDataIndex = 0;
    int32_t _minDataIndex = 0, _maxDataIndex = -1;
    bool _isDynamicScrollingEnabled = false;
    std::optional<float> _originalElasticity;  // stored here while the list is filled anew
    bool _haveItemsChanged = false;
    int64_t _lastBoundsUpdatedFrame = -1;

    int _itemsPerRow = 1;
    float _spacing = 0;
    std::optional<float> _gridCellSize;
};

class FlexibleVerticalScrollList final : public FlexibleScrollRect {
  public:
    FlexibleVerticalScrollList() : FlexibleScrollRect(Engine::Axis::Vertical) {}
};

class FlexibleHorizontalScrollList final : public FlexibleScrollRect {
  public:
    FlexibleHorizontalScrollList() : FlexibleScrollRect(Engine::Axis::Horizontal) {}
};

}  // namespace Tallow
