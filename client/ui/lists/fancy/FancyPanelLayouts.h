#pragma once

#include "client/ui/lists/fancy/FancyPanel.h"

namespace Tallow {

// One item below the other. The padding between them follows the last one, too.
struct FancyPanelVerticalLayoutProvider final : FancyPanelLayoutProvider {
    float TopPadding = 0, BetweenItemPadding = 0, BottomPadding = 0;

    float ProvideLayout(std::span<const float> heights, std::vector<Engine::Vector2>& offsets) const override;
};

// Rows of columns around the middle, for views that are anchored at the top centre. Without columns it places
// nothing.
struct FancyPanelColumnLayoutProvider final : FancyPanelLayoutProvider {
    float TopPadding = 0, BottomPadding = 0;
    int32_t NumColumns = 0;
    float ColumnWidth = 0, RowPadding = 0;
    bool CenterPartialRows = false;

    float ProvideLayout(std::span<const float> heights, std::vector<Engine::Vector2>& offsets) const override;
};

// Shows a panel in its object, all items at once.
class FancyPanelView final : public Engine::Component {
  public:
    FancyPanelColumnLayoutProvider Layout;  // as of its creation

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
