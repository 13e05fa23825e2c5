#include "client/meta/units/teams/PlantTeamInfoFactory.h"

#include "client/meta/units/models/PlantModel.h"
#include "client/meta/units/plants/PlantDataManager.h"
#include "client/meta/units/teams/ITeamDataManager.h"
#include "client/ui/models/ListModelCollection.h"
#include "client/ui/models/ProxyModel.h"

namespace Tallow {

INJECT_FIELDS(PlantTeamInfoFactory, Larkhill::Object, _plants, _team)

PlantInfos PlantTeamInfoFactory::CreateCurrentTeamInfoList() const {
    return CreateTeamInfoList(_team->CurrentTeam());
}

PlantInfos PlantTeamInfoFactory::CreateTeamInfoList(std::span<const int32_t> plantIds) const {
    PlantInfos team;
    for (int32_t plantId : plantIds)
        if (const PlantInfo* plant = _plants->GetPlantInfoById(plantId)) team.push_back(plant);
    return team;
}

void PlantTeamInfoFactory::SetPlantTeam(const PlantInfos& team, ListModelCollection& slots) {
    for (int slot = 0; slot < slots.Count(); ++slot) {
        ModelRef<PlantModel> card;
        if (slot < std::ssize(team) && team[slot]) card = NewModel<PlantModel>("", team[slot], true);
        dynamic_cast<ProxyModel&>(*slots.Item(slot)).ChangeReferencedModel(card, true);
    }
}

PlantInfos PlantTeamInfoFactory::UpdateTeamPlantData(ListModelCollection& slots) const {
    PlantInfos team;
    for (int slot = 0; slot < slots.Count(); ++slot) {
        auto* card = slots.ItemAs<PlantModel>(slot);
        if (card) card->SetValue(team.emplace_back(_plants->GetPlantInfoById(card->PlantId())));
    }
    return team;
}

}  // namespace Tallow
