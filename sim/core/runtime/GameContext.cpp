/*
 * Creates the stateful services of a battle, binds the context's public references to them, and
 * reads the ticks from the unique TickComponent.
 */
#include "sim/core/runtime/GameContext.h"

#include "sim/core/messaging/BattleEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/runtime/MtRandom.h"
#include "sim/core/runtime/SimObjects.h"
#include "simcore/components/TickComponent.pb.h"

namespace TallowSimCoreLib::Game {

struct GameContext::Services {
    // Runs while the context is still being constructed: its entity part is ready, but its service
    // references are not bound yet.
    explicit Services(GameContext& context) : SimObjects(context) {}

    Messaging::MessagingSystem Output;
    MtRandom Rng;
    Game::SimObjects SimObjects;
};

GameContext::GameContext()
    : _services(std::make_unique<Services>(*this)),
      Output(_services->Output),
      Rng(_services->Rng),
      SimObjects(_services->SimObjects) {}

// Defined here because unique_ptr needs the complete Services type to delete it.
GameContext::~GameContext() = default;

int32_t GameContext::CurrentTick() {
    const TickComponent* tick = FindUnique<TickComponent>();
    return tick != nullptr ? tick->CurrentTick() : 0;
}

int32_t GameContext::TotalRunningTicks() {
    const TickComponent* tick = FindUnique<TickComponent>();
    return tick != nullptr ? tick->TotalRunningTicks() : 0;
}

void GameContext::SendErrorMessage(TallowSimErrorCode errorCode) {
    Output.Dispatch(SimErrorEventArgs{errorCode});
}

}  // namespace TallowSimCoreLib::Game
