#include "client/meta/units/teams/ITeamDataManager.h"

#include "client/meta/units/plants/PlantDataManager.h"
#include "client/namedvalues/INamedValueService.h"

namespace Tallow {

INJECT_FIELDS(TeamDataManager, Larkhill::Object, _namedValues)

const std::vector<int32_t>& TeamDataManager::CurrentTeam() const {
    static const std::vector<int32_t> nobody;
    return nobody;
}

int32_t TeamDataManager::MinTeamSize() const { return _namedValues->IntValue(NamedInts::MinTeamSize); }
int32_t TeamDataManager::MaxTeamSize() const { return _namedValues->IntValue(NamedInts::MaxTeamSize); }
int32_t TeamDataManager::MaxTeamsCount() const { return _namedValues->IntValue(NamedInts::MaxTeamCount); }

INJECT_FIELDS(StartingTeamInitializer, Larkhill::Object, _team, _plants)

void StartingTeamInitializer::OnInitialize() {
    for (int32_t plantId : _team->CurrentTeam()) {
        _plants->SetPlantStatsReceivedInPinata(plantId);
        _plants->SetPlantViewedInfo(plantId);
        _plants->SetPlantIntroduced(plantId);
    }
}

}  // namespace Tallow
