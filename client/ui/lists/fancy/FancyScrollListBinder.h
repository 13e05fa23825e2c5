#pragma once

#include "client/ui/lists/fancy/FancyPanelLayouts.h"
#include "client/ui/lists/fancy/FancyPanelPools.h"
#include "client/ui/lists/fancy/FancyScrollRectView.h"
#include "client/ui/lists/RelativeListBinder.h"
#include "client/ui/models/PrimitiveModels.h"

namespace Tallow {

// Shows a long list in a FancyScrollRectView: only the items in sight have rows. Rows are as high as their
// template, which must be anchored at the top centre unless _sideMargin is set.
class FancyScrollListBaseBinder : public UIBinderBase<ListModelCollection> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        using Columns = FancyPanelColumnLayoutProvider;
        SmartBinderBase::Fields(f);
        f("_fancyScrollRect", &T::_fancyScrollRect)("_sorting", &T::_sorting)("_sideMargin", &T::_sideMargin);
        auto layout = f.Within(&T::_layout);
        layout("_topPadding", &Columns::TopPadding)("_bottomPadding", &Columns::BottomPadding);
        layout("_numColumns", &Columns::NumColumns)("_columnWidth", &Columns::ColumnWidth);
        layout("_rowPadding", &Columns::RowPadding);
    }

    // Return the first and the last index in sight, or INT32_MAX and INT32_MIN if no item is in sight.
    int32_t MinIndexShown() const;
    int32_t MaxIndexShown() const;
    bool IsReversed() const { return _sorting == Sorting::Ascending; }

    void OnCreated() override;

  protected:
    using Pool = std::shared_ptr<FancyPanelItemPool>;

    virtual Pool GetItemPoolForModel(ModelBase* model) = 0;
    virtual void PopulateFancyPanel();

    Pool MakePool(const RelativeBindingContainer& source,
                  const std::vector<Engine::Ref<Engine::SceneObject>>& initialPool = {}) const;

    Engine::Ref<FancyScrollRectView> _fancyScrollRect;  // default: the view on this object

  private:
    void Refresh() override;

    FancyPanelColumnLayoutProvider _layout;
    // If 0 or more, the rows of a single column are as wide as the list, less this margin on each side.
    float _sideMargin = -1;
    Sorting _sorting = Sorting::Ascending;
    ListModelCollection::Models _shownModels;
    std::string _shownKey;
    std::unordered_map<int32_t, int32_t> _indexById;
};

// A long list whose rows all come from one template.
class FancyScrollListBinder final : public FancyScrollListBaseBinder {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        FancyScrollListBaseBinder::Fields(f);
        f("_prefab", &T::_prefab)("_initialPool", &T::_initialPool);
        ListIntro::FieldsWithin(f.Within(&T::_intro));
    }

    void OnCreated() override;
    void OnDisabled() override { _intro.Cancel(); }

  private:
    Pool GetItemPoolForModel(ModelBase*) override;
    void PopulateFancyPanel() override;

    Engine::Ref<RelativeBindingContainer> _prefab;
    std::vector<Engine::Ref<Engine::SceneObject>> _initialPool;
    ListIntro _intro;
    Pool _itemPooler;
};

// Scrolls a list smoothly to the item whose index the model holds. Does nothing if the list has a stored
// scroll position, because the list then returns to that position.
class FancyScrollListFocusBinder final : public UIBinderBase<PrimitiveModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        SmartBinderBase::Fields(f);
        f("_fancyScroller", &T::_fancyScroller)("_topBuffer", &T::_topBuffer)("_bottomBuffer",
                                                                              &T::_bottomBuffer);
        f("_scrollTime", &T::_scrollTime)("_frameDelay", &T::_frameDelay);
    }

  private:
    void Refresh() override { StartRoutine(Focus(DataContext()->AsInt())); }
    Engine::Routine Focus(int index);

    Engine::Ref<FancyScrollRectView> _fancyScroller;
    int32_t _topBuffer = 0, _bottomBuffer = 0;
    float _scrollTime = 0;
    int32_t _frameDelay = 0;
};

}  // namespace Tallow
