#include "client/meta/progression/ProgressionModule.h"

#include "client/meta/progression/PlayerProgressionDataManager.h"
#include "client/meta/progression/TrackController.h"
#include "client/meta/progression/TrackDataManager.h"

namespace Tallow {

void ProgressionModule::Configure() {
    BindConcreteType<TrackDataManager>();
    BindConcreteType<TrackController>();
    BindConcreteType<PlayerProgressionDataManager>();
}

}  // namespace Tallow
