// Keep each include and each step on a line of its own, so that branches merge without conflicts.
// clang-format off
#include "client/boot/accounts/keystone/DisplayNames.h"
#include "client/boot/phases/BootSteps.h"
#include "client/combat/hud/start/BattleDataController.h"
#include "client/combat/rating/DynamicDifficultyController.h"
#include "client/combat/session/CombatStateController.h"
#include "client/config/gamedata/GameDataInitialization.h"
#include "client/diagnostics/crash/CrashReportInitialization.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/foundation/propagation/DataPropagationEventDispatcher.h"
#include "client/foundation/steps/DynamicParallelizer.h"
#include "client/foundation/steps/Initializer.h"
#include "client/gameflow/landing/GameLandingState.h"
#include "client/gameflow/landing/LevelSelectLandingState.h"
#include "client/gameflow/machine/TallowGameStateMachine.h"
#include "client/meta/crashkeys/CrashPlayerDataInfo.h"
#include "client/meta/deeplinks/DeeplinkInitialization.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "client/meta/economy/PlayerLivesDataManager.h"
#include "client/meta/progression/survey/LevelDifficultySurveyProvider.h"
#include "client/meta/tutorial/TutorialModule.h"
#include "client/meta/tutorial/progress/TutorialStaticDataProvider.h"
#include "client/meta/units/PlantStaticDataProvider.h"
#include "client/meta/liveops/events/EventController.h"
#include "client/meta/liveops/toasts/ToastPresenter.h"
#include "client/network/session/PlayerSessionDataModel.h"
#include "client/network/session/PlayerSessionManager.h"
#include "client/network/session/SessionInitializeApi.h"
#include "client/persistence/records/DeviceTagsCache.h"
#include "client/persistence/records/FakeServerState.h"
#include "client/persistence/records/LocalAccountSettings.h"
#include "client/telemetry/battle/BattleSummaryOutputs.h"
#include "client/telemetry/economy/EconomyDispatchers.h"
#include "client/ui/database/UIDatabaseModule.h"
#include "client/ui/screens/NavigationTree.h"

namespace Tallow {

void IdentityInitialization::Initialize(Larkhill::Callback<> onInitialized) {
    Initializer::Chain({Get<IIdentityProvider>()}, std::move(onInitialized));
}

void PlayerInitialization::Initialize(Larkhill::Callback<> onInitialized) {
    auto* session = Get<PlayerSessionInitialization>();
    auto* gameData = Get<GameDataInitialization>();
    auto* meta = Get<MetaInitialization>();
    auto* playerData = Get<PlayerDataInitialization>();

    DynamicParallelizer::RunAll({
        {Get<TelemetryInitialization>()},
        {session},
        {gameData, {session}},
        {meta, {gameData}},
        {playerData, {meta}},
        {Get<PostPlayerDataInitialization>(), {playerData}},
    }, std::move(onInitialized));
}

void TelemetryInitialization::Initialize(Larkhill::Callback<> onInitialized) {
    Initializer::Chain({
        Get<CrashPlayerInfo>(),
        Get<GroveNova::Telemetry::BattleTelemetryBackendDispatcher>(),
        Get<GroveNova::Telemetry::BattleTelemetryCollector>(),
        Get<GroveNova::Telemetry::BattleTelemetryPersister>(),
        Get<GroveNova::Telemetry::OfferTelemetryBackendDispatcher>(),
    }, std::move(onInitialized));
}

void PlayerSessionInitialization::Initialize(Larkhill::Callback<> onInitialized) {
    Initializer::Chain({
        Get<DataPropagationEventDispatcher>(),
        Get<PlayerSessionInitializer>(),
        Get<PlayerSessionManager>(),
    }, std::move(onInitialized));
}

void PlayerSessionInitializer::Initialize(Larkhill::Callback<> onInitialized) {
    if (Get<PlayerSessionDataModel>()->IsReady()) return onInitialized();
    Get<SessionInitializeApi>()->CreateSessionToken(
        [onInitialized = std::move(onInitialized)]() mutable { onInitialized(); });
}

void MetaInitialization::Initialize(Larkhill::Callback<> onInitialized) {
    Initializer::Parallel({
        Get<UIDatabaseInitializer>(),
        Get<GlobalColorConfigLoader>(),
        Get<InitializeStatelyTreeBuilder>(),
        Get<StaticDataProviderInitialization>(),
        Get<LevelDifficultySurveyProvider>(),
        Get<DynamicDifficultyController>(),
        Get<DeviceTagsCache>(),
    }, std::move(onInitialized));
}

void StaticDataProviderInitialization::Initialize(Larkhill::Callback<> onInitialized) {
    Initializer::Parallel({
        Get<TutorialStaticDataProvider>(),
        Get<PlantStaticDataProvider>(),
    }, std::move(onInitialized));
}

void PlayerDataInitialization::Initialize(Larkhill::Callback<> onInitialized) {
    Initializer::Chain({
        Get<FakeServerInitialization>(),
        Get<LocalAccountSettingsInitialization>(),
    }, std::move(onInitialized));
}

void PostPlayerDataInitialization::Initialize(Larkhill::Callback<> onInitialized) {
    Initializer::Parallel({
        Get<IPlayerLivesDataManager>(),
        Get<IPlayerInventoryDataManager>(),  // after the lives, because it reports their number
        Get<DynamicDifficultyController>(),
        Get<BattleDataController>(),
        Get<NonBootGroveNovaGameStatesInitializer>(),
        Get<LevelDifficultySurveyProvider>(),
        Get<TutorialInitialization>(),
        Get<EventInitialization>(),
        Get<CrashPlayerDataInfo>(),
        Get<DeeplinkNativeWrapper>(),
        Get<ToastPresenter>(),
        Get<RegistrationApiController>(),
    }, std::move(onInitialized));
}

void NonBootGroveNovaGameStatesInitializer::Initialize(Larkhill::Callback<> onInitialized) {
    TallowGameStateMachine& machine = *Get<TallowGameStateMachine>();
    machine.AddTallowGameState(*Get<GameLandingState>());
    machine.AddTallowGameState(*Get<LevelSelectLandingState>());
    machine.AddTallowGameState(*Get<CombatState>());
    machine.AddTallowGameState(*Get<SoftRebootState>());
    onInitialized();
}

}  // namespace Tallow
