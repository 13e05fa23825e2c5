#pragma once

#include <google/protobuf/repeated_field.h>

#include "sim/core/runtime/InstanceId.h"

namespace TallowSimCoreLib::Game {

// As TargetsComponent has them: of units or cells, the main target first.
using TargetIds = google::protobuf::RepeatedField<int32_t>;

}  // namespace TallowSimCoreLib::Game
