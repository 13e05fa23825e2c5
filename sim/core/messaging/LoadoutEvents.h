#pragma once

// Events about the player's seed packets with their cooldowns and charges, about instant-use plants, and
// about boosts on the board.

#include <cstdint>

#include "sim/core/messaging/Fraction.h"
#include "sim/core/runtime/InstanceId.h"
#include "sim/core/runtime/Position.h"
#include "sim/core/runtime/UnitId.h"

namespace TallowSimCoreLib::Messaging {

struct LoadoutItemInitializedEventArgs {
    Game::UnitId UnitId;
    int32_t CooldownTicksTotal;
    int32_t CooldownTicksRemaining;

    float CooldownAsPercent() const {
        return CooldownTicksTotal < 1 ? 0 : Fraction(CooldownTicksRemaining, CooldownTicksTotal);
    }
};

struct LoadoutCooldownUpdatedEventArgs {
    int32_t LoadoutIndex;
    int32_t TicksRemaining;
    int32_t TicksTotal;

    float GetCooldownPercent() const { return Fraction(TicksRemaining, TicksTotal); }
};

struct UnitCooldownUpdatedEventArgs {
    Game::UnitId UnitId;
    int32_t TicksRemaining;
    int32_t TicksTotal;

    float GetCooldownPercent() const { return Fraction(TicksRemaining, TicksTotal); }
};

struct InstantUsePlantCooldownUpdatedEventArgs {
    Game::UnitId UnitId;
    int32_t TicksRemaining;
    int32_t TicksTotal;

    float GetCooldownPercent() const { return Fraction(TicksRemaining, TicksTotal); }
};

struct InstantUsePlantChargesChangedEventArgs {
    int32_t UnitId;
    int32_t Value;
    int32_t Delta;
};

struct InstantDefensePlantChargesChangedEventArgs {
    int32_t UnitId;
    int32_t Value;
    int32_t Delta;
};

struct UnitSuperchargeUpdatedEventArgs {
    Game::UnitId UnitId;
    bool IsSuperchargeActive;
};

struct UnitTacoChargeUpdatedEventArgs {
    Game::UnitId UnitId;
    bool IsActive;
};

// Raised after a chance of a first strike was rolled for a seed packet (see PacketStrikes.h). The packet gets
// the strike if Roll is not higher than RollTarget. Both values are in thousandths of a percent.
struct FirstStrikeRolledEventArgs {
    Game::UnitId UnitId;
    int32_t Roll;
    int32_t RollTarget;
};

struct TacoStrikeRolledEventArgs {
    Game::UnitId UnitId;
    int32_t Roll;
    int32_t RollTarget;
};

struct OnBoardPlantFoodBoostSpawnedEventArgs {
    Game::InstanceId InstanceId;
    Game::Position Position;
};

struct OnBoardInstantUsePlantBoostSpawnedEventArgs {
    Game::InstanceId InstanceId;
    int32_t UnitId;
    Game::Position Position;
};

struct OnBoardBoostExpiryWarnedEventArgs {
    Game::InstanceId InstanceId;
};

}  // namespace TallowSimCoreLib::Messaging
