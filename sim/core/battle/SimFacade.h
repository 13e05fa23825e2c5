/*
 * Declares the implementation of ITallowSimContext, which owns the whole battle: one context, and
 * the state, inputs and tick driver that work on it. Calls that send inputs or run time are
 * wrapped in a Work object, and SendMessage reads the flag it sets to decide whether an input must
 * wait for the next tick.
 */
#pragma once

#include <utility>

#include "sim/core/battle/SimInputs.h"
#include "sim/core/battle/SimState.h"
#include "sim/core/battle/TallowSim.h"
#include "sim/core/battle/TickDriver.h"
#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game {

class SimFacade final : public ITallowSimContext {
  public:
    SimFacade();

    void SendMessage(std::shared_ptr<const google::protobuf::Message> message) override;
    void QueueMessage(std::shared_ptr<const google::protobuf::Message> message, int32_t tick) override;
    void QueueMessages(const InputMessageCollection& log) override;
    void RunUpdate(int64_t deltaTime) override;

    int32_t CurrentTick() const override;
    bool IsActive() const override { return _state.IsActive(); }
    Messaging::IMessageListener& Output() override;
    uint64_t GetStateHash() override;
    SimDiagnostics GetSimDiagnostics() override { return SimDiagnostics::Of(_context); }
    std::vector<const GameEntity*> GetEntities() override;
    std::shared_ptr<const GameInitState> CreateFullSaveState() override;
    std::shared_ptr<const GameInitState> CreateTacoTimeSaveState() override;
    TallowSimErrorCode ValidatePlaceLoadoutUnit(int32_t loadoutIndex, GridCell cell) override;
    TallowSimErrorCode ValidatePlantPlacement(UnitId unitId, GridCell cell) override;
    TallowSimErrorCode ValidateInstantUsePlantPlacement(UnitId unitId, GridCell cell) override;
    Position GetPosition(InstanceId id) const override;

  private:
    // Exists during each call that can raise events. An input that arrives in that time was sent by an event
    // handler.
    class Work {
      public:
        // Both names mean the reference member, not the battle's field, so _isAtWork has to be
        // declared before _wasAtWork: it must be bound when exchange writes through it.
        explicit Work(SimFacade& battle)
            : _isAtWork(battle._isAtWork), _wasAtWork(std::exchange(_isAtWork, true)) {}
        // Restores the earlier value instead of false, because calls can nest: an answer sent by
        // an event handler is carried out inside the outer call, which is still at work
        // afterwards.
        ~Work() { _isAtWork = _wasAtWork; }

      private:
        bool& _isAtWork;
        const bool _wasAtWork;
    };

    bool CanAdvance();
    void RunTick();

    // Mutable because lookups are cached, so even reading can change the context.
    mutable GameContext _context;
    // Keep this order: the state is built on the context, and the inputs on both.
    SimState _state;
    SimInputs _inputs;
    TickDriver _tickDriver;
    bool _isAtWork = false;
};

}  // namespace TallowSimCoreLib::Game
