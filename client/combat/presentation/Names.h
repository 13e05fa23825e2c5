#pragma once

#include "client/combat/definition/SimTypes.h"
#include "engine/core/Ref.h"
#include "engine/math/Color.h"
#include "engine/math/Vector3.h"
#include "sim/core/values/DamageTypeMatchup.h"
#include "sim/core/values/StatValue.h"

class UnitDefinition;

namespace Engine {
class SceneObject;
template <class T>
class FieldList;
}  // namespace Engine

namespace TallowSimCoreLib::Game {
struct UnitState;
}

// Short names for the types of the engine and the simulation that the presentation uses most.
namespace Tallow {

using Engine::Ref;
using Engine::SceneObject;
using Engine::Vector3;
using Sim::DamageTypeMatchup;
using Sim::StatValue;
using Sim::UnitState;

}  // namespace Tallow
