#pragma once

#include "sim/core/messaging/MessagingSystem.h"

namespace TallowSimCoreLib::Game {
class ITallowSimContext;
}

namespace TallowSimCoreLib::Messaging {

// An input or an event that was recorded, with a copy of its argument.
struct RecordedMessage {
    const EventInfo* Info;
    std::shared_ptr<const void> Argument;

    std::string ToString() const { return Info->TextOf(Argument.get()); }

    template <class EventArgs>
    const EventArgs* As() const {  // null if the message is of another kind
        if (Info->Number != Events::IndexOf<EventArgs> + 1) return nullptr;
        if constexpr (Events::IndexOf<EventArgs> < Events::InputCount)
            return static_cast<const EventArgs*>(
                static_cast<const google::protobuf::Message*>(Argument.get()));
        else
            return static_cast<const EventArgs*>(Argument.get());
    }
};

// Records the inputs that a battle accepts and the events that it sends, all in one list and in their order.
// The list has no limit.
class MessageAggregator final : public Subscriber {
  public:
    // Clears the list and subscribes to the battle. Call this only once for each battle, or else everything
    // is recorded twice.
    void StartListening(Game::ITallowSimContext& context);
    const std::vector<RecordedMessage>& AllMessages() const { return _allMessages; }

  private:
    void Record(const RaisedEvent& event);

    std::vector<RecordedMessage> _allMessages;
};

}  // namespace TallowSimCoreLib::Messaging
