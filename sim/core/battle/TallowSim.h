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

// A battle as everybody outside the simulation sees it, and the only way in. All of it runs on the caller's
// thread; events are raised within the call that causes them.
class ITallowSimContext {
  public:
    virtual ~ITallowSimContext() = default;

    // Inputs are taken at once, or when the given tick begins. What a handler of an event sends waits for the
    // next tick, but for the answer to a point of loss. A refused input raises SimError and changes nothing.
    // The first is the GameInitMessage that starts the battle; its data is pointed to as long as this object
    // lives. A start that StartStateCheck refuses throws and changes nothing either.
    virtual void SendMessage(std::shared_ptr<const google::protobuf::Message> message) = 0;
    virtual void QueueMessage(std::shared_ptr<const google::protobuf::Message> message, int32_t tick) = 0;

    // Plays a recorded battle (InputMessageAggregator), its start included.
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
    virtual bool IsActive() const = 0;  // until the battle has ended
    virtual Messaging::IMessageListener& Output() = 0;

    // Of everything that the battle goes on from: equal battles have equal hashes, on every machine.
    virtual uint64_t GetStateHash() = 0;
    virtual SimDiagnostics GetSimDiagnostics() = 0;

    // All that the battle is made of, in the order of its creation: for tools that look inside.
    virtual std::vector<const GameEntity*> GetEntities() = 0;

    // The battle as a start state: to go on from where it is, or what the next stage begins with.
    virtual std::shared_ptr<const GameInitState> CreateFullSaveState() = 0;
    virtual std::shared_ptr<const GameInitState> CreateTacoTimeSaveState() = 0;

    // Whether the player may plant there now: None, or why not. Cells that an instant-use plant comes to may
    // be occupied.
    virtual TallowSimErrorCode ValidatePlaceLoadoutUnit(int32_t loadoutIndex, GridCell cell) = 0;
    virtual TallowSimErrorCode ValidatePlantPlacement(UnitId unitId, GridCell cell) = 0;
    virtual TallowSimErrorCode ValidateInstantUsePlantPlacement(UnitId unitId, GridCell cell) = 0;

    // Where to draw an object now, between its last two ticks; the origin for one that is unknown or has no
    // place, like sun.
    virtual Position GetPosition(InstanceId id) const = 0;
};

namespace TallowSim {
std::unique_ptr<ITallowSimContext> CreateTallowContext();
}

}  // namespace TallowSimCoreLib::Game
