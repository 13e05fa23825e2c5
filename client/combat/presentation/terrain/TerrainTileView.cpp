#include "client/combat/presentation/terrain/TerrainTileView.h"

#include "client/combat/board/BoardPositionUtils.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(TerrainEdgeSelector);
AUTHORED(TerrainTileView);

bool TerrainEdgeSelector::ConditionalTerrainEdge::Fits(uint32_t openEdges) const {
    const std::pair<bool, TerrainEdge> needs[] = {
        {Top, TerrainEdge::Top},
        {Left, TerrainEdge::Left},
        {Right, TerrainEdge::Right},
        {Bottom, TerrainEdge::Bottom},
        {TopLeftCorner || (Top && Left), TerrainEdge::TopLeftCorner},
        {TopRightCorner || (Top && Right), TerrainEdge::TopRightCorner},
        {BottomLeftCorner || (Bottom && Left), TerrainEdge::BottomLeftCorner},
        {BottomRightCorner || (Bottom && Right), TerrainEdge::BottomRightCorner},
    };
    for (const auto& [isNeeded, edge] : needs)
        if (isNeeded && !(openEdges & static_cast<uint32_t>(edge))) return false;
    return true;
}

void TerrainEdgeSelector::ApplyEdges(uint32_t openEdges) {
    SceneObject* shown = nullptr;
    for (const ConditionalTerrainEdge& edge : _edges) {
        edge.Image->SetActive(false);
        if (!shown && edge.Fits(openEdges)) shown = edge.Image;
    }
    if (shown) shown->SetActive(true);
}

void TerrainTileView::UpdatePosition(Vector3 position) {
    _cell = BoardPositionUtils::WorldPositonToGridCell(position);
}

void TerrainTileView::SetOpenEdges(uint32_t openEdges) {
    if (std::exchange(_openEdges, openEdges) == openEdges) return;
    for (const Ref<TerrainEdgeSelector>& selector : _terrainEdgeSelectors)
        selector->ApplyEdges(openEdges);
}

void TerrainTileView::AddResourceIds(std::set<std::string>& resourceIds) const {
    for (const Engine::AssetAddress& vfx :
         {_terrainEffectEnter, _terrainEffectContinuous, _terrainEffectExit})
        if (!vfx.value.empty()) resourceIds.insert(vfx.value);
}

}  // namespace Tallow
