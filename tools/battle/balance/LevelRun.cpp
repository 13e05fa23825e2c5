#include "tools/battle/balance/LevelRun.h"

#include <algorithm>

#include "combat/schemas/shared/GameSimDefinition.proto.h"
#include "combat/schemas/shared/Track.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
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

LevelRun::LevelRun(std::shared_ptr<const CombatData> data, int32_t battleId, int32_t seed,
                   const Player& player)
    : _start(CreateStart(std::move(data), battleId, seed, player)),
      _battle(TallowSim::CreateTallowContext()),
      _recorder(*_battle),
      _gardener(*_battle, *_start, player, seed) {
    _battle->Output().Subscribe<&LevelRun::OnWon>(*this);
    _battle->Output().Subscribe<&LevelRun::OnSpawn>(*this);
    _battle->Output().Subscribe<&LevelRun::OnCharges>(*this);
    _battle->Output().Subscribe<&LevelRun::OnSuns>(*this);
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

int32_t LevelRun::Points() const {
    if (!_isWon) return 0;
    const int32_t all = _start->GameState().InstantDefensePlant().CurrentCharges();
    return 50 + 50 * _tumbleburrs / std::max(all, 1);
}

void LevelRun::OnSpawn(const TallowSimCoreLib::Messaging::UnitSpawnedEventArgs& spawn) {
    const auto& units = _start->GameDefinition().Units();
    const auto unit =
        std::ranges::find(units, static_cast<int32_t>(spawn.UnitState.UnitId), &UnitDefinition::Id);
    if (unit != units.end() && unit->UnitProperties().HasZombie()) _tickOfLastZombie = _battle->CurrentTick();
}

}  // namespace Balance
