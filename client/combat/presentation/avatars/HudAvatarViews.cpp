// Components of units that show something in the HUD: an announcement, or the host who talks to the player.
// Only templates create them, so they have no header.

#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/presentation/avatars/PuppetAvatarContext.h"
#include "client/combat/presentation/avatars/UnitPuppetAvatarView.h"
#include "client/foundation/injection/Injector.h"
#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// The view of a unit without a body, such as a gust of wind. Spawns `_effect` at each attack, and announces the
// attack in the HUD if `_events` has a text for it.
class UnitPuppetCombatEventView final : public IUnitPuppetAvatarView {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_events", &T::_events)("_effect", &T::_effect)("_spawnAbilityVfxConfig",
                                                          &T::_spawnAbilityVfxConfig);
    }

    void Initialize(const PuppetAvatarContext& context, bool) override { _vfxSystem = &context.Vfx; }

    using IUnitPuppetAvatarView::Attack;
    void Attack(AbilityAnimationType type, AttackCycleDuration) override {
        if (!_effect.value.empty()) _vfxSystem->SpawnVfx({_effect.value, Object().Position()});
        auto* combatModel = Larkhill::FindService<CombatGuiModel>();
        for (const CombatEventConfig& event : _events)
            if (combatModel && event.AnimationType == type)
                combatModel->SetCombatEvent(event.HeaderTextLocKey, event.EventTextLocKey, event.SwitchAlias);
    }

    Engine::Color GetEmissionColor() const override { return Engine::kClear; }
    std::string GetSpawnVfxForAbility(int32_t abilityId) const override {
        return _spawnAbilityVfxConfig.VfxIdFor(abilityId);
    }
    void AddResourceIds(std::set<std::string>& resourceIds) const override {
        _spawnAbilityVfxConfig.AddResourceIdsTo(resourceIds);
        if (!_effect.value.empty()) resourceIds.insert(_effect.value);
    }

  private:
    struct CombatEventConfig {
        AbilityAnimationType AnimationType = DEFAULT_ABILITY;
        std::string HeaderTextLocKey, EventTextLocKey, SwitchAlias;

        template <class T>
        static void Fields(Engine::FieldList<T>& f) {
            f("_animationType", &T::AnimationType)("_headerTextLocKey", &T::HeaderTextLocKey);
            f("_eventTextLockKey", &T::EventTextLocKey)("_switchAlias", &T::SwitchAlias);
        }
    };

    std::vector<CombatEventConfig> _events;
    Engine::AssetAddress _effect;
    SpawnAbilityVfxConfig _spawnAbilityVfxConfig;
    IVfxSystem* _vfxSystem = &IVfxSystem::Null();
};
AUTHORED(UnitPuppetCombatEventView);

// A host who talks to the player. CombatScenePuppets does not update it, so this view follows
// CombatGuiModel's time, pauses and speed.
class HostPuppetAvatarView final : public UnitPuppetAvatarView {
  public:
    void Initialize(const PuppetAvatarContext& context, bool) override {
        UnitPuppetAvatarView::Initialize(context, false);
        StopFollowingBattle();
        auto* combatModel = Larkhill::FindService<CombatGuiModel>();
        if (!combatModel) return;
        Subscribe<&HostPuppetAvatarView::UpdateFromGameTimer>(combatModel->OnUpdate, this);
        Subscribe<&HostPuppetAvatarView::OnGameStateChanged>(combatModel->OnGameStateChanged, this);
        Subscribe<&HostPuppetAvatarView::OnTurboChanged>(combatModel->OnTurboViewDataChanged, this);
    }

    bool FollowsBattleTime() const override {
        const auto* combatModel = Larkhill::FindService<CombatGuiModel>();
        return combatModel && combatModel->CombatGuiData;
    }

    void OnReturnToPool() override {
        StopFollowingBattle();
        UnitPuppetAvatarView::OnReturnToPool();
    }
    void OnDestroyed() override { StopFollowingBattle(); }

  private:
    void StopFollowingBattle() {
        auto* combatModel = Larkhill::FindService<CombatGuiModel>();
        if (!combatModel) return;
        Unsubscribe<&HostPuppetAvatarView::UpdateFromGameTimer>(combatModel->OnUpdate, this);
        Unsubscribe<&HostPuppetAvatarView::OnGameStateChanged>(combatModel->OnGameStateChanged, this);
        Unsubscribe<&HostPuppetAvatarView::OnTurboChanged>(combatModel->OnTurboViewDataChanged, this);
    }

    void OnGameStateChanged() {
        const auto& data = Larkhill::Service<CombatGuiModel>().CombatGuiData;
        if (data && data->CombatStateGuiData.IsGamePaused)
            Pause();
        else
            Resume();
    }
    void OnTurboChanged(float speed, bool) { SetGlobalAnimationSpeed(speed); }
};
AUTHORED(HostPuppetAvatarView);

}  // namespace Tallow
