#include "tools/battle/BattlePlayer.h"

#include <algorithm>
#include <fstream>
#include <stdexcept>

#include "combat/schemas/shared/GameInitState.proto.h"
#include "combat/schemas/shared/GameSimDefinition.proto.h"
#include "sim/core/runtime/TallowSimTime.h"
#include "sim/database/Serialization.h"
#include "tools/battle/SaveCheck.h"

namespace Events = TallowSimCoreLib::Messaging::Events;
namespace TallowSim = TallowSimCoreLib::Game::TallowSim;
namespace TallowSimTime = TallowSimCoreLib::Game::TallowSimTime;
using TallowSimCoreLib::RaisedEvent;
using TallowSimCoreLib::Serialize;

namespace {

struct Ending {
    std::string_view Event, Outcome;
};
constexpr Ending kEndings[] = {
    {"AllZombiesKilled", "won"}, {"BossKilled", "won"}, {"CheatWon", "won"},
    {"GoalReached", "lost"},     {"CheatLost", "lost"},
};

void WriteFile(const std::filesystem::path& file, const std::string& content) {
    if (!(std::ofstream(file, std::ios::binary) << content << std::flush))
        throw std::runtime_error(file.string() + " can't be written");
}

// Returns the event's text. For an input, adds its name, which the text lacks. For GameInit, returns only the
// name, because the text would fill the screen.
std::string Describe(const RaisedEvent& event) {
    if (event.Info.Name == "GameInit") return "GameInit";
    const bool isInput = event.Info.Number <= Events::InputCount;
    return (isInput ? std::string(event.Info.Name) + ' ' : "") + event.ToString();
}

}  // namespace

BattlePlayer::BattlePlayer(Scenario scenario, const Options& options, std::ostream& out)
    : _scenario(std::move(scenario)),
      _options(options),
      _out(out),
      _battle(TallowSim::CreateTallowContext()),
      _recorder(*_battle) {
    _battle->Output().Subscribe<&BattlePlayer::OnEvent>(*this);
    if (options.HasAi) {
        _units.SetDefinitions(_scenario.Init->GameDefinition().Units());
        _ai.emplace(*_battle, _scenario.Init->GameState(), _units);
    }
    _battle->SendMessage(_scenario.Init);
    _battle->QueueMessages(_scenario.Inputs);
}

bool BattlePlayer::Play() {
    const int32_t start = _battle->CurrentTick();
    bool isFine = false;
    try {
        isFine = PlayTicks();
    } catch (...) {
        WriteRecord();
        throw;
    }
    WriteRecord();
    WriteSummary(_battle->CurrentTick() - start);
    return isFine;
}

void BattlePlayer::WriteRecord() const {
    if (!_options.Record.empty()) WriteFile(_options.Record, Serialize(_recorder.ToMessageCollection()));
}

bool BattlePlayer::PlayTicks() {
    bool isFine = true, isSaved = _options.Save.empty();
    for (int32_t tick = _battle->CurrentTick();; tick = _battle->CurrentTick()) {
        if (tick == _options.SaveTick && !isSaved) {
            Save();
            isSaved = true;
        }
        if (_options.IsChecked) {
            const std::string difference = FindDifferenceAfterSaving(*_battle, _scenario.Init);
            if (!difference.empty()) {
                _out << tick << " Saved and loaded: " << difference << '\n';
                isFine = false;
                break;
            }
        }
        if (!_battle->IsActive() || tick >= _options.Until) break;
        StepAi();
        _battle->RunUpdate(TallowSimTime::TickIntervalTimeSpan);
        if (_battle->IsActive() && _battle->CurrentTick() == tick) {
            _outcome = "waits for the player";
            break;
        }
    }
    if (!isSaved) _out << "There was no tick " << _options.SaveTick << " to save\n";
    return isFine && isSaved;
}

// The AI acts only between two ticks, because a replay can send the AI's inputs only then. So its answer to
// the offer of a rescue waits until the tick is over. In the game, the AI answers during the tick.
void BattlePlayer::StepAi() {
    if (_ai && (_battle->CurrentTick() % 10 == 0 || _ai->Tracker().PointOfLossResponseNeeded)) _ai->Update();
}

void BattlePlayer::OnEvent(const RaisedEvent& event) {
    if (!_options.IsQuiet) _out << _battle->CurrentTick() << ' ' << Describe(event) << '\n';
    if (!_battle->IsActive()) return;  // only the first ending counts
    const auto* ending = std::ranges::find(kEndings, event.Info.Name, &Ending::Event);
    if (ending != std::end(kEndings)) _outcome = ending->Outcome;
}

void BattlePlayer::Save() const {
    Scenario rest{.Init = ContinueFrom(_scenario.Init, *_battle->CreateFullSaveState()), .Inputs = {}};
    for (const InputMessage& input : _scenario.Inputs.Messages())
        if (input.Tick() >= _options.SaveTick) *rest.Inputs.MutableMessages()->Add() = input;
    WriteFile(_options.Save, ToJson(rest));
}

void BattlePlayer::WriteSummary(int32_t ticks) {
    _out << _outcome << ", " << ticks << " ticks, "
         << _battle->CreateFullSaveState()->SimState().RngCallCount() << " random numbers, hash "
         << _battle->GetStateHash() << '\n';
}
