#pragma once

#include <string>
#include <vector>

#include "client/ui/core/Listeners.h"

namespace Tallow {

class IUIPopupService;

// Keeps the marked cells of the board, and the one popup that draws their markers.
class TutorialHighlightGridCellManager final : public Larkhill::Object {
    INJECTABLE();

  public:
    static constexpr const char* HighlightPrefabId = "prefab.Tutorial.ui_GridCellHighlight";

    // Raised for each highlighted cell except the first, with the name of the marker's animation. The first
    // cell opens the popup, which then reads that cell from the list.
    Listeners<const std::string&> OnGridCellHighlighted;
    Listeners<> OnGridCellUnhighlighted, OnGridCellsCleared;

    // A cell stays marked until it was unhighlighted as often as it was highlighted.
    void HighlightGridCell(const std::string& gridCellId, const std::string& animation);
    void UnhighlightGridCell(const std::string& gridCellId);
    void ClearGridCells();
    const std::vector<std::string>& HighlightedGridCells() const { return _highlightedGridCells; }

  private:
    void ClosePopup();

    IUIPopupService* _popupService = nullptr;
    int32_t _gridCellHighlightInstanceId = -1;
    std::vector<std::string> _highlightedGridCells;
};

}  // namespace Tallow
