#include "client/combat/board/BoardView.h"

#include "client/combat/board/BoardPositionUtils.h"
#include "client/combat/definition/CombatDefinitionData.h"
#include "client/combat/objects/ICombatObjectLifeCycleManager.h"
#include "engine/fields/Assets.h"

namespace Tallow {

void BoardView::CreateViews() {
    _boardComponent = _objectManager.Create(_definitionData.BattleProperties->BoardAssetInfo.PrefabId)
                          .Get<Tallow::BoardComponent>();
    if (const auto* battle = _definitionData.BattleProperties->BattleElementaryDefinition;
        battle && !battle->Sight().empty())
        _boardComponent->ShowSight(*Engine::Assets::Load<Engine::SpriteAtlas>(battle->Sight()));
    for (int32_t row = 0; row < Sim::BoardUtil::NumRows; ++row) {
        for (int32_t column = 0; column < Sim::BoardUtil::NumCols; ++column) {
            auto& cell = _cells[row][column] = _objectManager.Create(kGridCellViewId).Get<GridCellView>();
            cell->Initialize();
            cell->MoveTo(BoardPositionUtils::SimToWorldPosition(_inclineMap.GetFloorPosition({row, column})));
            cell->SetIncline(_inclineMap.GetColumnIncline(column));
        }
    }
    _boardComponent->SetElevation(_inclineMap);
}

void BoardView::SetHinged(bool isHinged) {
    if (_boardComponent) _boardComponent->SetHinged(isHinged);
}

void BoardView::ClearHighlights() {
    for (const auto& row : _cells)
        for (GridCellView* cell : row)
            if (cell) cell->HideHighlight();
}

void BoardView::HighlightPosition(Engine::Vector3 world) {
    const GridCell cell = BoardPositionUtils::WorldPositonToGridCell(world);
    if (Sim::BoardUtil::IsGridCellOnBoard(cell))
        HighlightArea({cell.Column, cell.Column, cell.Row, cell.Row});
    else
        ClearHighlights();
}

void BoardView::HighlightArea(const GridArea& area, Engine::Color color) {
    ClearHighlights();
    for (int32_t row = area.Bottom; row <= area.Top; ++row)
        HighlightRow(row, color);
    for (int32_t column = area.Left; column <= area.Right; ++column)
        HighlightColumn(column, color);
}

void BoardView::HighlightRow(int32_t row, Engine::Color color) {
    for (int32_t column = 0; column < Sim::BoardUtil::NumCols; ++column)
        HighlightCell(row, column, color);
}

void BoardView::HighlightColumn(int32_t column, Engine::Color color) {
    for (int32_t row = 0; row < Sim::BoardUtil::NumRows; ++row)
        HighlightCell(row, column, color);
}

void BoardView::HighlightCell(int32_t row, int32_t column, Engine::Color color) {
    GridCellView& cell = *_cells.at(row).at(column);
    if (color == Engine::kClear)
        cell.ResetColor();
    else
        cell.SetColor(color);
    cell.ShowHighlight();
}

}  // namespace Tallow
