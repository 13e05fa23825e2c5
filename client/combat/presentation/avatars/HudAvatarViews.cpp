// Components of units that show something in the HUD: an announcement, or the host who talks to the player.
// Only templates create them, so they have no header.

#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/presentation/avatars/UnitPuppetAvatarView.h"
#include "client/foundation/injection/Injector.h"
#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// The view of a unit without a body, such as a gust of wind. Shows `_effect` at each attack, and announces
// the attack in the HUD if `_events` has a text for it.
class UnitPuppetCombatEventView final : public IUnitPuppetAvatarView {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_events", &T::_events)("_effect", &T::_effect)("_spawnAbilityVfxConfig",
                                                          &T::_spawnAbilityVfxConfig);
    }

    void OnDisabled() override { ShowEffect(false); }

    using IUnitPuppetAvatarView::Attack;
    void Attack(AbilityAnimationType type, AttackCycleDuration) override {
        ShowEffect(false);
        ShowEffect(true);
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

    void ShowEffect(bool isShown) {
        if (_effect) _effect->SetActive(isShown);
    }

    std::vector<CombatEventConfig> _events;
    Engine::Ref<Engine::SceneObject> _effect;
    SpawnAbilityVfxConfig _spawnAbilityVfxConfig;
};
AUTHORED(UnitPuppetCombatEventView);

// Sits on the object of a unit. When the unit raises the given visual event, the HUD shows an announcement.
class CombatEventAnnouncer final : public Engine::Component, public IPuppetVisualEventHandler {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_visualEvent", &T::_visualEvent)("_headerTextLocKey", &T::_headerTextLocKey);
        f("_eventTextLocKey", &T::_eventTextLocKey);
    }

    void TriggerVisualEvent(PuppetEvent event, bool) override {
        auto* combatModel = Larkhill::FindService<CombatGuiModel>();
        if (combatModel && event == _visualEvent)
            combatModel->SetCombatEvent(_headerTextLocKey, _eventTextLocKey, "");
    }

  private:
    PuppetEvent _visualEvent = PuppetEvent::ResetVisuals;
    std::string _headerTextLocKey, _eventTextLocKey;
};
AUTHORED(CombatEventAnnouncer);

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
