#include "sim/core/battle/SimState.h"

#include <stdexcept>

#include "sim/core/messaging/BattleEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "simcore/messages/GameInitMessage.pb.h"

namespace TallowSimCoreLib::Game {

namespace {

SimSystems StartSystems(GameContext& context, const GameInitMessage& init) {
    SimSystems systems = SimSystemFactory::CreateSystems(context, init);
    for (auto& system : systems)
        system->Start(init);
    return systems;
}

}  // namespace

void SimState::Initialize(std::shared_ptr<const GameInitMessage> init) {
    if (_init != nullptr) throw std::logic_error("This battle has started already");
    // Whatever is wrong with a start state shows in a battle that nobody sees, and this one stays as it is.
    GameContext rehearsal;
    StartSystems(rehearsal, *init);
    _init = std::move(init);

    _context.Output.Dispatch(*_init);
    _context.Output.Dispatch(SimStartedEventArgs{});

    _systems = StartSystems(_context, *_init);
}

void SimState::Update() {
    if (!IsActive()) return;  // the inputs of this tick have ended the battle
    for (auto& system : _systems)
        system->Update();
}

}  // namespace TallowSimCoreLib::Game
