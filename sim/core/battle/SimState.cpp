#include "sim/core/battle/SimState.h"

#include "sim/core/messaging/BattleEvents.h"
#include "simcore/messages/GameInitMessage.pb.h"

namespace TallowSimCoreLib::Game {

void SimState::Initialize(const GameInitMessage& init) {
    _context.Output.Dispatch(init);
    _context.Output.Dispatch(SimStartedEventArgs{});
    _context.Output.Subscribe<&SimState::OnSimEnded>(*this);

    _systems = SimSystemFactory::CreateSystems(_context, init);
    for (auto& system : _systems)
        system->Start(init);
}

void SimState::Update() {
    if (!_isActive) return;  // the inputs of this tick have ended the battle
    for (auto& system : _systems)
        system->Update();
}

void SimState::OnSimEnded(const SimEndedEventArgs&) {
    _isActive = false;
}

}  // namespace TallowSimCoreLib::Game
