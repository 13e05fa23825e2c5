#include "sim/core/battle/ActionResolutionSystem.h"

#include "sim/core/payloads/ActionResolvers.h"
#include "sim/logging/TallowSimLog.h"
#include "simcore/components/PayloadComponent.proto.h"
#include "simcore/messages/GameInitMessage.proto.h"

namespace TallowSimCoreLib::Systems {

namespace {

// The maximum number of payloads that are resolved in one update. Without this limit, units that react to
// every hit with another hit would go on forever.
constexpr int kMostPayloads = 10000;

void Resolve(GameContext& context, GameEntity& payload) {
    const auto& actions = payload.Get<PayloadComponent>().Actions();
    // An action can destroy the payload.
    for (int i = 0; payload.IsAlive() && i < actions.size(); ++i)
        ActionResolvers::Resolve(context, actions[i], payload);
}

}  // namespace

ActionResolutionSystem::ActionResolutionSystem(GameContext& context, const GameInitMessage& init)
    : SimSystem(context),
      _payloads(context.GetGroup(AllOf<PayloadComponent, DoActionComponent>())),
      _reactiveSystems(SimSystemFactory::CreateReactiveSystems(context, init)) {}

void ActionResolutionSystem::Start(const GameInitMessage& init) {
    for (auto& system : _reactiveSystems)
        system->Start(init);
}

void ActionResolutionSystem::Update() {
    int count = 0;
    do {
        for (GameEntity& payload : _payloads) {
            if (++count <= kMostPayloads) Resolve(context, payload);
            payload.Set<DoActionComponent>(false);
        }
        for (auto& system : _reactiveSystems)
            system->Update();
    } while (!_payloads.IsEmpty());

    if (count > kMostPayloads)
        TallowSimLog::Error(SimLogCategory::GameSystems,
                            "Tick " + std::to_string(context.CurrentTick()) +
                                ": payloads kept making others, " + std::to_string(count - kMostPayloads) +
                                " were dropped",
                            "ActionResolutionSystem");
}

}  // namespace TallowSimCoreLib::Systems
