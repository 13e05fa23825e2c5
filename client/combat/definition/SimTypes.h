#pragma once

#include "sim/core/geometry/GridCell.h"
#include "sim/core/runtime/InstanceId.h"
#include "sim/core/runtime/Position.h"
#include "sim/core/runtime/UnitId.h"

namespace Tallow {

// The client usually writes `Sim::` before the simulation's types, as in Sim::Position. The three types
// below need no prefix.
namespace Sim = TallowSimCoreLib;
using Sim::GridCell;
using Sim::InstanceId;
using Sim::UnitId;

}  // namespace Tallow
