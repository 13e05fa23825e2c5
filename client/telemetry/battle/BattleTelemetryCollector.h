#pragma once

#include <memory>

#include "client/foundation/containers/LinkedHashMap.h"
#include "client/foundation/events/Event.h"
#include "client/foundation/steps/IInitializable.h"

namespace grovenova {
class BattleSummary;
}
namespace GroveNova::DynamicDifficulty {
struct AbilityRatingUpdateSummary;
}
namespace Tallow {
class BattleDataManager;
class BattleDefinitionProvider;
class CombatGuiModel;
class DynamicDifficultyController;
class GameDataModelProvider;
class GameSimulationSummary;
class IIdentityProvider;
class IPlayerInventoryDataManager;
class IPlayerLivesDataManager;
class PostCombatRewardFlowController;
struct AfterBattleEndedEventArgs;
struct BoostPurchaseEvent;
struct RealTimeCombatStartedEventArgs;
}  // namespace Tallow

namespace GroveNova::Telemetry {

using RatingUpdate = DynamicDifficulty::AbilityRatingUpdateSummary;

// Gathers the summary of each battle: the player's progress at its start, what happened, and how it ended.
class BattleTelemetryCollector final : public Larkhill::Object, public Tallow::IInitializable {
    INJECTABLE();

  public:
    BattleTelemetryCollector();
    ~BattleTelemetryCollector() override;

    Larkhill::Event<const grovenova::BattleSummary&, const RatingUpdate&> OnBattleSummaryReady;
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    void OnBoostPurchased(const Tallow::BoostPurchaseEvent& purchase);
    void OnBattleStarted(const Tallow::RealTimeCombatStartedEventArgs& start);
    void OnAfterBattleEnded(const Tallow::AfterBattleEndedEventArgs& end);
    void CaptureStartState(const Tallow::RealTimeCombatStartedEventArgs& start);
    void CaptureMetaData();
    void CaptureBattleSimulationSummary();
    void CaptureEndState();
    bool IsWin() const;

    Tallow::IPlayerInventoryDataManager* _inventory = nullptr;
    const Tallow::IPlayerLivesDataManager* _lives = nullptr;
    const Tallow::DynamicDifficultyController* _rating = nullptr;
    const Tallow::PostCombatRewardFlowController* _rewards = nullptr;
    const Tallow::BattleDataManager* _battleData = nullptr;
    const Tallow::BattleDefinitionProvider* _battles = nullptr;
    Tallow::CombatGuiModel* _combatModel = nullptr;
    const Tallow::GameSimulationSummary* _simulation = nullptr;
    const Tallow::IIdentityProvider* _identity = nullptr;
    const Tallow::GameDataModelProvider* _gameData = nullptr;
    std::unique_ptr<grovenova::BattleSummary> _battleSummary;  // null until the first battle
    // Maps a boost's id to the number that the player has bought since a battle last began or ended.
    Larkhill::LinkedHashMap<int32_t, int64_t> _boostPurchases;
};

}  // namespace GroveNova::Telemetry
