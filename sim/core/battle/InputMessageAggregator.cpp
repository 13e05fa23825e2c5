/*
 * Stores each message that the battle's output passes to OnInput as a tick, a type name and a
 * serialized body, and rebuilds a message from such an entry with the prototype from the table of
 * inputs.
 */
#include "sim/core/battle/InputMessageAggregator.h"

#include <stdexcept>

#include "sim/core/battle/InputMessageProcessor.h"
#include "sim/database/Serialization.h"

namespace TallowSimCoreLib::Messaging {

InputMessageAggregator::InputMessageAggregator(ITallowSimContext& battle) : _battle(battle) {
    battle.Output().Subscribe<&InputMessageAggregator::OnInput>(*this);
}

void InputMessageAggregator::OnInput(const google::protobuf::Message& message) {
    InputMessage& entry = *_messages.MutableMessages()->Add();
    entry.SetTick(_battle.CurrentTick());
    entry.SetType(message.GetTypeName());
    entry.SetBody(Serialize(message));
}

std::shared_ptr<google::protobuf::Message> InputMessageAggregator::ConvertToSimMessage(
    const InputMessage& entry) {
    const InputInfo* input = InputMessageProcessor::Find(entry.Type());
    if (input == nullptr) return nullptr;

    // The prototype is the default instance that the whole program shares, so New() makes a
    // separate, empty message to parse the body into.
    std::shared_ptr<google::protobuf::Message> message(input->Prototype->New());
    if (!message->ParseFromString(entry.Body()))
        throw std::runtime_error("The recorded " + entry.Type() + " of tick " + std::to_string(entry.Tick()) +
                                 " is damaged");
    return message;
}

}  // namespace TallowSimCoreLib::Messaging
