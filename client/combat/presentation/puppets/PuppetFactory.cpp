#include "client/combat/presentation/puppets/PuppetFactory.h"

#include "client/combat/definition/CombatDefinitionData.h"
#include "combat/schemas/shared/DamageTypeDefinition.proto.h"
#include "combat/schemas/shared/GameSimDefinition.proto.h"

namespace Tallow {

PuppetFactory::PuppetFactory(const CombatScenePuppets& puppets, ICombatObjectLifeCycleManager& objectManager,
                             IVfxSystem& vfxSystem, const GenericVisualConfig& config,
                             IPuppetAudioManager& audioManager, const CombatDefinitionData& definitionData)
    : _objectManager(objectManager),
      _definitionData(definitionData),
      _avatarFactory(puppets, objectManager, vfxSystem, config, audioManager),
      _puppetUiFactory(objectManager, config) {}

template <class Puppet>
Puppet& PuppetFactory::Fetch() {
    const auto waiting = std::ranges::find_if(
        _waitingPuppets, [](IPuppet* puppet) { return typeid(*puppet) == typeid(Puppet); });
    if (waiting == _waitingPuppets.end())
        return static_cast<Puppet&>(*_puppets.emplace_back(std::make_unique<Puppet>()));
    IPuppet* puppet = *waiting;
    _waitingPuppets.erase(waiting);
    return static_cast<Puppet&>(*puppet);
}

const DamageTypeDefinition& PuppetFactory::DamageTypeOf(const UnitDefinition& unit) const {
    for (const DamageTypeDefinition& damageType : _definitionData.GameDefinition->DamageTypes().DamageTypes())
        if (damageType.Id() == unit.DamageTypeId()) return damageType;
    return DamageTypeDefinition::default_instance();
}

UnitPuppet& PuppetFactory::CreateUnitPuppet(const UnitDefinition& unit, const UnitState& state) {
    IUnitPuppetAvatarView& avatar = _avatarFactory.CreateUnitAvatar(unit, state);
    const DamageTypeDefinition& damageType = DamageTypeOf(unit);
    const int32_t playerLevel = _definitionData.InitState().BattleData().CurrentTownLevel();
    IPuppetUiView& uiView = _puppetUiFactory.CreateUiView(unit, state, playerLevel, damageType.Alias());
    if (avatar.IsHealthBarHidden()) uiView.PermanentlyHideHealthBar();

    UnitPuppet& puppet = Fetch<UnitPuppet>();
    puppet.Initialize(avatar, &uiView, state, unit, damageType);
    OnUnitCreated(puppet);
    return puppet;
}

ProjectilePuppet& PuppetFactory::CreateProjectilePuppet(const ProjectilePuppetCreationArgs& args) {
    ProjectilePuppetAvatarView& avatar = _avatarFactory.CreateProjectileAvatar(args);
    ProjectilePuppet& puppet = Fetch<ProjectilePuppet>();
    puppet.Initialize(avatar, args.PrefabId);
    return puppet;
}

SunPuppet& PuppetFactory::CreateSunPuppet() {
    SunPuppetAvatarView& avatar = _avatarFactory.CreateSunAvatar();
    SunPuppet& puppet = Fetch<SunPuppet>();
    puppet.Initialize(avatar);
    return puppet;
}

OnBoardBoostPuppet& PuppetFactory::CreateOnBoardInstantUsePlantBoostPuppet(InstanceId id,
                                                                           const UnitDefinition& unit) {
    return CreateBoost(id, unit.Id(), unit.Alias());
}

OnBoardBoostPuppet& PuppetFactory::CreateOnBoardPlantFoodPuppet(InstanceId id) {
    return CreateBoost(id, UnitId::Invalid, "plantfood");
}

OnBoardBoostPuppet& PuppetFactory::CreateBoost(InstanceId id, UnitId unitId, const std::string& alias) {
    OnBoardBoostPuppetAvatarView& avatar = _avatarFactory.CreateOnBoardBoostAvatar(alias);
    OnBoardBoostPuppet& puppet = Fetch<OnBoardBoostPuppet>();
    puppet.Initialize(id, unitId, avatar);
    return puppet;
}

void PuppetFactory::DestroyUiView(IPuppet& puppet) {
    const IPuppetUiView* uiView = puppet.UiView();
    if (uiView && uiView->GetSceneNode()) _objectManager.Destroy(*uiView->GetSceneNode());
    puppet.CleanupUiView();
}

void PuppetFactory::DestroyPuppet(IPuppet& puppet) {
    SceneObject& object = puppet.Avatar().GetSceneNode();
    DestroyUiView(puppet);
    puppet.CleanUp();
    _objectManager.Destroy(object);
    _waitingPuppets.push_back(&puppet);
}

}  // namespace Tallow
