#pragma once

#include "client/foundation/injection/Object.h"
#include "client/meta/units/plants/PlantInfo.h"

namespace Tallow {

class ITeamDataManager;
class ListModelCollection;
class PlantDataManager;

// Converts the plant ids of a team to infos, and puts cards for them into the slots of a screen. The slots
// are a list of ProxyModels.
class PlantTeamInfoFactory final : public Larkhill::Object {
    INJECTABLE();

  public:
    PlantInfos CreateCurrentTeamInfoList() const;
    PlantInfos CreateTeamInfoList(std::span<const int32_t> plantIds) const;  // skips unknown ids

    static void SetPlantTeam(const PlantInfos& team, ListModelCollection& slots);  // disposes the old cards
    // Updates each card from its plant's current info. Returns the infos.
    PlantInfos UpdateTeamPlantData(ListModelCollection& slots) const;

  private:
    PlantDataManager* _plants = nullptr;
    const ITeamDataManager* _team = nullptr;
};

}  // namespace Tallow
