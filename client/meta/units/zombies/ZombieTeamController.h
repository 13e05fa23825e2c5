#pragma once

#include <map>

#include "client/meta/units/models/ZombieModel.h"
#include "client/meta/units/zombies/ZombieInfo.h"

namespace Tallow {

class ZombieDataManager;

// Keeps a list of zombies sorted. New zombies come first. After that, zombies of the most frequent damage
// type come first, and within a damage type, zombies with a higher score.
class ZombieTeamController {
  public:
    ModelRef<ListModelCollection> CreateTeamModel(std::string_view modelName, const ZombieInfos& zombies,
                                                  int32_t zombieLevel);
    // Updates the models of these zombies, and sorts the list again. The models show level 1 afterwards,
    // whatever level CreateTeamModel has set.
    void UpdateZombies(const ZombieInfos& updatedZombies);
    void SetAllZombiesAsViewedAndIntroduced(ZombieDataManager& zombieDataManager) const;

  private:
    bool IsBefore(const ZombieModel& x, const ZombieModel& y);
    void Sort();

    ModelRef<ListModelCollection> _list;
    std::map<int32_t, ModelRef<ZombieModel>> _modelsByUnitId;
    std::map<int32_t, int32_t> _damageTypeFrequencies;
};

}  // namespace Tallow
