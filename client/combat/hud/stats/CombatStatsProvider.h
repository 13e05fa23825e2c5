#pragma once

#include <string>
#include <vector>

#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

class BattleDataController;
struct BattleEventArgs;
class CombatGuiModel;
class INamedValueService;
class PlantDataManager;
struct PlantFoodUsedArgs;

struct TeamBattleStatsData {
    int32_t CalculateTotalPromotions() const {
        return TotalTacoChargePromotions + TotalPlayerPromotions + TotalAbilityTriggeredPromotions;
    }

    int32_t UnitId = 0, PlantLevel = 0, PromotionLevel = 0, PlantFoodLevel = 0;
    int32_t TotalUsed = 0, TotalDied = 0, TotalPlantFoodUsed = 0;
    int32_t TotalPlayerPromotions = 0, TotalAbilityTriggeredPromotions = 0, TotalTacoChargePromotions = 0;
};

struct ZombieBattleStatsData {
    int32_t UnitId = 0, TotalKilled = 0;
};

// Counts how often each plant of the team was used, fed, promoted and lost in the latest stage, and how many
// zombies of each kind died. The shipped boot does not initialize this class, so nothing is counted there.
class CombatStatsProvider final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
    void SetEnabled(bool isEnabled) { _isEnabled = isEnabled; }

    const std::string& BattleId() const { return _battleId; }
    TeamBattleStatsData GetTeamBattleStats(int32_t plantId) const;  // zeros if the plant is not in the team
    const std::vector<TeamBattleStatsData>& GetTeamStats() const { return _teamStats; }
    // In the order in which each kind of zombie was first killed.
    const std::vector<ZombieBattleStatsData>& GetZombieStats() const { return _zombieStats; }
    uint32_t GetStageDuration() const;
    uint32_t GetSunUsed() const;

  private:
    void OnStageLoaded(const BattleEventArgs& args);
    void OnZombieDied(int32_t unitId);
    void OnPlantFoodUsed(const PlantFoodUsedArgs& args);
    template <int32_t TeamBattleStatsData::* Counter>
    void Count(int32_t unitId);

    CombatGuiModel* _combatModel = nullptr;
    PlantDataManager* _plants = nullptr;
    const INamedValueService* _namedValues = nullptr;
    BattleDataController* _battleDataController = nullptr;

    bool _isEnabled = false;
    std::string _battleId;
    std::vector<TeamBattleStatsData> _teamStats;
    std::vector<ZombieBattleStatsData> _zombieStats;
};

// Logs the start of each stage. Would also log the number of plants used, but OnStageEnded is never raised.
class CombatStatsMonitor final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    void OnStageStarted();
    void OnPlantUsed(int32_t) { ++_plantsUsed; }
    void OnStageEnded();
    void Log(const std::string& line) const;

    CombatGuiModel* _combatModel = nullptr;
    const INamedValueService* _namedValues = nullptr;
    int32_t _plantsUsed = 0;
};

}  // namespace Tallow
