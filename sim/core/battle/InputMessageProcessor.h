#pragma once

#include <google/protobuf/message.h>

#include <string_view>

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Messaging {

struct InputInfo {
    const google::protobuf::Message* Prototype;  // creates new messages of this kind
    // Null if there is no handler.
    void (*Handle)(GameContext& context, const google::protobuf::Message& message);
};

namespace InputMessageProcessor {

// Returns null if there is no input with this message name.
const InputInfo* Find(std::string_view messageName);

// Carries out an input. If the input is refused, raises SimError and changes nothing.
void Process(GameContext& context, const google::protobuf::Message& message);

}  // namespace InputMessageProcessor

}  // namespace TallowSimCoreLib::Messaging
