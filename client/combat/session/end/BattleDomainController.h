#pragma once

#include <string>

#include "client/combat/definition/EndCombatCause.h"
#include "client/foundation/injection/Object.h"
#include "client/foundation/steps/IInitializable.h"
#include "combat/schemas/shared/GameInitState.proto.h"

namespace Tallow {

class BattleDataController;
class CombatSceneStateContext;
class CombatScoreData;
class CoreSimWrapper;
class IPlayerDataManager;

struct BattleApiData {
    std::string BattleInstanceId;
    const CombatScoreData* ScoreData = nullptr;
};

// Saves the state of a stage when the end of the stage is reported.
class BattlePersister final : public Larkhill::Object {
    INJECTABLE();

  public:
    void PersistGameState(EndCombatCause cause, const CombatSceneStateContext& context,
                          CoreSimWrapper& coreSim);

  private:
    GameInitState CreateGameWonSaveState(const CombatSceneStateContext& context,
                                         CoreSimWrapper& coreSim) const;
    GameInitState CreateGameLostSaveState() const;

    BattleDataController* _battleDataController = nullptr;
    IPlayerDataManager* _playerDataManager = nullptr;
};

// Reports the start and the end of one kind of battle to a server.
class IBattleStrategy {
  public:
    virtual void StartStage(const std::string& battleId, BattleType battleType,
                            Larkhill::Callback<> completed, Larkhill::Callback<> error) = 0;
    virtual void ReportEndOfCombat(EndCombatCause cause, const BattleApiData& data,
                                   Larkhill::Callback<> completed) = 0;
    virtual void StartEndOfCombatFlow(EndCombatCause cause) = 0;
    virtual void TryClaimEndOfBattleRewards(Larkhill::Callback<> callback) = 0;
};

// Passes a battle's start and end to the strategy for its type. Battles of the level track are recorded on
// the device and have no strategy, so for them every call completes at once.
class BattleDomainController final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override { onInitialized(); }

    void SetBattleContext(BattleType battleType, IBattleStrategy* strategy = nullptr);
    BattleType CurrentBattleType() const { return _currentBattleType; }

    void StartStage(const std::string& battleId, Larkhill::Callback<> completed, Larkhill::Callback<> error);
    void StartRealTimeCombat(Larkhill::Callback<> started) { started(); }
    void ReportEndOfCombat(EndCombatCause cause, const BattleApiData& data, Larkhill::Callback<> completed);
    void PersistGameState(EndCombatCause cause, const CombatSceneStateContext& context,
                          CoreSimWrapper& coreSim);
    void StartEndOfCombatFlow(EndCombatCause cause);
    void TryClaimEndOfBattleRewards(Larkhill::Callback<> callback);
    void AbandonBattle(BattleType, const std::string&, Larkhill::Callback<> abandoned) { abandoned(); }

  private:
    BattlePersister* _battlePersister = nullptr;
    BattleType _currentBattleType = BATTLE_TYPE_INVALID;
    IBattleStrategy* _currentBattleContext = nullptr;
};

}  // namespace Tallow
