#pragma once

#include <google/protobuf/message.h>

#include <string>

namespace TallowSimCoreLib::Game {

// The binary form, the same for the same content: left to itself, protobuf writes maps in an order that
// changes from run to run.
std::string Serialize(const google::protobuf::Message& message);
void Serialize(const google::protobuf::Message& message, std::string& bytes);

}  // namespace TallowSimCoreLib::Game
