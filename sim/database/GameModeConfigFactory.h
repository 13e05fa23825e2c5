#pragma once

#include "combat/schemas/shared/GameModeConfig.proto.h"

namespace TallowSimCoreLib::Game::GameModeConfigFactory {

GameModeConfig CreateDefaultGameModeConfig();
GameModeConfig CreateSandboxGameModeConfig();
GameModeConfig CreateBossGameModeConfig();
GameModeConfig CreateArenaGameModeConfig();

}  // namespace TallowSimCoreLib::Game::GameModeConfigFactory
