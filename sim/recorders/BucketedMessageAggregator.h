#pragma once

#include "sim/core/messaging/AbilityEvents.h"
#include "sim/core/messaging/BattleEvents.h"
#include "sim/core/messaging/CombatEvents.h"
#include "sim/core/messaging/LoadoutEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/MovementEvents.h"
#include "sim/core/messaging/ResourceEvents.h"
#include "sim/core/messaging/ScoreEvents.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/messaging/WaveEvents.h"

namespace TallowSimCoreLib::Game {
class ITallowSimContext;
}

namespace TallowSimCoreLib::Messaging {

// Records the inputs that a battle accepts and the events that it sends. There is one list for each kind,
// such as UnitDamagedEvents. To read a list of inputs, include the header of their class. You may clear any
// list.
class BucketedMessageAggregator final : public Subscriber {
  public:
    BucketedMessageAggregator();
    ~BucketedMessageAggregator();

    // Records this battle from now on, and keeps what was recorded before. If you call this twice for the
    // same battle, everything is recorded twice.
    void StartListening(Game::ITallowSimContext& context);

#define INPUT(name, ...) std::vector<std::shared_ptr<const name##Message>> name##Events;
#include "sim/core/messaging/Inputs.inc"
#undef INPUT
#define EVENT(name, ...) std::vector<name##EventArgs> name##Events;
#include "sim/core/messaging/Events.inc"
#undef EVENT

  private:
    void Record(const RaisedEvent& event);
};

}  // namespace TallowSimCoreLib::Messaging
