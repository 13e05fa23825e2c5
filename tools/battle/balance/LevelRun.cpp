#include "tools/battle/balance/LevelRun.h"

#include <set>

#include "combat/schemas/shared/Track.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/battlegen/rating/DynamicDifficultyController.h"
#include "sim/battlegen/TrackBattle.h"
#include "sim/core/runtime/TallowSimTime.h"

namespace Balance {

using namespace TallowSimCoreLib::Game;

namespace {

constexpr int32_t kLongestLevel = 10 * 60 * TallowSimTime::TickRateHertz;

std::shared_ptr<const GameInitMessage> CreateStart(std::shared_ptr<const CombatData> data, int32_t battleId,
                                                   int32_t seed, const Player& player) {
    const GroveNova::DynamicDifficulty::DynamicDifficultyController rating(data, player.Ability);
    return GroveNovaBattleGen::CreateTrackBattle(
        data, battleId, {.TargetDifficulty = rating.GetTargetDifficultyForLevel(battleId), .Seed = seed});
}

}  // namespace

std::vector<int32_t> ListLevels(const CombatData& data) {
    std::vector<int32_t> battleIds;
    for (const TrackDefinition& track : data.Database().TrackDatabase().Tracks())
        for (const TrackLevelEntry& level : track.Levels())
            battleIds.push_back(level.BattleId());
    return battleIds;
}

int32_t FindNewPlant(const CombatData& data, int32_t battleId) {
    std::set<int32_t> known;
    for (const int32_t id : ListLevels(data))
        for (const TeamSlotElementaryDefinition& slot : data.Tables().Battles.Get(id).PreselectedTeam())
            if (known.insert(slot.UnitId()).second && id == battleId) return slot.UnitId();
    return 0;
}

LevelRun::LevelRun(std::shared_ptr<const CombatData> data, int32_t battleId, int32_t seed,
                   const Player& player)
    : _start(CreateStart(std::move(data), battleId, seed, player)),
      _battle(TallowSim::CreateTallowContext()),
      _recorder(*_battle),
      _gardener(*_battle, *_start, player, seed) {
    _battle->Output().Subscribe<&LevelRun::OnWon>(*this);
    _battle->SendMessage(_start);
}

bool LevelRun::Step() {
    if (!_battle->IsActive() || _battle->CurrentTick() >= kLongestLevel) return false;
    _gardener.Act();
    _battle->RunUpdate(TallowSimTime::TickIntervalTimeSpan);
    return true;
}

void LevelRun::Finish() {
    while (Step())
        continue;
}

}  // namespace Balance
