#include "sim/core/battle/ContextInitializationSystem.h"

#include "sim/core/battle/ActionResolutionSystem.h"
#include "sim/core/payloads/PayloadDestroyer.h"
#include "sim/core/runtime/SimSystemGroup.h"
#include "simcore/messages/GameInitMessage.proto.h"

namespace TallowSimCoreLib::Systems {

// Creates the PromotionSystems, but does not call their Start: the battle has systems of the same classes,
// whose Start does the work for both.
void ContextInitializationSystem::Start(const GameInitMessage& init) {
    auto& systems = context.PromotionSystems.Members;
    systems.push_back(std::make_unique<ActionResolutionSystem>(context, init));
    systems.push_back(std::make_unique<CleanupSystem<DoActionComponent>>(context));
    systems.push_back(std::make_unique<PayloadCleanupSystem>(context));
}

}  // namespace TallowSimCoreLib::Systems
