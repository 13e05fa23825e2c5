#include "client/combat/presentation/effects/CombatSceneVisualEffects.h"

#include <algorithm>
#include <cmath>

#include "client/combat/board/BoardPositionUtils.h"
#include "client/combat/objects/ICombatObjectLifeCycleManager.h"
#include "client/combat/presentation/cameras/CombatCameraUtils.h"
#include "client/combat/presentation/effects/VFXController.h"
#include "client/foundation/util/SceneObjectUtils.h"
#include "engine/fields/FieldList.h"

namespace Tallow {

VfxHandle CombatSceneVisualEffects::Spawn(const VFXSpawnParameters& parameters, bool isPermanent) {
    auto vfx = std::make_shared<CompositeVfxController>(parameters.VisualEventId);
    AddInstance(*vfx, parameters, {}, 0);
    if (parameters.Tiling.IsTiled()) AddTiles(*vfx, parameters);
    _allVisualEffects.push_back({vfx, isPermanent});
    return vfx;
}

void CombatSceneVisualEffects::AddInstance(CompositeVfxController& vfx, const VFXSpawnParameters& parameters,
                                           Vector3 direction, int step) {
    SceneObject& object = _objectSpawner.Create(parameters.VFXId);
    auto& instance = Bluefinch::Utils::SceneObjectUtils::GetOrAddComponent<VFXController>(object);
    Vector3 offset = direction * (parameters.Tiling.TileStep * step);
    offset.y += _cameraUtils.GetFloorHeight(parameters.SpawnRoot + offset) -
                _cameraUtils.GetFloorHeight(parameters.SpawnRoot);
    instance.Initialize(parameters, offset);
    instance.AddToParticleSpawnDelay(parameters.Tiling.SpawnDelayIncrement * step);
    instance.SetSpeed(parameters.Speed);
    instance.SetGlobalSpeed(_globalVfxSpeed);
    instance.SetScale(parameters.Scale);
    vfx.AddVfx(instance);
}

void CombatSceneVisualEffects::AddTiles(CompositeVfxController& vfx, const VFXSpawnParameters& parameters) {
    const VfxTilingParameters& tiling = parameters.Tiling;
    const Vector3 roomAfter = BoardPositionUtils::BoardTopRightWorldPosition - parameters.SpawnRoot;
    const Vector3 roomBefore = parameters.SpawnRoot - BoardPositionUtils::BoardBottomLeftWorldPosition;
    const struct {
        bool IsWanted;
        Vector3 Direction;
        float Room;
    } rows[] = {
        {tiling.TileRight, {1, 0, 0}, roomAfter.x},
        {tiling.TileLeft, {-1, 0, 0}, roomBefore.x},
        {tiling.TileUp, {0, 0, 1}, roomAfter.z},
        {tiling.TileDown, {0, 0, -1}, roomBefore.z},
    };
    for (const auto& row : rows) {
        if (!row.IsWanted) continue;
        const float amount = std::ceil(std::min(row.Room, tiling.MaxTileDistance) / tiling.TileStep);
        for (int step = 1; step < amount; ++step)
            AddInstance(vfx, parameters, row.Direction, step);
    }
}

void CombatSceneVisualEffects::SpawnVfxWithDelay(const VFXSpawnParameters& parameters, float delay) {
    _delayedSpawns.push_back({parameters, delay});
}

template <class Predicate>
void CombatSceneVisualEffects::DestroyWhere(Predicate predicate) {
    std::erase_if(_allVisualEffects, [&](const Effect& effect) {
        if (!predicate(effect)) return false;
        effect.Vfx->Destroy(_objectSpawner);
        return true;
    });
}

void CombatSceneVisualEffects::DestroyPermanentVfx(VfxHandle vfx) {
    DestroyWhere([&](const Effect& effect) { return effect.Vfx == vfx; });
}

void CombatSceneVisualEffects::DestroyPermanentVfx(PuppetEvent visualEventId) {
    if (visualEventId == PuppetEvent::ResetVisuals) return;
    DestroyWhere([&](const Effect& effect) {
        return effect.IsPermanent && effect.Vfx->VisualEventId == visualEventId;
    });
}

void CombatSceneVisualEffects::DestroyAllVfx() {
    DestroyWhere([](const Effect&) { return true; });
    _delayedSpawns.clear();
}

void CombatSceneVisualEffects::UpdateFromGameTimer(float deltaTime) {
    for (const Effect& effect : _allVisualEffects)
        effect.Vfx->UpdateFromGameTimer(deltaTime);
    DestroyWhere([](const Effect& effect) { return !effect.IsPermanent && effect.Vfx->IsComplete(); });

    for (DelayedSpawn& spawn : std::exchange(_delayedSpawns, {})) {
        spawn.Timer -= deltaTime;
        if (spawn.Timer <= 0)
            SpawnVfx(spawn.Parameters);
        else
            _delayedSpawns.push_back(std::move(spawn));
    }
}

void CombatSceneVisualEffects::Pause() {
    for (const Effect& effect : _allVisualEffects)
        effect.Vfx->Pause();
}

void CombatSceneVisualEffects::Resume() {
    for (const Effect& effect : _allVisualEffects)
        effect.Vfx->Resume();
}

void CombatSceneVisualEffects::SetGlobalSpeed(float speed) {
    _globalVfxSpeed = speed;
    for (const Effect& effect : _allVisualEffects)
        effect.Vfx->SetGlobalSpeed(speed);
}

}  // namespace Tallow
