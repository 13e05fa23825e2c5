#pragma once

#include "client/boot/phases/BootSteps.h"

// The phases of the full boot (`--full`), which also starts accounts, the store, clubs and ads. The steps that
// it shares with the shipped boot are in BootSteps.h.
namespace Tallow::FullBoot {

// The step in FullBootClientPhase.cpp.
BOOT_STEP(ClientSystemsInitialization);

// The steps in FullBootIdentityPhase.cpp, which identify the player and begin the session.
BOOT_STEP(IdentityInitialization);
BOOT_STEP(InitializeAgeCompliance);
BOOT_STEP(AttemptSilentLogin);
BOOT_STEP(IdentityAvailableInitialization);
BOOT_STEP(ConfigInitialization);
BOOT_STEP(BootAssetPreloadInitializer);

// The steps in FullBootPlayerPhase.cpp.
BOOT_STEP(CompletedPlayerPhase);  // runs PlayerInitialization, and mostly steps of the shipped boot
BOOT_STEP(PlayerInitialization);
BOOT_STEP(TelemetryInitialization);
BOOT_STEP(PreMetaInitialization);
BOOT_STEP(MetaInitialization);
BOOT_STEP(UserTagsAvailableInitialization);
BOOT_STEP(PostPlayerDataInitialization);
BOOT_STEP(LastParallelInitialization);

}  // namespace Tallow::FullBoot
