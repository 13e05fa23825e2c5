#include "client/combat/session/TerrainMap.h"

#include "client/combat/presentation/puppets/CombatScenePuppets.h"
#include "client/combat/presentation/puppets/UnitPuppet.h"
#include "client/combat/presentation/terrain/TerrainTileView.h"

namespace Tallow {

TerrainTileView* TerrainMap::TryCreateTile(InstanceId instanceId) {
    TerrainTileView* view = _puppets.GetUnit(instanceId).UnitAvatar().TryGetTerrainTileView();
    if (!view) return nullptr;
    std::erase_if(_tiles, [this](const Tile& tile) { return !_puppets.HasUnit(tile.unit); });
    _tiles.push_back({instanceId, view->Cell(), view});
    return view;
}

TerrainTileView* TerrainMap::RemoveTile(InstanceId instanceId) {
    const auto found = std::ranges::find(_tiles, instanceId, &Tile::unit);
    if (found == _tiles.end()) return nullptr;
    TerrainTileView* view = found->view;
    _tiles.erase(found);
    return view;
}

// True if the tile lies in the cell. False for a tile whose unit was removed, because the tile's view is then
// back in the pool, or reused elsewhere on the board.
bool TerrainMap::Covers(const Tile& tile, GridCell cell) const {
    return tile.cell == cell && _puppets.HasUnit(tile.unit);
}

TerrainTileView* TerrainMap::TryGetTile(GridCell cell) const {
    for (const Tile& tile : _tiles)
        if (Covers(tile, cell)) return tile.view;
    return nullptr;
}

TerrainTileView* TerrainMap::TryGetTile(std::string_view type, GridCell cell) const {
    for (const Tile& tile : _tiles)
        if (Covers(tile, cell) && tile.view->TerrainType() == type) return tile.view;
    return nullptr;
}

std::vector<TerrainTileView*> TerrainMap::GetTiles(GridCell cell) const {
    std::vector<TerrainTileView*> views;
    for (const Tile& tile : _tiles)
        if (Covers(tile, cell)) views.push_back(tile.view);
    return views;
}

}  // namespace Tallow
