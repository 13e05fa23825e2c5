// Keep each include and each step on a line of its own, so that branches merge without conflicts.
// clang-format off
#include "client/boot/accounts/keystone/DisplayNames.h"
#include "client/boot/accounts/linked/Authenticators.h"
#include "client/boot/compliance/GDPRDataManager.h"
#include "client/boot/compliance/ShowGDPRPromptInitializable.h"
#include "client/boot/phases/FullBootSteps.h"
#include "client/combat/hud/start/BattleDataController.h"
#include "client/combat/hud/stats/CombatStatsProvider.h"
#include "client/combat/rating/DynamicDifficultyController.h"
#include "client/combat/session/CombatOptionsController.h"
#include "client/combat/session/end/BattleDomainController.h"
#include "client/config/gamedata/GameDataInitialization.h"
#include "client/foundation/steps/DynamicParallelizer.h"
#include "client/foundation/steps/Initializer.h"
#include "client/meta/crashkeys/CrashPlayerDataInfo.h"
#include "client/meta/deeplinks/DeeplinkInitialization.h"
#include "client/meta/economy/currency/CurrencyDataManager.h"
#include "client/meta/economy/currency/CurrencyDataSource.h"
#include "client/meta/economy/energy/EnergyController.h"
#include "client/meta/economy/energy/EnergyDataSource.h"
#include "client/meta/economy/energyscreen/EnergyAcquisitionTelemetryDispatcher.h"
#include "client/meta/economy/items/InventoryDataSource.h"
#include "client/meta/economy/offers/OfferDataManager.h"
#include "client/meta/economy/offers/OfferDataSource.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "client/meta/economy/PlayerLivesDataManager.h"
#include "client/meta/liveops/badges/BadgeDataManager.h"
#include "client/meta/liveops/events/EventController.h"
#include "client/meta/liveops/ads/AdTelemetry.h"
#include "client/meta/liveops/triggers/LagoonDataManager.h"
#include "client/meta/liveops/LagoonModule.h"
#include "client/meta/liveops/schedule/BreakoutScheduleDataSource.h"
#include "client/meta/liveops/toasts/ToastPresenter.h"
#include "client/meta/progression/PlayerProgressionDataManager.h"
#include "client/meta/progression/checkpoints/CheckpointController.h"
#include "client/meta/progression/features/FeatureUnlockDataManager.h"
#include "client/meta/progression/features/FeatureUnlockDataSource.h"
#include "client/meta/progression/survey/LevelDifficultySurveyProvider.h"
#include "client/meta/store/catalog/KestrelCatalogProvider.h"
#include "client/meta/store/catalog/MtxDataManager.h"
#include "client/meta/store/catalog/StoreController.h"
#include "client/meta/store/data/StoreDataManager.h"
#include "client/meta/store/data/StoreDataSource.h"
#include "client/meta/store/data/views/StoreTagsCache.h"
#include "client/meta/store/flow/PendingTransactions.h"
#include "client/meta/store/quick/QuickStoreController.h"
#include "client/meta/store/quick/QuickStoreTelemetryDispatcher.h"
#include "client/meta/store/upkeep/StoreBadgeHandler.h"
#include "client/meta/store/upkeep/StoreHandlers.h"
#include "client/meta/store/upkeep/StoreLocalNotificationScheduler.h"
#include "client/meta/social/chat/KestrelMessagingApi.h"
#include "client/meta/social/chat/KestrelMessagingChannelWrapper.h"
#include "client/meta/social/chat/MessagingController.h"
#include "client/meta/social/groups/GroupsController.h"
#include "client/meta/social/personae/PersonaDataManager.h"
#include "client/meta/tutorial/TutorialModule.h"
#include "client/meta/tutorial/telemetry/TutorialStatController.h"
#include "client/meta/tutorial/telemetry/TutorialTelemetry.h"
#include "client/meta/units/chatter/RecentAccomplishmentsController.h"
#include "client/meta/units/details/UnitIntroController.h"
#include "client/meta/units/plants/PlantController.h"
#include "client/meta/units/plants/PlantDataManager.h"
#include "client/meta/units/teams/ITeamDataManager.h"
#include "client/meta/units/zombies/ZombieDataManager.h"
#include "client/meta/social/records/GroupDataManagers.h"
#include "client/meta/social/records/SeedDonationRecords.h"
#include "client/meta/social/records/TallowPlayerInfo.h"
#include "client/meta/social/seeds/ClubsNewSeedDonationToastController.h"
#include "client/meta/social/telemetry/ClubTelemetryDispatchers.h"
#include "client/network/account/BootPlayerStateApi.h"
#include "client/network/account/ClientVariablesApi.h"
#include "client/network/calls/BootGameServerRetryProcessor.h"
#include "client/persistence/records/DeviceTagsCache.h"
#include "client/persistence/records/PlayerDataManager.h"
#include "client/telemetry/checkpoints/CheckpointTelemetry.h"
#include "client/telemetry/milestones/MilestoneDispatchers.h"
#include "client/telemetry/pageviews/PageViewTelemetry.h"
#include "client/ui/database/UIDatabaseModule.h"
#include "client/ui/screens/NavigationTree.h"

