#include "client/combat/presentation/puppets/CombatScenePuppets.h"

#include "client/combat/board/BoardPositionUtils.h"
#include "client/combat/definition/CombatDefinitionData.h"
#include "client/combat/presentation/avatars/BossObstacleAvatarView.h"
#include "client/combat/presentation/cameras/CombatCameraUtils.h"
#include "client/combat/presentation/config/GenericVisualConfig.h"
#include "sim/core/battle/TallowSim.h"

namespace Tallow {

void BossObstaclePuppets::AddPuppet(const UnitPuppet& puppet) {
    if (auto* obstacle = dynamic_cast<BossObstacleAvatarView*>(&puppet.Avatar()))
        _bossObstacles.push_back(obstacle);
}

void BossObstaclePuppets::RemovePuppet(const UnitPuppet& puppet) {
    std::erase(_bossObstacles, &puppet.Avatar());
}

void BossObstaclePuppets::ShowRestrictedArea(bool isVisible) {
    _visibilityTimer.reset();
    for (BossObstacleAvatarView* obstacle : _bossObstacles)
        obstacle->ShowRestrictedAreaHighlight(isVisible);
}

void BossObstaclePuppets::ShowRestrictedAreaOnTimer() {
    ShowRestrictedArea(true);
    _visibilityTimer = _presentationConfig.BossObstacleRestrictedAreaHighlightInSeconds;
}

void BossObstaclePuppets::HideRestrictedAreaIfNotOnTimer() {
    if (!_visibilityTimer) ShowRestrictedArea(false);
}

void BossObstaclePuppets::UpdateFromGameTimer(float deltaTime) {
    if (_visibilityTimer && (*_visibilityTimer -= deltaTime) <= 0) ShowRestrictedArea(false);
}

CombatScenePuppets::CombatScenePuppets(const CombatDefinitionData& definitionData,
                                       const GenericVisualConfig& presentationConfig,
                                       const CombatCameraUtils& cameraUtils)
    : BossObstacles(presentationConfig),
      _definitionData(definitionData),
      _cameraUtils(cameraUtils),
      _occupiedCells(definitionData.UnitDatabase) {}

void CombatScenePuppets::AddPuppet(InstanceId id, IPuppet& view) {
    if (!_viewMap.emplace(id, &view).second)
        throw std::invalid_argument("There is a puppet already for " + id.ToString());
    view.Avatar().SetGlobalAnimationSpeed(_globalPuppetSpeed);
}

void CombatScenePuppets::AddUnit(UnitPuppet& view) {
    AddPuppet(view.InstanceId, view);
    _units.push_back(&view);
    BossObstacles.AddPuppet(view);
}

void CombatScenePuppets::AddSun(InstanceId id, SunPuppet& view) {
    AddPuppet(id, view);
    _sunObjects.push_back(&view);
}

void CombatScenePuppets::AddOnBoardInstantUsePlantBoost(InstanceId id, OnBoardBoostPuppet& view) {
    AddPuppet(id, view);
    _instantUsePlantBoosts.push_back(&view);
}

void CombatScenePuppets::AddOnBoardPlantFoodBoost(InstanceId id, OnBoardBoostPuppet& view) {
    AddPuppet(id, view);
    _plantFoodBoosts.push_back(&view);
}

void CombatScenePuppets::RemoveView(InstanceId id) {
    const IPuppet* view = &GetPuppet(id);
    if (const UnitPuppet* unit = FindUnit(id)) {
        BossObstacles.RemovePuppet(*unit);
        _occupiedCells.RemovePuppet(*unit);
        std::erase(_units, unit);
    }
    std::erase(_sunObjects, view);
    std::erase(_instantUsePlantBoosts, view);
    std::erase(_plantFoodBoosts, view);
    _viewMap.erase(id);
}

std::vector<InstanceId> CombatScenePuppets::CreateAllActivePuppetIdsList() const {
    std::vector<InstanceId> ids;
    for (const auto& [id, view] : _viewMap)
        ids.push_back(id);
    return ids;
}

UnitPuppet* CombatScenePuppets::FindUnit(InstanceId id) const {
    const auto found = _viewMap.find(id);
    return found == _viewMap.end() ? nullptr : dynamic_cast<UnitPuppet*>(found->second);
}

UnitPuppet& CombatScenePuppets::GetUnit(InstanceId id) const {
    if (UnitPuppet* unit = FindUnit(id)) return *unit;
    throw std::out_of_range("There is no unit puppet for " + id.ToString());
}

InstanceId CombatScenePuppets::GetInstanceId(const IPuppet& view) const {
    if (dynamic_cast<const ProjectilePuppet*>(&view)) return InstanceId::InvalidId;
    for (const auto& [id, registered] : _viewMap)
        if (registered == &view) return id;
    return InstanceId::InvalidId;
}

template <class Puppet>
Puppet* CombatScenePuppets::FindClosest(const std::vector<Puppet*>& puppets, Vector3 worldPosition,
                                        float threshold) const {
    Puppet* closest = nullptr;
    for (Puppet* puppet : puppets) {
        if (!puppet->Avatar().GetSceneNode().IsActive()) continue;  // a boost that has faded
        const Vector3 onScreen = _cameraUtils.WorldToScreenPosition(puppet->Avatar().GetPosition());
        const float distance = Distance(worldPosition, _cameraUtils.ScreenToWorldPosition(onScreen));
        if (distance >= threshold) continue;
        threshold = distance;
        closest = puppet;
    }
    return closest;
}

UnitPuppet* CombatScenePuppets::FindClosestUnit(Vector3 worldPosition, float threshold) const {
    return FindClosest(_units, worldPosition, threshold);
}

SunPuppet* CombatScenePuppets::FindClosestSun(Vector3 worldPosition, float threshold) const {
    return FindClosest(_sunObjects, worldPosition, threshold);
}

SunPuppet* CombatScenePuppets::FindClosestSeenSun(Vector3 worldPosition, float threshold) const {
    std::vector<SunPuppet*> seen = _sunObjects;
    std::erase_if(seen, [](const SunPuppet* sun) { return !sun->SunAvatar().HasBeenSeen(); });
    return FindClosest(seen, worldPosition, threshold);
}

OnBoardBoostPuppet* CombatScenePuppets::FindClosestInstantUsePlantBoost(Vector3 worldPosition,
                                                                        float threshold) const {
    return FindClosest(_instantUsePlantBoosts, worldPosition, threshold);
}

OnBoardBoostPuppet* CombatScenePuppets::FindClosestPlantFoodBoost(Vector3 worldPosition,
                                                                  float threshold) const {
    return FindClosest(_plantFoodBoosts, worldPosition, threshold);
}

Vector3 CombatScenePuppets::FindPlaceOfSeenPlant(Vector3 worldPosition) const {
    const Engine::Camera* camera = _cameraUtils.MainCamera();
    if (!camera) return worldPosition;
    const Engine::Ray sight{worldPosition, camera->ViewDirection(worldPosition)};
    const GridCell pointed = BoardPositionUtils::WorldPositonToGridCell(worldPosition);
    // Search from the front, since the plants there are drawn over the others.
    for (GridCell cell{0, pointed.Column}; cell.Row < pointed.Row; ++cell.Row) {
        const UnitPuppet* plant = GetPlantOnCell(cell);
        if (plant && plant->UnitAvatar().IsSeenAlong(sight))
            return BoardPositionUtils::GridCellToWorldPosition(cell);
    }
    return worldPosition;
}

void CombatScenePuppets::Move(InstanceId id, Vector3 position) {
    const auto found = _viewMap.find(id);
    if (found == _viewMap.end()) return;
    found->second->MoveTo(position);
    if (auto* unit = dynamic_cast<UnitPuppet*>(found->second))
        unit->UnitAvatar().SetHeightAboveFloor(position.y - _cameraUtils.GetFloorHeight(position));
}

void CombatScenePuppets::BeginTick() {
    // UpdateMovedUnits shows moving objects slightly behind their real places. An object that stops now must
    // not stay there.
    for (const LastMoves::Move& move : Moves.OfThisTick())
        Move(move.InstanceId, BoardPositionUtils::SimToWorldPosition(move.Place));
    Moves.BeginTick();
}

void CombatScenePuppets::UpdateMovedUnits(const Sim::ITallowSimContext& positionProvider) {
    for (const LastMoves::Move& move : Moves.OfThisTick())
        Move(move.InstanceId,
             BoardPositionUtils::SimToWorldPosition(positionProvider.GetPosition(move.InstanceId)));
}

void CombatScenePuppets::UpdateFromGameTimer(float deltaTime) {
    for (const LastMoves::Move& move : Moves.Advance(deltaTime)) {
        Vector3 position = BoardPositionUtils::SimToWorldPosition(move.Place);
        position.y = std::max(position.y, _cameraUtils.GetFloorHeight(position));
        Move(move.InstanceId, position);
    }
    for (const auto& [id, view] : _viewMap)
        view->Avatar().UpdateFromGameTimer(deltaTime);
    BossObstacles.UpdateFromGameTimer(deltaTime);
}

void CombatScenePuppets::FadePickups(float deltaTime) {
    for (const auto* pickups : {&_instantUsePlantBoosts, &_plantFoodBoosts})
        for (const OnBoardBoostPuppet* pickup : *pickups)
            pickup->BoostAvatar().Fade(deltaTime);
}

void CombatScenePuppets::Pause() {
    for (const auto& [id, view] : _viewMap)
        view->Avatar().Pause();
}

void CombatScenePuppets::Resume() {
    for (const auto& [id, view] : _viewMap) {
        const auto* unit = dynamic_cast<UnitPuppet*>(view);
        if (!unit || !unit->IsSummoningIn) view->Avatar().Resume();
    }
}

void CombatScenePuppets::SetGlobalSpeed(float speed) {
    _globalPuppetSpeed = speed;
    for (const auto& [id, view] : _viewMap)
        view->Avatar().SetGlobalAnimationSpeed(speed);
}

bool CombatScenePuppets::CanPlaceUnitAtPosition(const UnitDefinition& unit, Vector3 worldPosition,
                                                GridCell& placementCell) const {
    PlantPlacementArea plantArea(_definitionData);
    plantArea.SetUnit(unit);
    const GridArea area = plantArea.GetGridArea(worldPosition);
    placementCell = area.PlacementCell();
    const bool occupiesCells = unit.Type() == UNIT_TYPE_OBSTACLE
                                   ? unit.UnitProperties().Obstacle().OccupiesCell()
                                   : unit.Faction() == PLANTS;
    return !occupiesCells || _occupiedCells.CanPlaceCellOccupier(area);
}

bool CombatScenePuppets::CanPlaceUnitIdAtPosition(UnitId unitId, Vector3 worldPosition,
                                                  GridCell& placementCell) const {
    return CanPlaceUnitAtPosition(_definitionData.GetUnit(unitId), worldPosition, placementCell);
}

UnitPuppet* CombatScenePuppets::GetPlantOnCell(Vector3 worldPosition) const {
    return GetPlantOnCell(BoardPositionUtils::WorldPositonToGridCell(worldPosition));
}

UnitPuppet* CombatScenePuppets::GetPlantOnCell(GridCell cell) const {
    UnitPuppet* puppet = _occupiedCells.GetPuppet(cell);
    return puppet && puppet->IsPlantUnit() ? puppet : nullptr;
}

}  // namespace Tallow
