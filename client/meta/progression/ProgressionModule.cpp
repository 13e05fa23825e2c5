#include "client/meta/progression/ProgressionModule.h"

#include "client/meta/progression/checkpoints/CheckpointController.h"
#include "client/meta/progression/checkpoints/CheckpointResponseParser.h"
#include "client/meta/progression/features/FeatureUnlockDataManager.h"
#include "client/meta/progression/features/FeatureUnlockDataSource.h"
#include "client/meta/progression/ICheckpointTrackCheatController.h"
#include "client/meta/progression/PlayerProgressionDataManager.h"
#include "client/meta/progression/TrackController.h"
#include "client/meta/progression/TrackDataManager.h"

namespace Tallow {

void ProgressionModule::Configure() {
    BindConcreteType<TrackDataManager>();
    BindInterfaceFromTo<ICheckpointTrackCheatController, NullCheckpointTrackCheatController>();
    BindConcreteType<TrackController>();
    BindConcreteType<PlayerProgressionDataManager>();

    BindConcreteType<FeatureUnlockDataSource>();
    BindInterfaceFromTo<IGameStateParser, FeatureUnlockGameStateParser>(Scope::SINGLETON,
                                                                        "UnlockedFeatureGameState");
    BindConcreteType<FeatureUnlockDataManager>();
    BindConcreteType<FeatureUnlockDomainController>();

    BindConcreteType<CheckpointStateDataSource>();
    BindInterfaceFromTo<IGameStateParser, CheckpointResponseParser>(Scope::SINGLETON, "CheckpointsGameState");
    BindConcreteType<CheckpointController>();
}

}  // namespace Tallow
