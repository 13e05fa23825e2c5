#pragma once

#include <cstdint>

namespace Tallow {

// The events of an avatar, for the components that show them or play their sounds. When a unit's state in the
// simulation becomes N, the event is 1000 + N.
enum class PuppetEvent : int32_t {
    PlantFood = -7,
    SpawnMoment,
    SpawnAsPromoted,
    ResetArmor,
    ResetHealth,
    Promoted,
    Die,
    ResetVisuals = 0,
    Custom1,
    Custom2,
    Custom3,
    Custom4,
    Custom5,
    Move,
    Custom6,
    Custom7,
    Custom8,
    Custom9,
    Custom10,
    Custom11,
    Custom12,
    Custom13,
    Custom14,
    Custom15,
    Custom16,
    Custom17,
    Custom18,
    Custom19,
    Custom20,
    CoreSimChangeState0 = 1000,
    CoreSimChangeState1,
    CoreSimChangeState2,
    CoreSimChangeState3,
    CoreSimChangeState4,
    CoreSimChangeState5,
};

constexpr int32_t IdOf(PuppetEvent event) { return static_cast<int32_t>(event); }
constexpr int32_t EventIdOfState(int32_t stateId) { return IdOf(PuppetEvent::CoreSimChangeState0) + stateId; }

enum class DamageTypePreviewMode : int32_t { None, Neutral, Effective, Ineffective };
enum class PuppetSize : int32_t { None, Small, Medium, Large, Boss };
enum class VisualStatusType : int32_t { None, SpeedUp, SpeedDown, DamageResistanceUp, DamageResistanceDown };

}  // namespace Tallow
