#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/fields/Assets.h"

namespace Tallow {

// The asset that names the units for the battle tools, such as the sandbox's team and the zombies of the load
// test.
struct CombatCheatUnits final : Engine::Asset {
    static std::shared_ptr<const CombatCheatUnits> Load();

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("sandboxTeam", &T::SandboxTeam)("sandboxInstantUsePlant", &T::SandboxInstantUsePlant);
        f("loadTestZombiePools", &T::LoadTestZombiePools)("noAutoPlayPlants", &T::NoAutoPlayPlants);
        f("perfPlants", &T::PerfPlants)("perfZombies", &T::PerfZombies)("testScreenPlants",
                                                                        &T::TestScreenPlants);
        f("scenarioPlant", &T::ScenarioPlant)("scenarioZombies", &T::ScenarioZombies)("scenarioBoss",
                                                                                      &T::ScenarioBoss);
        f("toastPlantAlias", &T::ToastPlantAlias);
    }

    std::vector<int32_t> SandboxTeam, LoadTestZombiePools, NoAutoPlayPlants, PerfPlants, PerfZombies,
        TestScreenPlants;
    int32_t SandboxInstantUsePlant = 0;
    std::string ToastPlantAlias;
    // The names of units, as they stand in the paths of the commands that spawn these units.
    std::string ScenarioPlant, ScenarioBoss;
    std::vector<std::string> ScenarioZombies;
};

}  // namespace Tallow
