#pragma once

#include <google/protobuf/message.h>

#include <string_view>

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Messaging {

struct InputInfo {
    const google::protobuf::Message* Prototype;  // creates new messages of this kind
    // Carries out the input. Null if the input is ignored.
    void (*Handle)(GameContext& context, const google::protobuf::Message& message);
};

namespace InputMessageProcessor {

// Returns the input with this message name, or null if there is no such input.
const InputInfo* Find(std::string_view messageName);

// Carries out an input. If the input is refused, raises SimError and changes nothing.
void Process(GameContext& context, const google::protobuf::Message& message);

}  // namespace InputMessageProcessor

}  // namespace TallowSimCoreLib::Messaging
