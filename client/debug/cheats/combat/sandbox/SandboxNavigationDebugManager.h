#pragma once

#include <map>
#include <optional>

#include "client/combat/definition/StartCombatConfig.h"
#include "client/debug/menu/DebugManager.h"
#include "combat/schemas/shared/BattleGeneration.proto.h"

namespace Tallow {

// Starts a battle without waves. Its settings are chosen in the menu, and last until the next boot.
class SandboxNavigationDebugManager final : public DebugManager {
  public:
    void EnterCombatSandbox();
    void EnterCombatLoadingTest();
    // Starts a sandbox battle for a test harness. The battle is won when all zombies are dead, and lost when
    // a zombie reaches the house, even if the sandbox's switches say otherwise. `seed`, `difficulty` and
    // `zombiePools` have no effect on the battle.
    void EnterCombatSandboxForHat(int32_t stageNumber, const std::string& boardName, uint64_t seed,
                                  int32_t difficulty, int32_t townLevel,
                                  const std::vector<int32_t>& zombiePools,
                                  std::function<void()> onBattleStart);
    void ExitCombatSandboxMode();

    int32_t GetStageIndex() const { return _firstStage ? 0 : 1; }
    void SetStageIndex(int32_t stage) { _firstStage = stage == 0; }
    void SetSaveState(GameInitState state) { _saveState = std::move(state); }
    void ClearSaveState() { _saveState.reset(); }

    // Adds a plant to the sandbox's team. A team has at most six plants, so a seventh plant is ignored.
    void AddPlantToLoadout(int32_t plantId, int32_t plantLevel, int32_t tacobilityLevel,
                           int32_t plantFoodLevel);
    void ClearPlantLoadout() { _plantLoadout.clear(); }
    std::vector<std::string> GetBoardCheatOptions() const;

  private:
    struct SandboxPlantLoadoutItem {
        int32_t PlantId, PlantLevel, PlantFoodLevel, TacobilityLevel;
    };
    using Parameters = std::optional<BattleGenerationParameters>;

    void SetUp() override;
    void RegisterSettings();
    void RegisterUnitOptions();
    void SetBosses(std::string bossName, std::string miniBossName);
    std::string PreviewZombiesLabel() const;

    void EnterCombatSandbox(int32_t stageIndex, int32_t townLevel, const Parameters& parameters,
                            const std::function<void()>& onBattleStart);
    Parameters ChosenParameters() const;
    BoardAssetInfo GetBoardAsset() const;
    void AddPlantLoadout(StartCombatConfig::Builder& builder) const;

    std::optional<GameInitState> _saveState;
    bool _firstStage = true, _useCurrentTeam = false, _enableShovel = true, _enableInstantUsePlant = true,
         _battleGen = false;
    bool _enableWinByBossDeath = false, _enableWinByAllZombiesKilled = false,
         _enableLoseByZombiesReachHouse = false;
    int32_t _townLevel = 1, _shovelPercentSunReturned = 50, _shovelCooldown = 0;  // the cooldown in seconds
    // These three numbers have no effect on the battle, and neither have _battleGen, _bossName and
    // _miniBossName.
    int32_t _bonusSun = 0, _bonusTacos = 1, _instantUsePlantLevel = 1;
    std::string _board = "LawnDemo", _bossName = "None", _miniBossName = "None";
    std::map<int32_t, std::string> _previewZombies;
    std::vector<SandboxPlantLoadoutItem> _plantLoadout;
    std::function<void()> _battleStartCallback;
    Parameters _savedBattleGenParameters;
    std::vector<BoardAssetInfo> _boards;
    std::map<std::string, int32_t> _miniBosses;
};

}  // namespace Tallow
