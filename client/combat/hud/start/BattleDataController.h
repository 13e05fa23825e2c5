#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "client/combat/definition/EndCombatConfig.h"
#include "client/foundation/events/Event.h"
#include "client/foundation/steps/IInitializable.h"
#include "client/meta/economy/resources/RewardEnumMappers.h"

class GameInitState;

namespace Tallow {

class IPlayerDataManager;
struct StartCombatConfig;

// Knows the active battle: the current one, or the last one if none is running. Saves the state of each
// battle on the device.
class BattleDataManager final : public Larkhill::Object {
    INJECTABLE();

  public:
    Larkhill::Event<> OnActiveBattleSet;  // raised by SetActiveBattle, and also by SaveBattleState

    const std::shared_ptr<StartCombatConfig>& ActiveConfig() const { return _activeConfig; }
    void SetActiveBattle(std::shared_ptr<StartCombatConfig> config);

    void SaveBattleState(const GameInitState& state);                        // saves a copy
    const GameInitState* GetBattleState(const std::string& battleId) const;  // null if none is saved
    std::vector<const GameInitState*> GetSavedBattleStates() const;
    int32_t GetCurrentStageIndex() const;  // returns the stage of the active battle's saved state
    void ClearBattleState(const std::string& battleId);
    void ClearBattleStates(const std::vector<std::string>& battleIds);
    void ClearAllSavedBattlesCheat();

  private:
    IPlayerDataManager* _playerDataManager = nullptr;
    std::shared_ptr<StartCombatConfig> _activeConfig;
};

// Tells the rest of the client about the active battle, and how the last one ended.
class BattleDataController final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    Larkhill::Event<> OnBattleModeSet;
    // Describes the end of the last battle. Nullopt until a battle has ended.
    std::optional<Tallow::EndCombatConfig> EndCombatConfig;

    void Initialize(Larkhill::Callback<> onInitialized) override;

    const std::shared_ptr<StartCombatConfig>& ActiveConfig() const { return _manager->ActiveConfig(); }
    int32_t GetCurrentStageIndex() const { return _manager->GetCurrentStageIndex(); }
    bool HasNextStage() const { return GetCurrentStageIndex() < 1; }
    void SaveBattleState(const GameInitState& state) { _manager->SaveBattleState(state); }
    const GameInitState* GetBattleState(const std::string& id) const { return _manager->GetBattleState(id); }
    const GameInitState* GetBattleStateOrFallbackToActive(const std::string& battleId) const;
    void ClearCurrentBattleState();
    // Counts one more attempt at the saved stage. Does nothing for a sandbox.
    void SaveGameStateWithAttemptsMadeForPve();
    RewardEnumMappers::RewardCauseType GetCurrentRewardCauseType() const {
        return RewardEnumMappers::RewardCauseType::EndOfBattleSkirmish;
    }

  private:
    void OnActiveBattleSet() { OnBattleModeSet(); }

    BattleDataManager* _manager = nullptr;
};

}  // namespace Tallow
