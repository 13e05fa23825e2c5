#pragma once

#include "client/foundation/injection/Object.h"
#include "client/meta/units/plants/PlantInfo.h"

namespace Tallow {

class ITeamDataManager;
class ListModelCollection;
class PlantDataManager;

// From the ids of a team to its infos, and to the cards in a screen's slots, which are a list of proxies.
class PlantTeamInfoFactory final : public Larkhill::Object {
    INJECTABLE();

  public:
    PlantInfos CreateCurrentTeamInfoList() const;
    PlantInfos CreateTeamInfoList(std::span<const int32_t> plantIds) const;  // without unknown ones

    static void SetPlantTeam(const PlantInfos& team, ListModelCollection& slots);  // disposes the old cards
    PlantInfos UpdateTeamPlantData(ListModelCollection& slots) const;  // the cards' plants, read anew

  private:
    PlantDataManager* _plants = nullptr;
    const ITeamDataManager* _team = nullptr;
};

}  // namespace Tallow
