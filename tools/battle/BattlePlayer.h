#pragma once

#include <ostream>

#include "sim/ai/HardCodedAi.h"
#include "sim/core/battle/InputMessageAggregator.h"
#include "sim/core/battle/TallowSim.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/units/UnitDatabase.h"
#include "tools/battle/Options.h"
#include "tools/battle/Scenario.h"

// Plays one scenario and writes what happens, one event a line.
class BattlePlayer final : public TallowSimCoreLib::Messaging::Subscriber {
  public:
    // Throws if the battle can't start with this scenario.
    BattlePlayer(Scenario scenario, const Options& options, std::ostream& out);

    // Plays the battle until it ends, waits for the player, or reaches Options::Until. Returns false if a
    // check finds that saving and loading change the battle, or if the battle was to be saved but never
    // reached Options::SaveTick. The record is written even if the battle throws.
    bool Play();

  private:
    bool PlayTicks();
    void StepAi();
    void WriteRecord() const;
    void OnEvent(const TallowSimCoreLib::Messaging::RaisedEvent& event);
    void Save() const;
    void WriteSummary(int32_t ticks);

    const Scenario _scenario;
    const Options& _options;
    std::ostream& _out;
    const std::unique_ptr<TallowSimCoreLib::Game::ITallowSimContext> _battle;
    const TallowSimCoreLib::Messaging::InputMessageAggregator _recorder;
    TallowSimCoreLib::Game::UnitDatabase _units;
    std::optional<TallowSimAi::HardCodedAi> _ai;
    std::string _outcome = "unfinished";
};
