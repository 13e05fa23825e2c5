#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/hud/start/BattleDataController.h"
#include "client/combat/presentation/config/GenericVisualConfig.h"
#include "client/combat/presentation/sunflower/SunflowerEmotionController.h"
#include "client/foundation/log/TallowLog.h"
#include "client/meta/units/plants/PlantDataManager.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/EnumModel.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

ENUM_NAMES(HostMood, Default, Happy, Scared, Excited, Confused, Tired)

// Turns the battle's events into moods of the host, who stands beside the HUD's sun counter. Publishes the
// animation of the most urgent mood.
class SunflowerDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _combatModel, _battleDataController, _plants);
    using Self = SunflowerDataProvider;

    const SunflowerConfig& Config() const { return _combatModel->PresentationConfig->SunflowerConfig; }

    void Initialize() override {
        CombatGuiModel& battle = *_combatModel;
        Subscribe<&Self::OnUpdate>(battle.OnUpdate, this);
        Subscribe<&Self::OnStageEnded>(battle.OnStageEnded, this);
        Subscribe<&Self::On<&SunflowerConfig::ZombieNearHouse>>(battle.OnZombiesNearHouse, this);
        Subscribe<&Self::OnZombiesNoLongerNearHouse>(battle.OnZombiesNoLongerNearHouse, this);
        Subscribe<&Self::OnPlantFoodUsed>(battle.OnPlantFoodUsed, this);
        Subscribe<&Self::OnPlantUsed>(battle.OnPlantUsed, this);
        Subscribe<&Self::On<&SunflowerConfig::SunGenerationEnding>>(battle.OnSunGenerationEnding, this);
        Subscribe<&Self::On<&SunflowerConfig::PlantFoodUsedOnSun>>(battle.OnSpentPlantFoodOnSunMeter, this);
        Subscribe<&Self::On<&SunflowerConfig::PromotionUsedOnSun>>(battle.OnSpentPromotionUseOnSunMeter,
                                                                   this);

        _currentEmotion = Config().DefaultEmotion;
        const SunflowerEmotionMapping* mapping = FindMapping(_currentEmotion);
        _animation = AddModel(EnumModel<UnitAnimationType>::Create(
            "SunflowerAnimation", mapping ? mapping->Animation : UnitAnimationType::Idle));
        if (mapping) _emotions.QueuePermanentEmotion(*mapping);
    }

    template <SunflowerEventConfig SunflowerConfig::* Event>
    void On() {
        Apply(Config().*Event);
    }
    void OnPlantFoodUsed(const PlantFoodUsedArgs&) { Apply(Config().PlantFoodUsed); }

    void OnPlantUsed(int32_t unitId) {
        const PlantInfo* plant = _plants->TryGetPlantInfoById(unitId);
        if (plant && plant->Rarity() == Rarity::Legendary) Apply(Config().LegendaryPlantPlayed);
    }

    void OnStageEnded() {
        const std::optional<EndCombatConfig>& end = _battleDataController->EndCombatConfig;
        const bool isWon =
            end && (end->Result == EndCombatResult::StageWon || end->Result == EndCombatResult::BattleWon);
        Apply(isWon ? Config().WinStage : Config().LoseStage);
    }

    void OnZombiesNoLongerNearHouse() {
        if (Config().ZombieNearHouse.Enabled) _emotions.RemoveEmotion(Config().ZombieNearHouse.Emotion);
    }

    void OnUpdate(float deltaTime) {
        _emotions.UpdateFromGameTimer(deltaTime);
        const HostMood emotion = _emotions.DetermineCurrentEmotionAndRemoveComplete();
        const SunflowerEmotionMapping* mapping = emotion == _currentEmotion ? nullptr : FindMapping(emotion);
        if (!mapping) return;
        _currentEmotion = emotion;
        _animation->SetValue(mapping->Animation);
    }

    void Apply(const SunflowerEventConfig& event) {
        const SunflowerEmotionMapping* mapping = event.Enabled ? FindMapping(event.Emotion) : nullptr;
        if (!mapping) return;
        if (event.IsPermanent)
            _emotions.QueuePermanentEmotion(*mapping);
        else
            _emotions.QueueEmotion(*mapping, event.Duration);
    }

    const SunflowerEmotionMapping* FindMapping(HostMood emotion) const {
        const SunflowerEmotionMapping* mapping = Config().SunflowerEmotions.Find(emotion);
        if (!mapping)
            TallowLog::Error(
                LogCategory::Gameplay,
                "No animation found for Sunflower emotion " + Larkhill::EnumUtil::ToString(emotion), this);
        return mapping;
    }

    CombatGuiModel* _combatModel = nullptr;
    BattleDataController* _battleDataController = nullptr;
    PlantDataManager* _plants = nullptr;
    SunflowerEmotionController _emotions;
    ModelRef<EnumModel<UnitAnimationType>> _animation;
    HostMood _currentEmotion = HostMood::Default;
};
AUTHORED(SunflowerDataProvider, UIDataProviderBase);

}  // namespace Tallow
