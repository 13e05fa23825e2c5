#include "sim/core/battle/SimState.h"

#include <stdexcept>

#include "sim/core/messaging/BattleEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/saves/StartStateCheck.h"
#include "simcore/messages/GameInitMessage.proto.h"

namespace TallowSimCoreLib::Game {

void SimState::Initialize(std::shared_ptr<const GameInitMessage> init) {
    if (_init != nullptr) throw std::logic_error("This battle has started already");
    StartStateCheck::Check(*init);  // throws if the start is refused; nothing has changed yet
    _init = std::move(init);

    _context.Output.Dispatch(*_init);
    _context.Output.Dispatch(SimStartedEventArgs{});

    SimSystems systems = SimSystemFactory::CreateSystems(_context, *_init);
    for (auto& system : systems)
        system->Start(*_init);
    _systems = std::move(systems);  // set only now, so that no system runs if the start of another one throws
}

void SimState::Update() {
    if (!IsActive()) return;  // the inputs of this tick have ended the battle
    for (auto& system : _systems)
        system->Update();
}

}  // namespace TallowSimCoreLib::Game
