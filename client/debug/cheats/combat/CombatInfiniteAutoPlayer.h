#pragma once

#include <cstdint>
#include <optional>
#include <set>
#include <vector>

class UnitDefinition;

namespace Tallow {

class CombatRuntimeContext;
class CombatSceneState;

// Keeps the board full of random plants and zombies, for measurements. It plays no strategy.
class CombatInfiniteAutoPlayer {
  public:
    static constexpr int32_t DefaultMaxPlants = 45, DefaultMaxZombies = 50;

    struct Side {
        bool (*CanUse)(const UnitDefinition&);
        int32_t Max;
        std::set<int32_t> Overrides = {};  // if not empty, only these units are used, whatever CanUse returns
        std::vector<int32_t> Candidates = {};
    };

    explicit CombatInfiniteAutoPlayer(CombatRuntimeContext& runtime);

    static bool CanUsePlant(const UnitDefinition& unit);
    static bool CanUseZombie(const UnitDefinition& unit);

    void ClearOverrides();                                // also resets `Max` of both sides
    void RandomlySelectUnits(Side& side, int32_t count);  // selects at least one unit
    void StartAutoPlay();                                 // begins once all candidates are loaded
    void StopAutoPlay();
    void Update();

    Side Plants{CanUsePlant, DefaultMaxPlants}, Zombies{CanUseZombie, DefaultMaxZombies};
    bool DisablePlantFood = false, DisablePromotion = false;

  private:
    enum class Phase { Inactive, Loading, Active };

    std::vector<int32_t> UsableUnits(const Side& side) const;
    std::optional<int32_t> DrawLoadedUnit(const Side& side) const;
    void AddRandomPlant();
    void AddRandomZombie();
    void PowerUpRandomPlants();

    CombatRuntimeContext& _runtime;
    CombatSceneState& _scene;
    Phase _phase = Phase::Inactive;
    int32_t _elapsedTicks = 0;
};

}  // namespace Tallow
