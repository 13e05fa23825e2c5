#include "sim/core/ending/LossAversionActivator.h"

#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/units/UnitSpawner.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "simcore/components/LossAversionComponent.proto.h"
#include "simcore/messages/LossAversionResponseMessage.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

void Activate(GameContext& context) {
    auto* lossAversion = context.FindUnique<LossAversionComponent>();
    if (lossAversion == nullptr || lossAversion->Uses() > 0) return;
    lossAversion->SetUses(lossAversion->Uses() + 1);

    Position position = BoardUtil::GetPosition({BoardUtil::MiddleRowIndex, 0});
    position.X = GlobalGameParameters::LossAversionUnitSpawnPositionX;
    UnitSpawner::SpawnUnit(context,
                           {.Id = context.Parameters.DefaultLossAversionUnitId, .Position = position});
}

}  // namespace

void LossAversionActivator::HandleResponse(GameContext& context,
                                           const LossAversionResponseMessage& response) {
    if (response.Activate()) Activate(context);
    context.SetUniqueMark<WaitingOnInputComponent>(false);
    context.Output.Dispatch(response);
}

}  // namespace TallowSimCoreLib::Game
