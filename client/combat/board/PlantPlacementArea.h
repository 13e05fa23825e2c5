#pragma once

#include "client/combat/definition/SimTypes.h"
#include "engine/math/Vector3.h"

class UnitDefinition;

namespace Tallow {

struct CombatDefinitionData;

// A rectangle of cells, all bounds included.
struct GridArea {
    int32_t Left = 0, Right = 0, Top = 0, Bottom = 0;

    GridCell PlacementCell() const { return {Bottom, Left}; }
    Engine::Vector3 MidPoint() const;  // returns a position in the world, on the ground
    bool operator==(const GridArea&) const = default;
};

// Finds the cells that a unit would cover if it were dropped at a point of the board.
class PlantPlacementArea {
  public:
    explicit PlantPlacementArea(const CombatDefinitionData& definitionData)
        : _definitionData(definitionData) {}

    void SetUnitId(int32_t unitId);
    void SetUnit(const UnitDefinition& unit);
    GridArea GetGridArea(Engine::Vector3 world) const;  // shifts the area so that all of it is on the board

  private:
    const CombatDefinitionData& _definitionData;
    int32_t _rowSpan = 0, _columnSpan = 0;  // the rows and columns that the unit covers beyond the first
};

}  // namespace Tallow
