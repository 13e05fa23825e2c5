#pragma once

#include <array>

#include "client/combat/board/BoardComponents.h"
#include "client/combat/board/PlantPlacementArea.h"

namespace Tallow {

class ICombatObjectLifeCycleManager;

// The garden of a battle, and the light on its cells. The colour Engine::kClear means the cells' default
// colour.
class BoardView {
  public:
    static constexpr const char* kGridCellViewId = "prefab.sharedCombat.GridCellView";

    BoardView(ICombatObjectLifeCycleManager& objectManager, const CombatDefinitionData& definitionData,
              const BoardInclineMap& inclineMap)
        : _objectManager(objectManager), _definitionData(definitionData), _inclineMap(inclineMap) {}

    void CreateViews();
    Tallow::BoardComponent* BoardComponent() const { return _boardComponent; }  // null before CreateViews
    void SetHinged(bool isHinged);

    void ClearHighlights();
    // HighlightPosition and HighlightArea light whole rows and columns, and clear all other highlights.
    void HighlightPosition(Engine::Vector3 world);
    void HighlightArea(const GridArea& area, Engine::Color color = Engine::kClear);
    void HighlightRow(int32_t row, Engine::Color color);
    void HighlightColumn(int32_t column, Engine::Color color);
    void HighlightCell(int32_t row, int32_t column, Engine::Color color);

  private:
    ICombatObjectLifeCycleManager& _objectManager;
    const CombatDefinitionData& _definitionData;
    const BoardInclineMap& _inclineMap;
    std::array<std::array<Engine::Ref<GridCellView>, Sim::BoardUtil::NumCols>, Sim::BoardUtil::NumRows>
        _cells;
    Engine::Ref<Tallow::BoardComponent> _boardComponent;
};

}  // namespace Tallow
