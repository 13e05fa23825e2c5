#include "sim/database/GameModeConfigFactory.h"

#include <initializer_list>

#include "combat/schemas/shared/ScoringDefinition.proto.h"

namespace TallowSimCoreLib::Game::GameModeConfigFactory {
namespace {

void Enable(GameModeConfig& config, std::initializer_list<ScoreBonusType> bonuses) {
    config.MutableEnabledBonuses()->Add(bonuses.begin(), bonuses.end());
}

}  // namespace

GameModeConfig CreateDefaultGameModeConfig() {
    GameModeConfig config;
    config.SetEnableTappableSun(true);
    config.SetEnableAntiStallingZombie(true);
    return config;
}

GameModeConfig CreateSandboxGameModeConfig() {
    GameModeConfig config;
    config.SetDisableWinByAllZombiesKilled(true);
    config.SetDisableLoseByZombieReachingHouse(true);
    return config;
}

GameModeConfig CreateBossGameModeConfig() {
    GameModeConfig config;
    config.SetDisableWinByAllZombiesKilled(true);
    config.SetEnableWinByBossDeath(true);
    Enable(config,
           {ScoreBonusTypeClose, ScoreBonusTypeHerding, ScoreBonusTypeEndurance, ScoreBonusTypeSymmetry,
            ScoreBonusTypeFirstStrike, ScoreBonusTypePorchSave, ScoreBonusTypeQuickWin,
            ScoreBonusTypeEveryLoadoutUnitUsed, ScoreBonusTypePlantInEveryColumn});
    return config;
}

GameModeConfig CreateArenaGameModeConfig() {
    GameModeConfig config;
    config.SetDisableLoseByZombieReachingHouse(true);
    config.SetEnableAntiStallingZombie(true);
    Enable(config,
           {ScoreBonusTypeClose, ScoreBonusTypeElemental, ScoreBonusTypeHerding, ScoreBonusTypeEndurance,
            ScoreBonusTypeSymmetry, ScoreBonusTypePorchSave, ScoreBonusTypeQuickWin,
            ScoreBonusTypeEveryLoadoutUnitUsed, ScoreBonusTypePlantInEveryColumn, ScoreBonusTypeLaneDefense});
    return config;
}

}  // namespace TallowSimCoreLib::Game::GameModeConfigFactory
