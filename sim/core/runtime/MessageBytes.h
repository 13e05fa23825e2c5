#pragma once

#include <google/protobuf/message.h>

#include <string>

#include "sim/core/runtime/Namespaces.h"

namespace TallowSimCoreLib::Game {

// The message in protobuf's binary form. Equal messages give equal bytes: SerializeAsString would write the
// entries of a map in another order in every run.
std::string ToBytes(const google::protobuf::Message& message);

}  // namespace TallowSimCoreLib::Game
