#pragma once

#include <google/protobuf/message.h>

#include <cstdint>
#include <memory>
#include <vector>

#include "sim/core/battle/SimDiagnostics.h"
#include "sim/core/geometry/GridCell.h"
#include "sim/core/messaging/TallowSimErrorCode.h"
#include "sim/core/runtime/InstanceId.h"
#include "sim/core/runtime/Position.h"
#include "sim/core/runtime/UnitId.h"

class GameInitState;
class InputMessageCollection;

namespace TallowSimCoreLib::Messaging {
class IMessageListener;
}

namespace TallowSimCoreLib::Game {

class GameEntity;

// The interface of a battle. All code outside the simulation uses a battle through this interface. Everything
// runs on the caller's thread, and events are raised during the call that causes them.
class ITallowSimContext {
  public:
    virtual ~ITallowSimContext() = default;

    // SendMessage carries out an input at once, and QueueMessage when the given tick begins. An input that an
    // event handler sends waits for the next tick. LossAversionResponseMessage does not wait, because the
    // next tick begins only after this answer. A refused input raises SimError and changes nothing.
    //
    // The first input must be the GameInitMessage that starts the battle. Never change it afterwards, because
    // this object keeps using its data. If StartStateCheck refuses the start, SendMessage throws and changes
    // nothing.
    virtual void SendMessage(std::shared_ptr<const google::protobuf::Message> message) = 0;
    virtual void QueueMessage(std::shared_ptr<const google::protobuf::Message> message, int32_t tick) = 0;

    // Queues the inputs of a recorded battle (see InputMessageAggregator), including its start.
    virtual void QueueMessages(const InputMessageCollection& log) = 0;

    template <class Input>
    void Send(Input input) {
        SendMessage(std::make_shared<Input>(std::move(input)));
    }
    template <class Input>
    void Queue(Input input, int32_t tick) {
        QueueMessage(std::make_shared<Input>(std::move(input)), tick);
    }

    // Runs the ticks that fit into the elapsed time (in units of 100 ns) and keeps the rest for the next
    // call.
    virtual void RunUpdate(int64_t deltaTime) = 0;

    virtual int32_t CurrentTick() const = 0;
    virtual bool IsActive() const = 0;  // true until the battle has ended
    virtual Messaging::IMessageListener& Output() = 0;

    // Returns a hash of the random generator and of all entities with their components. Equal battles have
    // equal hashes, on every machine.
    virtual uint64_t GetStateHash() = 0;
    virtual SimDiagnostics GetSimDiagnostics() = 0;

    // Returns all entities of the battle, in the order of their creation. For tools that inspect a battle.
    virtual std::vector<const GameEntity*> GetEntities() = 0;

    // These functions save the battle as a start state: CreateFullSaveState to continue the battle where it
    // is now, CreateTacoTimeSaveState to begin the next stage.
    virtual std::shared_ptr<const GameInitState> CreateFullSaveState() = 0;
    virtual std::shared_ptr<const GameInitState> CreateTacoTimeSaveState() = 0;

    // These functions return None if the player may plant on the cell now, otherwise the reason why not. An
    // instant-use plant may also be planted on an occupied cell. Its number of uses is not checked.
    virtual TallowSimErrorCode ValidatePlaceLoadoutUnit(int32_t loadoutIndex, GridCell cell) = 0;
    virtual TallowSimErrorCode ValidatePlantPlacement(UnitId unitId, GridCell cell) = 0;
    virtual TallowSimErrorCode ValidateInstantUsePlantPlacement(UnitId unitId, GridCell cell) = 0;

    // Returns where to draw an object now, which is usually between its positions in the last two ticks.
    // Returns the origin if there is no such object, or if it has no position (suns have none).
    virtual Position GetPosition(InstanceId id) const = 0;
};

namespace TallowSim {
std::unique_ptr<ITallowSimContext> CreateTallowContext();
}

}  // namespace TallowSimCoreLib::Game
