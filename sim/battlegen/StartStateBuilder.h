#pragma once

#include <map>
#include <optional>
#include <vector>

#include "combat/schemas/shared/GameInitState.proto.h"

class BattleElementaryDefinition;
class CompositeGameplayDatabase;

namespace GroveNovaBattleGen {

// The boosts and the cascade unit that are added to an authored battle when the player starts it as a level
// of the track.
struct TrackBattleExtras {
    std::map<int32_t, int64_t> BoostsOnHand;  // the number of each boost, by unit id
    std::vector<int32_t> PreBattleBoosts;
    std::optional<int32_t> CascadeUnitId;
};

// Fills the state that a battle starts from. Checks nothing, because the simulation refuses a state that it
// can't use.
class StartStateBuilder {
  public:
    static constexpr int32_t DefaultLevel = 1;

    StartStateBuilder(const CompositeGameplayDatabase& database, GameInitState& state)
        : _database(database), _state(state) {}

    // Adds everything that an authored battle defines: its team, boosts, defences, resources, units and
    // board.
    void AddTrackBattle(const BattleElementaryDefinition& battle, const TrackBattleExtras& extras);

    void SetStartingSun(const BattleElementaryDefinition& battle);
    void AddPlantToLoadout(int32_t unitId, int32_t level = DefaultLevel,
                           int32_t plantFoodLevel = DefaultLevel, int32_t tacoLevel = DefaultLevel);
    void AddInstantUsePlant(int32_t unitId, int32_t uses);
    void SetInstantDefensePlant(int32_t unitId, int32_t charges, int32_t level);
    void SetShovel(int32_t sunPercentReturned, int32_t cooldownInMs);
    void SetStartingPlantFood(int32_t uses);
    void AddPreSpawnedUnit(int32_t unitId, int32_t row, int32_t column,
                           std::optional<int32_t> actionDelayMs = {});
    void SetCascadeUnit(int32_t unitId);
    void SetCascadeMeterPointsToFillMultiplier(double multiplier);
    void SetFirstFallingSunDelayOverride(int32_t delayInMs);

  protected:
    const CompositeGameplayDatabase& _database;
    GameInitState& _state;

  private:
    void InitializeBoosts(const BattleElementaryDefinition& battle, const TrackBattleExtras& extras);
    void AddPreSpawnedUnits(const BattleElementaryDefinition& battle, const TrackBattleExtras& extras);
    void SetCascade(const BattleElementaryDefinition& battle, const TrackBattleExtras& extras);
};

}  // namespace GroveNovaBattleGen
