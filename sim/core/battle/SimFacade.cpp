#include "sim/core/battle/SimFacade.h"

#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/runtime/SimObjects.h"
#include "simcore/components/PositionComponent.pb.h"
#include "simcore/components/PreviousPositionComponent.pb.h"
#include "simcore/messages/GameInitMessage.pb.h"

namespace TallowSimCoreLib::Game {

std::unique_ptr<ITallowSimContext> TallowSim::CreateTallowContext() {
    return std::make_unique<SimFacade>();
}

SimFacade::SimFacade() : _state(_context) {}

void SimFacade::SendMessage(std::shared_ptr<const google::protobuf::Message> message) {
    if (const auto* init = dynamic_cast<const GameInitMessage*>(message.get())) {
        _init = std::move(message);
        _state.Initialize(*init);
    }
}

void SimFacade::QueueMessage(std::shared_ptr<const google::protobuf::Message>, int32_t) {}

void SimFacade::RunUpdate(int64_t deltaTime) {
    if (!_state.IsActive()) return;
    _tickDriver.Advance(
        deltaTime, [this] { return CanAdvance(); }, [this] { RunTick(); });
}

bool SimFacade::CanAdvance() {
    return _state.IsActive() && !_context.HasUnique<WaitingOnInputComponent>();
}

void SimFacade::RunTick() {
    _state.Update();
    _context.ReuseDestroyedEntities();
}

int32_t SimFacade::CurrentTick() const {
    return _context.CurrentTick();
}

Messaging::IMessageListener& SimFacade::Output() {
    return _context.Output;
}

Position SimFacade::GetPosition(InstanceId id) const {
    const GameEntity* entity = _context.SimObjects.FindSimObject(id);
    if (entity == nullptr) return Position::Origin;

    const float passed = _tickDriver.DeltaTimeOverflowPercent();
    return Position::FromComponent(entity->Get<PreviousPositionComponent>()) * (1 - passed) +
           Position::FromComponent(entity->Get<PositionComponent>()) * passed;
}

}  // namespace TallowSimCoreLib::Game
