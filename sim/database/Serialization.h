#pragma once

#include <google/protobuf/message.h>

#include <string>

namespace TallowSimCoreLib::Game {

// Returns the binary form of the message. It is always the same for the same content, unlike protobuf's own
// output, where the order of maps changes from run to run.
std::string Serialize(const google::protobuf::Message& message);
void Serialize(const google::protobuf::Message& message, std::string& bytes);

}  // namespace TallowSimCoreLib::Game
