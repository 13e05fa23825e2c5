#include "client/meta/units/UnitsModule.h"

#include "client/meta/units/chatter/PlantChatterSelector.h"
#include "client/meta/units/chatter/PointOfLossTipSelector.h"
#include "client/meta/units/chatter/RecentAccomplishmentsController.h"
#include "client/meta/units/details/UnitIntroController.h"
#include "client/meta/units/info/UnitStatInfoFactory.h"
#include "client/meta/units/plants/PlantArrivals.h"
#include "client/meta/units/plants/PlantController.h"
#include "client/meta/units/plants/PlantDataManager.h"
#include "client/meta/units/PlantStaticDataProvider.h"
#include "client/meta/units/requirements/PlantRequirementSuggestionsManager.h"
#include "client/meta/units/requirements/RequirementManager.h"
#include "client/meta/units/requirements/RequirementsController.h"
#include "client/meta/units/teams/ITeamDataManager.h"
#include "client/meta/units/teams/PlantTeamInfoFactory.h"
#include "client/meta/units/teams/TeamManagerState.h"
#include "client/meta/units/traits/ThreatVectors.h"
#include "client/meta/units/zombies/ZombieDataManager.h"

namespace Tallow {

void UnitsModule::Configure() {
    BindConcreteType<PlantStaticDataProvider>();
    BindConcreteType<UnitStatInfoFactory>();
    BindConcreteType<PlantDataManager>();
    BindConcreteType<PlantController>();
    BindConcreteType<PlantArrivals>();
    BindConcreteType<ZombieDataManager>();
    BindConcreteType<UnitIntroController>();

    BindInterfaceFromTo<ITeamDataManager, TeamDataManager>().AndShareBindingWith<TeamDataManager>();
    BindConcreteType<StartingTeamInitializer>();
    BindConcreteType<PlantTeamInfoFactory>();
    BindConcreteType<TeamManagerState>();

    BindConcreteType<RequirementManager>();
    BindConcreteType<RequirementsController>();
    BindConcreteType<PlantRequirementSuggestionsManager>();
    BindConcreteType<ThreatVectorWarningController>();

    BindConcreteType<RecentAccomplishmentsController>();
    BindConcreteType<PlantChatterSelector>();
    BindConcreteType<PointOfLossTipSelector>();
}

}  // namespace Tallow
