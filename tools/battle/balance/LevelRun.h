#pragma once

#include <memory>

#include "sim/core/battle/InputMessageAggregator.h"
#include "sim/core/messaging/BattleEvents.h"
#include "sim/core/messaging/LoadoutEvents.h"
#include "sim/core/messaging/ResourceEvents.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/database/CombatData.h"
#include "tools/battle/balance/Gardener.h"

namespace Balance {

// Returns the ids of the battles of all tracks: track by track, in the order in which they are played.
std::vector<int32_t> ListLevels(const TallowSimCoreLib::Game::CombatData& data);

// Plays one level without a person: a Gardener chooses the inputs.
class LevelRun final : public TallowSimCoreLib::Messaging::Subscriber {
  public:
    LevelRun(std::shared_ptr<const TallowSimCoreLib::Game::CombatData> data, int32_t battleId, int32_t seed,
             const Player& player);

    bool Step();  // plays one tick; returns false once the level has ended or taken far too long
    void Finish();

    bool IsWon() const { return _isWon; }
    int32_t Points() const;  // 0 for a loss, 50 for a win without a tumbleburr left, 100 with all of them
    int32_t SunsLeft() const { return _suns; }
    int32_t BoostsUsed() const { return _gardener.GiftsUsed(); }
    int32_t TicksSinceLastZombie() const { return _battle->CurrentTick() - _tickOfLastZombie; }
    TallowSimCoreLib::Game::ITallowSimContext& Battle() { return *_battle; }
    const std::shared_ptr<const GameInitMessage>& Start() const { return _start; }
    const InputMessageCollection& Inputs() const { return _recorder.ToMessageCollection(); }

  private:
    void OnWon(const TallowSimCoreLib::Messaging::AllZombiesKilledEventArgs&) { _isWon = true; }
    void OnSpawn(const TallowSimCoreLib::Messaging::UnitSpawnedEventArgs& spawn);
    void OnCharges(const TallowSimCoreLib::Messaging::InstantDefensePlantChargesChangedEventArgs& charges) {
        _tumbleburrs = charges.Value;
    }
    void OnSuns(const TallowSimCoreLib::Messaging::SunValueChangedEventArgs& suns) { _suns = suns.Value; }

    const std::shared_ptr<const GameInitMessage> _start;
    const std::unique_ptr<TallowSimCoreLib::Game::ITallowSimContext> _battle;
    const TallowSimCoreLib::Messaging::InputMessageAggregator _recorder;
    Gardener _gardener;
    bool _isWon = false;
    int32_t _tickOfLastZombie = 0;
    int32_t _suns = 0;
    int32_t _tumbleburrs = 0;
};

}  // namespace Balance