namespace Tallow::FullBoot {

void CompletedPlayerPhase::Initialize(Larkhill::Callback<> onInitialized) {
    Initializer::Chain({
        Get<Tallow::TelemetryInitialization>(),
        Get<GameDataInitialization>(),
        Get<DynamicDifficultyController>(),
        Get<Tallow::PlayerDataInitialization>(),
        Get<IPlayerLivesDataManager>(),
        Get<IPlayerInventoryDataManager>(),  // after the lives, because it reports their number
        Get<EnergyStaticDataProvider>(),

        Get<PlayerInitialization>(),

        Get<LevelDifficultySurveyProvider>(),
        Get<EventInitialization>(),
        Get<CrashPlayerDataInfo>(),
    }, std::move(onInitialized));
}

void PlayerInitialization::Initialize(Larkhill::Callback<> onInitialized) {
    auto* telemetry = Get<TelemetryInitialization>();
    auto* mtx = Get<KestrelMtxInitialization>();
    auto* preMeta = Get<PreMetaInitialization>();
    auto* meta = Get<MetaInitialization>();
    auto* playerData = Get<BootPlayerStateInitializer>();
    auto* userTags = Get<UserTagsAvailableInitialization>();
    auto* postPlayerData = Get<PostPlayerDataInitialization>();
    auto* clientVariables = Get<ClientVariablesManager>();
    auto* lagoon = Get<LagoonInitialization>();
    auto* deeplinks = Get<DeeplinkInitialization>();

    DynamicParallelizer::RunAll({
        {telemetry},
        {mtx, {telemetry}},
        {preMeta, {mtx}},
        {meta, {preMeta}},
        {playerData, {meta}},
        {userTags, {playerData}},
        {postPlayerData, {playerData, lagoon}},
        {clientVariables},
        {lagoon, {meta, clientVariables, userTags}},
        {deeplinks, {postPlayerData}},
        {Get<LastParallelInitialization>(), {deeplinks}},
    }, std::move(onInitialized));
}

void TelemetryInitialization::Initialize(Larkhill::Callback<> onInitialized) {
    Initializer::Chain({
        Get<PageViewTelemetryProvider>(),
        Get<TutorialTelemetryProvider>(),
        Get<TutorialTelemetryDispatcher>(),
        Get<CheckpointTelemetryProvider>(),
        Get<CheckpointTelemetryDispatcher>(),
        Get<GroupTelemetryDispatcher>(),
        Get<SeedDonationTelemetryDispatcher>(),
        Get<EnergyAcquisitionTelemetryDispatcher>(),
        Get<QuickStoreTelemetryDispatcher>(),
        Get<LevelUpBackendTelemetryDispatcher>(),
        Get<ThirdPartyAdTelemetryDispatcher>(),
        Get<PageViewTelemetryDispatcher>(),
        Get<AttributionTelemetryDispatcher>(),
    }, std::move(onInitialized));
}

void PreMetaInitialization::Initialize(Larkhill::Callback<> onInitialized) {
    Initializer::Parallel({
        Get<UIDatabaseInitializer>(),
        Get<StaticDataProviderInitialization>(),
        Get<GlobalColorConfigLoader>(),
        Get<InitializeStatelyTreeBuilder>(),
    }, std::move(onInitialized));
}

// Initializes services that must subscribe before the server's response with the player's state arrives.
void MetaInitialization::Initialize(Larkhill::Callback<> onInitialized) {
    Initializer::Parallel({
        Get<BootGameServerRetryProcessor>(),
        dynamic_cast<PlayerDataManager*>(Get<IPlayerDataManager>()),
        Get<InventoryDataSource>(),
        Get<CurrencyDataSource>(),
        Get<CurrencyDataManager>(),
        Get<AuthenticatorDataManager>(),
        Get<MtxDataSource>(),
        Get<MtxDataManager>(),
        Get<OfferDataSource>(),
        Get<OfferDataManager>(),
        Get<StoreDataSource>(),
        Get<BattleDataController>(),
        Get<PlantController>(),
        Get<ZombieDataManager>(),
        Get<BreakoutScheduleDataSource>(),
        Get<PlayerProgressionDataManager>(),
        Get<TutorialInitialization>(),
        Get<BadgeDataManager>(),
        Get<StoreNvsHandler>(),
        Get<StoreEvictionHandler>(),
        Get<StoreTagsCache>(),
        Get<StoreOffersSortOrderProvider>(),
        Get<StoreLocalNotificationScheduler>(),
        Get<TutorialStatController>(),
        Get<PersonaDataSource>(),
        Get<GroupMemberDataSource>(),
        Get<PublicProfilesDataSource>(),
        Get<CurrentGroupsDataSource>(),
        Get<GroupsViewedCacheDataSource>(),
        Get<MessagingChannelDataSource>(),
        Get<DeviceTagsCache>(),
        Get<FeatureUnlockDataSource>(),
        Get<LagoonDataSource>(),
        Get<EnergyDataSource>(),
        Get<CheckpointStateDataSource>(),
        Get<ToastPresenter>(),
    }, std::move(onInitialized));
}

void UserTagsAvailableInitialization::Initialize(Larkhill::Callback<> onInitialized) {
    Initializer::Chain({
        Get<ShowGDPRPromptInitializable>(),
        Get<GDPRDataManager>(),
    }, std::move(onInitialized));
}

void PostPlayerDataInitialization::Initialize(Larkhill::Callback<> onInitialized) {
    Initializer::Parallel({
        Get<PlantDataManager>(),
        Get<TeamDataManager>(),
        Get<FeatureUnlockDataManager>(),
        Get<CurrentGroupsDataManager>(),
        Get<GroupsViewedCacheDataManager>(),
        Get<TallowPlayerInfoDataManager>(),
        Get<PersonaDataManager>(),
        Get<MessagingChannelDataManager>(),
        Get<StoreDataManager>(),
        Get<AskForSeedsInfoDataManager>(),
        Get<NewSeedDonationDataManager>(),
        Get<BattleDomainController>(),
        Get<FeatureUnlockDomainController>(),
        Get<GroupsController>(),
        Get<MessagingController>(),
        Get<StoreController>(),
        Get<RegistrationApiController>(),
        Get<EnergyController>(),
        Get<QuickStoreController>(),
        Get<ClubsNewSeedDonationToastController>(),
        Get<UnitIntroController>(),
        Get<RecentAccomplishmentsController>(),
        Get<StartingTeamInitializer>(),
        Get<CombatStatsProvider>(),
        Get<CombatStatsMonitor>(),
        Get<CheckpointController>(),
        Get<CombatOptionsController>(),
        Get<StoreBadgeHandler>(),
        Get<PendingTransactionsInitialization>(),
    }, std::move(onInitialized));
}

void LastParallelInitialization::Initialize(Larkhill::Callback<> onInitialized) {
    Initializer::Parallel({
        Get<NonBootGroveNovaGameStatesInitializer>(),
        Get<StoreRefreshHandler>(),
    }, std::move(onInitialized));
}

}  // namespace Tallow::FullBoot
