#include "client/combat/presentation/puppets/PuppetAvatarFactory.h"

#include <fmt/format.h>

#include "client/combat/presentation/config/GenericVisualConfig.h"
#include "client/combat/presentation/puppets/CombatScenePuppets.h"
#include "client/foundation/log/TallowLog.h"
#include "engine/math/Random.h"
#include "sim/core/movement/OrientationUtils.h"
#include "sim/core/values/UnitState.h"

namespace Tallow {

PuppetAvatarFactory::PuppetAvatarFactory(const CombatScenePuppets& puppets,
                                         ICombatObjectLifeCycleManager& objectManager, IVfxSystem& vfxSystem,
                                         const GenericVisualConfig& config, IPuppetAudioManager& audioManager)
    : _puppets(puppets),
      _objectManager(objectManager),
      _config(config),
      _puppetContext{config, vfxSystem, audioManager} {}

IUnitPuppetAvatarView& PuppetAvatarFactory::CreateUnitAvatarObject(
    const UnitDefinition& unit, ICombatObjectLifeCycleManager& objectManager, bool shouldUseAltPrefab) {
    const std::string& prefabId = shouldUseAltPrefab ? unit.AlternativePrefabName() : unit.PrefabName();
    if (objectManager.CanCreateAsset(prefabId)) {
        SceneObject& object = objectManager.Create(prefabId);
        if (auto* avatar = object.Get<IUnitPuppetAvatarView>()) return *avatar;
        objectManager.Destroy(object);
    }
    TallowLog::Error(LogCategory::Gameplay,
                     fmt::format("Missing unit avatar prefab for {0} (id:{1}, prefab:{2})", unit.Name(),
                                 unit.Id(), prefabId));
    throw MissingPuppetAvatarAssetException(prefabId);
}

bool PuppetAvatarFactory::ShouldUseAlternativePrefab(const UnitDefinition& unit,
                                                     const UnitState& state) const {
    if (!_objectManager.CanCreateAsset(unit.AlternativePrefabName())) return false;
    if (const UnitPuppet* original = _puppets.FindUnit(state.CopyPrefabOrAltChoice))
        return original->UnitAvatar().IsAlternativePrefab();
    return Engine::Random::Range(0, 2) != 0;
}

IUnitPuppetAvatarView& PuppetAvatarFactory::CreateUnitAvatar(const UnitDefinition& unit,
                                                             const UnitState& state) {
    const bool isAlternative = ShouldUseAlternativePrefab(unit, state);
    IUnitPuppetAvatarView& avatar = CreateUnitAvatarObject(unit, _objectManager, isAlternative);
    avatar.Initialize(_puppetContext, isAlternative);
    ConfigureAvatar(avatar, unit, state);
    return avatar;
}

void PuppetAvatarFactory::ConfigureAvatar(IUnitPuppetAvatarView& avatar, const UnitDefinition& unit,
                                          const UnitState& state) {
    _slots.AssignSlot(avatar, unit, state, _config, _puppets);
    avatar.TriggerVisualEvent(IdOf(PuppetEvent::SpawnMoment));
    if (state.IsPromoted && unit.Type() != UNIT_TYPE_OBSTACLE) {
        avatar.TriggerVisualEvent(IdOf(PuppetEvent::SpawnAsPromoted));
        avatar.SetAsPromoted();
    }

    avatar.SetInitialHealthPercentage(state.Health.AsPercent());
    if (!state.ArmorStacks.empty()) avatar.SetInitialArmorPercentage(state.ArmorStacks.front().AsPercent());
    if (state.IsArming) avatar.StartArming();
    if (state.SizePercent > 0) avatar.SetScale((state.SizePercent + 100) / 100.0f);

    avatar.SetOrientation(state.Orientation);
    const DirectionType drawnFacing = Sim::OrientationUtils::GetDefaultOrientation(unit);
    if (drawnFacing != DIRECTION_TYPE_NONE && state.Orientation != DIRECTION_TYPE_NONE &&
        state.Orientation != drawnFacing)
        avatar.FlipMovementDirection(false);

    if (state.StateId != 0) avatar.TriggerVisualEvent(EventIdOfState(state.StateId));
    if (state.TransformationId == 0) return;
    if (state.TransformationOnlyChangeAnimationState)
        avatar.SetAnimationState(state.TransformationId);
    else
        avatar.Transform(state.TransformationId);
}

ProjectilePuppetAvatarView& PuppetAvatarFactory::CreateProjectileAvatar(
    const ProjectilePuppetCreationArgs& args) {
    if (!_objectManager.CanCreateAsset(args.PrefabId)) {
        TallowLog::Error(LogCategory::Gameplay, "Missing projectile prefab " + args.PrefabId);
        throw MissingPuppetAvatarAssetException(args.PrefabId);
    }
    auto& avatar = ProjectilePuppetAvatarView::Of(_objectManager.Create(args.PrefabId));
    avatar.Initialize(_puppetContext.Vfx, _puppetContext.Audio);
    avatar.SetVisualOffset(args.VisualOffset);
    avatar.SetInitialPosition(args.InitialPosition);
    avatar.SetInitialVelocity(args.Velocity);
    avatar.SetIsConsumedProjectile(args.IsConsumedProjectile);
    avatar.StartAnimator(args.FlightTime);
    return avatar;
}

template <class View>
View& PuppetAvatarFactory::CreatePickup(const std::string& prefabId) {
    View* avatar = _objectManager.Create(prefabId).Get<View>();
    if (!avatar) throw MissingPuppetAvatarAssetException(prefabId);
    avatar->Initialize();
    return *avatar;
}

SunPuppetAvatarView& PuppetAvatarFactory::CreateSunAvatar() {
    return CreatePickup<SunPuppetAvatarView>("prefab.tappableSun");
}

OnBoardBoostPuppetAvatarView& PuppetAvatarFactory::CreateOnBoardBoostAvatar(const std::string& alias) {
    return CreatePickup<OnBoardBoostPuppetAvatarView>("prefab.OnBoardBoost_" + alias);
}

}  // namespace Tallow
