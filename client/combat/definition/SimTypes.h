#pragma once

#include "sim/core/geometry/GridCell.h"
#include "sim/core/runtime/InstanceId.h"
#include "sim/core/runtime/Position.h"
#include "sim/core/runtime/UnitId.h"

namespace Tallow {

// The simulation as the client names it: its ids plainly, all else as in Sim::UnitState.
namespace Sim = TallowSimCoreLib;
using Sim::GridCell;
using Sim::InstanceId;
using Sim::UnitId;

}  // namespace Tallow
