#pragma once

#include <string_view>
#include <vector>

#include "client/combat/definition/SimTypes.h"
#include "engine/core/Ref.h"

namespace Tallow {

class CombatScenePuppets;
class TerrainTileView;

// The terrain tiles on the board, by cell. If a cell has several, TryGetTile returns the oldest.
class TerrainMap {
  public:
    explicit TerrainMap(CombatScenePuppets& puppets) : _puppets(puppets) {}

    TerrainTileView* TryCreateTile(InstanceId instanceId);  // null if the unit is no terrain
    TerrainTileView* RemoveTile(InstanceId instanceId);     // null if the unit has no tile here
    TerrainTileView* TryGetTile(GridCell cell) const;
    TerrainTileView* TryGetTile(std::string_view type, GridCell cell) const;
    std::vector<TerrainTileView*> GetTiles(GridCell cell) const;

  private:
    struct Tile {
        InstanceId unit;
        GridCell cell;
        Engine::Ref<TerrainTileView> view;
    };

    bool Covers(const Tile& tile, GridCell cell) const;

    CombatScenePuppets& _puppets;
    std::vector<Tile> _tiles;
};

}  // namespace Tallow
