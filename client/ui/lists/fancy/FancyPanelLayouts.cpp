/*
 * Turns item heights, in layout order, into offsets from the panel's top, and returns the height
 * with all paddings. FancyPanelView gives its panel such a provider and a fixed window, then
 * leaves the placing to the panel's layout in each late frame.
 */
#include "client/ui/lists/fancy/FancyPanelLayouts.h"

#include <algorithm>
#include <limits>

#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(FancyPanelView);

float FancyPanelVerticalLayoutProvider::ProvideLayout(std::span<const float> heights,
                                                      std::vector<Engine::Vector2>& offsets) const {
    float y = TopPadding;
    for (float height : heights) {
        offsets.push_back({0, y});
        y += height + BetweenItemPadding;
    }
    return y + BottomPadding;
}

float FancyPanelColumnLayoutProvider::ProvideLayout(std::span<const float> heights,
                                                    std::vector<Engine::Vector2>& offsets) const {
    float y = TopPadding;
    while (NumColumns > 0 && !heights.empty()) {
        const int count = std::min<int>(NumColumns, heights.size());
        // Offsets run from the panel's middle to a column's centre. With a ColumnWidth of 100,
        // three columns start at -100, and a centred last row of two starts at -50.
        const float firstX = ColumnWidth * 0.5f * (1 - (CenterPartialRows ? count : NumColumns));
        for (int column = 0; column < count; ++column)
            offsets.push_back({firstX + ColumnWidth * column, y});
        y += std::ranges::max(heights.first(count));
        heights = heights.subspan(count);
        // RowPadding goes only between rows, so none follows the last.
        if (!heights.empty()) y += RowPadding;
    }
    return y + BottomPadding;
}

void FancyPanelView::OnCreated() {
    _panel.SetLayoutProvider(std::make_unique<FancyPanelColumnLayoutProvider>(Layout));
    _panel.SetContentPanel(Object());
    // There is no outer panel to set the window, so it spans the whole float range.
    _panel.OnVisibleAreaChanged(std::numeric_limits<float>::lowest(), std::numeric_limits<float>::max());
}

}  // namespace Tallow
