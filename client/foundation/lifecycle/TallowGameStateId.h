#pragma once

#include "client/foundation/util/EnumNames.h"

namespace Tallow {

// The states of the game as a whole. Never change the names, because content and reports contain them.
enum class TallowGameStateId : int32_t {
    Unknown = 0,
    ClientInitialization = 1,
    GameHub = 3,
    Combat = 4,
    PuppetEditor = 5,
    MenuTownMap = 7,
    MenuTeamManager = 8,
    MenuArena = 11,
    OnboardingCombat = 12,
    MenuStore = 13,
    MenuSocial = 14,
    Identity = 15,
    PlayerInitialization = 16,
    Void = 17,
    MenuEventHub = 19,
    SoftReboot = 20,
    MenuDudiVevedor = 21,
    MenuBossTower = 22,
    LevelSelectHub = 23,
};
ENUM_NAMES(TallowGameStateId, Unknown, ClientInitialization, GameHub, Combat, PuppetEditor, MenuTownMap,
           MenuTeamManager, MenuArena, OnboardingCombat, MenuStore, MenuSocial, Identity,
           PlayerInitialization, Void, MenuEventHub, SoftReboot, MenuDudiVevedor, MenuBossTower,
           LevelSelectHub)

}  // namespace Tallow
