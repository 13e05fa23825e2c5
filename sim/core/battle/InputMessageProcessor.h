#pragma once

#include <google/protobuf/message.h>

#include <string_view>

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Messaging {

struct InputInfo {
    const google::protobuf::Message* Prototype;  // from which messages are made
    void (*Handle)(GameContext& context, const google::protobuf::Message& message);  // null: nobody does
};

namespace InputMessageProcessor {

// The input whose message has this name; null if there is none.
const InputInfo* Find(std::string_view messageName);

// Has the input carried out. If it is refused, it raises SimError and changes nothing.
void Process(GameContext& context, const google::protobuf::Message& message);

}  // namespace InputMessageProcessor

}  // namespace TallowSimCoreLib::Messaging
