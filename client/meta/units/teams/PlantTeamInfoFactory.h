#pragma once

#include "client/foundation/injection/Object.h"
#include "client/meta/units/plants/PlantInfo.h"

namespace Tallow {

class ITeamDataManager;
class ListModelCollection;
class PlantDataManager;

// Converts the plant ids of a team to infos, and puts cards for them into the slots of a screen, which are a
// list of proxies.
class PlantTeamInfoFactory final : public Larkhill::Object {
    INJECTABLE();

  public:
    PlantInfos CreateCurrentTeamInfoList() const;
    PlantInfos CreateTeamInfoList(std::span<const int32_t> plantIds) const;  // skips unknown ids

    static void SetPlantTeam(const PlantInfos& team, ListModelCollection& slots);  // disposes the old cards
    PlantInfos UpdateTeamPlantData(ListModelCollection& slots) const;  // reads the plants of the cards anew

  private:
    PlantDataManager* _plants = nullptr;
    const ITeamDataManager* _team = nullptr;
};

}  // namespace Tallow
