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

// Keeps all that a battle accepts and reports in one list for each kind, such as UnitDamagedEvents. Whoever
// reads a list of inputs includes the header of their kind. Any list may be emptied.
class BucketedMessageAggregator final : public Subscriber {
  public:
    BucketedMessageAggregator();
    ~BucketedMessageAggregator();

    // Keeps what the lists hold. Whoever calls it twice for one battle gets everything twice.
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
