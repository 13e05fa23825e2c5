#pragma once

#include <string>

#include "client/foundation/util/EnumNames.h"

namespace Tallow {

// The features that the server can unlock for a player, with the ids that the server uses.
enum class UnlockableFeature : int32_t {
    Invalid = -1,
    Store = 2,
    DailyTasks = 3,
    PlantFood = 4,
    TheaterBoost = 5,
    Events = 6,
    Clubs = 8,
    TacosSupercharge = 9,
    InstantUsePlants = 10,
    Shovel = 11,
    PlantFoodSupercharge = 12,
    PinataInAPinata = 13,
    DailyDealSlot4 = 14,
    DailyDealSlot5 = 15,
    DailyDealSlot6 = 16,
    BreakoutBattles = 17,
    DudiVevedor = 18,
    Brainiacs = 19,
    LoginCalendar = 23,
    TownMap = 999,
};
ENUM_NAMES(UnlockableFeature, Invalid, Store, DailyTasks, PlantFood, TheaterBoost, Events, Clubs,
           TacosSupercharge, InstantUsePlants, Shovel, PlantFoodSupercharge, PinataInAPinata, DailyDealSlot4,
           DailyDealSlot5, DailyDealSlot6, BreakoutBattles, DudiVevedor, Brainiacs, LoginCalendar, TownMap)

enum class FeatureUnlockStatus : int32_t { Unknown, Locked, UnlockedAndEnabled };
ENUM_NAMES(FeatureUnlockStatus, Unknown, Locked, UnlockedAndEnabled)

// The state of a feature. It is available if the server has unlocked it and its switch (throttle) is on.
struct FeatureUnlockInfo {
    UnlockableFeature Type = UnlockableFeature::Invalid;
    bool IsUnlocked = false;
    bool IsEnabled = false;
    int32_t RequiredPlayerLevel = 0;

    bool IsUnlockedAndEnabled() const { return IsUnlocked && IsEnabled; }
    FeatureUnlockStatus Status() const {
        return IsUnlockedAndEnabled() ? FeatureUnlockStatus::UnlockedAndEnabled : FeatureUnlockStatus::Locked;
    }
    std::string FeatureNameLocId() const;
    std::string FeatureDescriptionLocId() const;
    std::string Icon() const;
};

}  // namespace Tallow
