#pragma once

#include <google/protobuf/message.h>

#include <memory>

#include "combat/schemas/shared/InputMessage.proto.h"
#include "sim/core/battle/TallowSim.h"
#include "sim/core/messaging/MessagingSystem.h"

namespace TallowSimCoreLib::Messaging {

// Records the inputs that a battle accepts. If you create it before the battle starts, its record can replay
// the whole battle (see ITallowSimContext::QueueMessages).
class InputMessageAggregator final : public Subscriber {
  public:
    explicit InputMessageAggregator(ITallowSimContext& battle);

    const InputMessageCollection& ToMessageCollection() const { return _messages; }

    // Returns the input that the entry holds. Returns null if the type of the entry is unknown. Throws if the
    // entry is damaged.
    static std::shared_ptr<google::protobuf::Message> ConvertToSimMessage(const InputMessage& entry);

  private:
    void OnInput(const google::protobuf::Message& message);

    ITallowSimContext& _battle;
    InputMessageCollection _messages;
};

}  // namespace TallowSimCoreLib::Messaging
