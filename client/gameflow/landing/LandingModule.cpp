#include "client/gameflow/landing/LandingModule.h"

#include "client/gameflow/landing/GameLandingModel.h"
#include "client/gameflow/landing/GameLandingState.h"
#include "client/gameflow/landing/LevelSelectLandingState.h"

namespace Tallow {

void LandingModule::Configure() {
    BindConcreteType<GameLandingModel>();
    BindConcreteType<GameLandingState>();
    BindConcreteType<LevelSelectLandingState>();
}

}  // namespace Tallow
