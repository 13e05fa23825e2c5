#include "client/meta/tutorial/progress/TutorialStateTracker.h"

#include "client/foundation/injection/Injector.h"
#include "client/meta/progression/features/FeatureUnlockDataManager.h"
#include "client/meta/progression/PlayerProgressionDataManager.h"
#include "client/meta/tutorial/progress/TutorialStateDataSource.h"

namespace Tallow::TutorialStateTracker {

using Larkhill::Service;

bool IsOnboardingCombat() { return Service<PlayerProgressionDataManager>().CurrentLevel() == 0; }

bool IsOnboardingStreetView() {
    return !Service<FeatureUnlockDataManager>().IsFeatureUnlocked(UnlockableFeature::TownMap);
}

bool HasCompletedTutorial(std::string_view flagAlias) {
    return Service<TutorialStateDataSource>().IsFlagSet(flagAlias);
}

}  // namespace Tallow::TutorialStateTracker
