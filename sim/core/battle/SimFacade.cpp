/*
 * Runs a battle behind the ITallowSimContext interface. Inputs go to SimInputs, elapsed time goes
 * to the tick driver, and the driver calls back into CanAdvance and RunTick. Saves, hashes and
 * placement checks are passed on to other classes with the shared context. While a call that can
 * raise events is at work, most inputs sent from event handlers are put off, so that they don't
 * change the battle in the middle of a step.
 */
#include "sim/core/battle/SimFacade.h"

#include "sim/core/loadout/SpawnPlantValidator.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/runtime/Position.h"
#include "sim/core/runtime/SimObjects.h"
#include "sim/core/saves/SaveStateFactory.h"
#include "sim/core/saves/StateHash.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/PreviousPositionComponent.proto.h"
#include "simcore/messages/GameInitMessage.proto.h"
#include "simcore/messages/LossAversionResponseMessage.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

// True for the two inputs that are carried out at once even if an event handler sends them. All others wait
// for the next tick. The answer to the offer of a rescue can't wait, because the next tick begins only after
// this answer. A second start can't wait, because it must throw in the call that sends it.
bool IsTakenAtOnce(const google::protobuf::Message& message) {
    return message.GetDescriptor() == LossAversionResponseMessage::descriptor() ||
           message.GetDescriptor() == GameInitMessage::descriptor();
}

}  // namespace

std::unique_ptr<ITallowSimContext> TallowSim::CreateTallowContext() { return std::make_unique<SimFacade>(); }

SimFacade::SimFacade() : _state(_context), _inputs(_context, _state) {}

void SimFacade::SendMessage(std::shared_ptr<const google::protobuf::Message> message) {
    // Work is created only after this test; otherwise each input would look as if an event handler
    // had sent it.
    if (_isAtWork && !IsTakenAtOnce(*message)) return _inputs.SendMessageInNextTick(std::move(message));
    const Work work(*this);
    _inputs.SendMessage(std::move(message));
}

void SimFacade::QueueMessage(std::shared_ptr<const google::protobuf::Message> message, int32_t tick) {
    _inputs.QueueMessage(std::move(message), tick);
}

void SimFacade::QueueMessages(const InputMessageCollection& log) { _inputs.QueueMessages(log); }

void SimFacade::RunUpdate(int64_t deltaTime) {
    if (!_state.IsActive()) return;
    const Work work(*this);
    _tickDriver.Advance(deltaTime, [this] { return CanAdvance(); }, [this] { RunTick(); });
}

// Queued inputs come first, because one of them may answer the rescue offer and remove the mark
// that is tested next. In a replay the battle would otherwise wait forever for an answer that is
// already in its queue.
bool SimFacade::CanAdvance() {
    _inputs.ProcessMessagesUntilAnswered();
    return _state.IsActive() && !_context.HasUnique<WaitingOnInputComponent>();
}

// Inputs take effect before the systems run, so the systems see them in the same tick. Destroyed
// entities are released for reuse only after both steps.
void SimFacade::RunTick() {
    _inputs.ProcessMessages();
    _state.Update();
    _context.ReuseDestroyedEntities();
}

int32_t SimFacade::CurrentTick() const { return _context.CurrentTick(); }

Messaging::IMessageListener& SimFacade::Output() { return _context.Output; }

uint64_t SimFacade::GetStateHash() { return HashState(_context); }

std::vector<const GameEntity*> SimFacade::GetEntities() {
    const auto entities = _context.GetEntities();
    return {entities.begin(), entities.end()};
}

std::shared_ptr<const GameInitState> SimFacade::CreateFullSaveState() {
    return SaveStateFactory::CreateFullSaveState(_context);
}

std::shared_ptr<const GameInitState> SimFacade::CreateTacoTimeSaveState() {
    return SaveStateFactory::CreateTacoTimeSaveState(_context);
}

TallowSimErrorCode SimFacade::ValidatePlaceLoadoutUnit(int32_t loadoutIndex, GridCell cell) {
    return SpawnPlantValidator::GetErrorCodeForLoadoutIndex(_context, cell, loadoutIndex);
}
TallowSimErrorCode SimFacade::ValidatePlantPlacement(UnitId unitId, GridCell cell) {
    return SpawnPlantValidator::GetErrorCodeForUnitId(_context, cell, unitId);
}
TallowSimErrorCode SimFacade::ValidateInstantUsePlantPlacement(UnitId unitId, GridCell cell) {
    return SpawnInstantUsePlantValidator::GetErrorCode(_context, cell, unitId);
}

// An unknown id and an entity without a position both yield Origin, so the result alone doesn't
// tell whether the unit exists.
Position SimFacade::GetPosition(InstanceId id) const {
    const GameEntity* entity = _context.SimObjects.FindSimObject(id);
    if (entity == nullptr || !entity->Has<PositionComponent>()) return Position::Origin;
    if (!entity->Has<PreviousPositionComponent>())
        return Position::FromComponent(entity->Get<PositionComponent>());

    // Used as a fraction, not as a percentage. With 0.25, a unit that moved from x = 100 to x =
    // 104 is reported at 100 * 0.75 + 104 * 0.25 = 101.
    const float passed = _tickDriver.DeltaTimeOverflowPercent();
    return Position::FromComponent(entity->Get<PreviousPositionComponent>()) * (1 - passed) +
           Position::FromComponent(entity->Get<PositionComponent>()) * passed;
}

}  // namespace TallowSimCoreLib::Game
