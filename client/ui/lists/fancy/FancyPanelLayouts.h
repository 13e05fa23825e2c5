#pragma once

#include "client/ui/lists/fancy/FancyPanel.h"

namespace Tallow {

// Places the items one below the other. BetweenItemPadding is added after the last one, too.
struct FancyPanelVerticalLayoutProvider final : FancyPanelLayoutProvider {
    float TopPadding = 0, BetweenItemPadding = 0, BottomPadding = 0;

    float ProvideLayout(std::span<const float> heights, std::vector<Engine::Vector2>& offsets) const override;
};

// Places the items in rows of NumColumns, around the middle of the panel. The views of the items must be
// anchored at the top centre, or at both upper corners. If NumColumns is 0, no items are shown.
struct FancyPanelColumnLayoutProvider final : FancyPanelLayoutProvider {
    float TopPadding = 0, BottomPadding = 0;
    int32_t NumColumns = 0;
    float ColumnWidth = 0, RowPadding = 0;
    bool CenterPartialRows = false;

    float ProvideLayout(std::span<const float> heights, std::vector<Engine::Vector2>& offsets) const override;
};

// Shows a FancyPanel in its object. All items of the panel are visible at once.
class FancyPanelView final : public Engine::Component {
  public:
    FancyPanelColumnLayoutProvider Layout;  // read only when this component is created

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        using Columns = FancyPanelColumnLayoutProvider;
        auto layout = f.Within(&T::Layout);
        layout("TopPadding", &Columns::TopPadding)("BottomPadding", &Columns::BottomPadding);
        layout("Columns", &Columns::NumColumns)("ColumnWidth", &Columns::ColumnWidth);
        layout("RowSpacing", &Columns::RowPadding)("CenterPartialRows", &Columns::CenterPartialRows);
    }

    FancyPanel& GetFancyPanel() { return _panel; }

    void OnCreated() override;
    void OnLateFrame() override { _panel.FinalizeLayout(); }

  private:
    FancyPanel _panel;
};

}  // namespace Tallow
