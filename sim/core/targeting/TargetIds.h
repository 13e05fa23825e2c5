#pragma once

#include <google/protobuf/repeated_field.h>

#include "sim/core/runtime/InstanceId.h"

namespace TallowSimCoreLib::Game {

// Ids of units or cells, as in TargetsComponent. The main target comes first.
using TargetIds = google::protobuf::RepeatedField<int32_t>;

}  // namespace TallowSimCoreLib::Game
