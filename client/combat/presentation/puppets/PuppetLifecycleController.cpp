#include "client/combat/presentation/puppets/PuppetLifecycleController.h"

#include "client/combat/presentation/audio/PuppetAudioManager.h"
#include "client/combat/presentation/puppets/PuppetFactory.h"
#include "client/content/audio/GameSoundManager.h"
#include "sim/core/values/UnitState.h"
#include "sim/database/BossUtils.h"

namespace Tallow {

template <class Puppet>
Puppet& PuppetLifecycleController::Start(Puppet& puppet) {
    _soundManager.RegisterSceneObject(puppet.Avatar().GetSceneNode());
    puppet.Avatar().StartAudio();
    Subscribe<&PuppetLifecycleController::HandlePuppetDeathComplete>(puppet.OnDied, this);
    return puppet;
}

UnitPuppet& PuppetLifecycleController::CreateUnitPuppet(const UnitDefinition& unit, const UnitState& state) {
    UnitPuppet& puppet = _puppetFactory.CreateUnitPuppet(unit, state);
    _puppets.AddUnit(puppet);
    SetupUnitAudio(puppet, unit, state);
    Subscribe<&PuppetLifecycleController::HandlePuppetDeathComplete>(puppet.OnDied, this);
    return puppet;
}

void PuppetLifecycleController::SetupUnitAudio(UnitPuppet& puppet, const UnitDefinition& unit,
                                               const UnitState& state) {
    IUnitPuppetAvatarView& avatar = puppet.UnitAvatar();
    _soundManager.RegisterSceneObject(avatar.GetSceneNode());
    if (OnUnitAudioStarting) OnUnitAudioStarting(puppet, state);
    avatar.UpdateUnitLevel(state.Progression.Level);
    if (Sim::BossUtils::IsMiniBoss(unit)) _puppetAudioManager.SetMiniBossSwitch(avatar);
    if (avatar.IsPromoted()) _puppetAudioManager.SetPromotedSwitch(avatar);
    avatar.StartAudio();
}

void PuppetLifecycleController::CreateProjectilePuppet(const ProjectilePuppetCreationArgs& args) {
    ProjectilePuppet& puppet = _puppetFactory.CreateProjectilePuppet(args);
    _puppets.AddProjectile(args.InstanceId, puppet);
    Start(puppet);
}

SunPuppet& PuppetLifecycleController::CreateSunPuppet(InstanceId id) {
    SunPuppet& puppet = _puppetFactory.CreateSunPuppet();
    _puppets.AddSun(id, puppet);
    return Start(puppet);
}

OnBoardBoostPuppet& PuppetLifecycleController::CreateOnBoardInstantUsePlantBoost(InstanceId id,
                                                                                 const UnitDefinition& unit) {
    OnBoardBoostPuppet& puppet = _puppetFactory.CreateOnBoardInstantUsePlantBoostPuppet(id, unit);
    _puppets.AddOnBoardInstantUsePlantBoost(id, puppet);
    return Start(puppet);
}

OnBoardBoostPuppet& PuppetLifecycleController::CreateOnBoardPlantFoodBoost(InstanceId id) {
    OnBoardBoostPuppet& puppet = _puppetFactory.CreateOnBoardPlantFoodPuppet(id);
    _puppets.AddOnBoardPlantFoodBoost(id, puppet);
    return Start(puppet);
}

void PuppetLifecycleController::KillPuppet(InstanceId id) {
    IPuppet& puppet = _puppets.GetPuppet(id);
    if (_endingPuppets.contains(&puppet)) return;
    MarkPuppetAsDying(puppet, id);
    puppet.Avatar().Die();
}

void PuppetLifecycleController::MarkPuppetAsDying(IPuppet& puppet, InstanceId id) {
    _endingPuppets.emplace(&puppet, Ending{id});
    _puppets.Moves.Remove(id);
    _puppetFactory.DestroyUiView(puppet);
}

void PuppetLifecycleController::HandlePuppetDeathComplete(IPuppet& puppet) {
    const auto ending = _endingPuppets.find(&puppet);
    if (ending == _endingPuppets.end() || std::exchange(ending->second.IsDead, true)) return;
    Unsubscribe<&PuppetLifecycleController::HandlePuppetDeathComplete>(puppet.OnDied, this);
    puppet.Avatar().StopAudio();

    auto* unit = dynamic_cast<UnitPuppet*>(&puppet);
    if (unit && OnUnitAudioStopped) OnUnitAudioStopped(*unit);
    if (unit || dynamic_cast<ProjectilePuppet*>(&puppet))
        _deadPuppets.push_back(ending->second.Id);
    else
        Destroy(ending->second.Id);
}

void PuppetLifecycleController::Destroy(InstanceId id) {
    IPuppet& puppet = _puppets.GetPuppet(id);
    _endingPuppets.erase(&puppet);
    _puppets.RemoveView(id);
    _soundManager.UnregisterSceneObject(puppet.Avatar().GetSceneNode());
    _puppetFactory.DestroyPuppet(puppet);
}

void PuppetLifecycleController::CleanupDeadPuppets() {
    for (InstanceId id : std::exchange(_deadPuppets, {}))
        Destroy(id);
}

void PuppetLifecycleController::EndAtOnce(InstanceId id) {
    IPuppet& puppet = _puppets.GetPuppet(id);
    MarkPuppetAsDying(puppet, id);
    HandlePuppetDeathComplete(puppet);
}

void PuppetLifecycleController::RemoveUnitPuppet(InstanceId id) {
    EndAtOnce(_puppets.GetUnit(id).InstanceId);
    CleanupDeadPuppets();
}

void PuppetLifecycleController::RemoveAllPuppets() {
    for (InstanceId id : _puppets.CreateAllActivePuppetIdsList())
        EndAtOnce(id);
    CleanupDeadPuppets();
    _puppets.ResetGridCellOccupancy();
}

}  // namespace Tallow
