#pragma once

#include <memory>

#include "sim/core/battle/InputMessageAggregator.h"
#include "sim/core/messaging/BattleEvents.h"
#include "sim/database/CombatData.h"
#include "tools/battle/balance/Gardener.h"

namespace Balance {

// Returns the ids of the battles of all tracks: track by track, in the order in which they are played.
std::vector<int32_t> ListLevels(const TallowSimCoreLib::Game::CombatData& data);

// Returns the plant in the level's team that no earlier level has, or 0.
int32_t FindNewPlant(const TallowSimCoreLib::Game::CombatData& data, int32_t battleId);

// Plays one level without a person: a Gardener chooses the inputs.
class LevelRun final : public TallowSimCoreLib::Messaging::Subscriber {
  public:
    LevelRun(std::shared_ptr<const TallowSimCoreLib::Game::CombatData> data, int32_t battleId, int32_t seed,
             const Player& player);

    bool Step();  // plays one tick; returns false once the level has ended or taken far too long
    void Finish();

    bool IsWon() const { return _isWon; }
    TallowSimCoreLib::Game::ITallowSimContext& Battle() { return *_battle; }
    const std::shared_ptr<const GameInitMessage>& Start() const { return _start; }
    const InputMessageCollection& Inputs() const { return _recorder.ToMessageCollection(); }

  private:
    void OnWon(const TallowSimCoreLib::Messaging::AllZombiesKilledEventArgs&) { _isWon = true; }

    const std::shared_ptr<const GameInitMessage> _start;
    const std::unique_ptr<TallowSimCoreLib::Game::ITallowSimContext> _battle;
    const TallowSimCoreLib::Messaging::InputMessageAggregator _recorder;
    Gardener _gardener;
    bool _isWon = false;
};

}  // namespace Balance
