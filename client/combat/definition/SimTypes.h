#pragma once

#include "sim/core/geometry/GridCell.h"
#include "sim/core/runtime/InstanceId.h"
#include "sim/core/runtime/Position.h"
#include "sim/core/runtime/UnitId.h"

namespace Tallow {

// The client writes the simulation's ids without a prefix, and all its other names with one, as in
// Sim::UnitState.
namespace Sim = TallowSimCoreLib;
using Sim::GridCell;
using Sim::InstanceId;
using Sim::UnitId;

}  // namespace Tallow
