#include "client/foundation/events/GameEvents.h"

namespace Tallow::GameEvents {

const GameEvent<std::string_view> OpenPersistentQuickStore("OpenPersistentQuickStore");
const GameEvent<OutOfCurrencyQuickStoreData> OpenOutOfCurrencyQuickStore("OpenOutOfCurrencyQuickStore");
const GameEvent<QuickStoreUserActionEventArgs> OnQuickStoreCancelled("OnQuickStoreCancelled");
const GameEvent<QuickStoreUserActionEventArgs> OnQuickStoreNavigatedToStore("OnQuickStoreNavigatedToStore");
const GameEvent<QuickStoreUserPurchaseEventArgs> OnQuickStoreCompletedPurchase(
    "OnQuickStoreCompletedPurchase");

namespace AgeCompliance {
const GameEvent<AgeComplianceStatus> AgeComplianceStatusChanged("AgeComplianceStatusChanged");
const GameEvent<> OnAgeGatePassed("OnAgeGatePassed");
}  // namespace AgeCompliance

namespace Application {
const GameEvent<> GameDataVersionUpdated("GameDataVersionUpdated");
const GameEvent<bool> TutorialsEnabled("TutorialsEnabled");
const GameEvent<TutorialEventArgs> TutorialStarted("TutorialStarted");
const GameEvent<TutorialEventArgs> TutorialCompleted("TutorialCompleted");
const GameEvent<> SessionStart("SessionStart");
const GameEvent<ICheckpointInfo> CheckpointStarted("CheckpointStarted");
const GameEvent<ICheckpointInfo> CheckpointCompleted("CheckpointCompleted");
const GameEvent<> SyncClientVariables("SyncClientVariables");
const GameEvent<TallowTelemetryState> TallowTelemetryStateStartLoading("TallowTelemetryStateStartLoading");
const GameEvent<TallowTelemetryState> TallowTelemetryStateEnter("TallowTelemetryStateEnter");
const GameEvent<TallowTelemetryState> TallowTelemetryStateStartUnloading(
    "TallowTelemetryStateStartUnloading");
const GameEvent<TallowTelemetryState> TallowTelemetryStateExit("TallowTelemetryStateExit");
const GameEvent<std::string_view> FireDoober("Application.FireDoober");
const GameEvent<std::string_view> EnableDoober("Application.EnableDoober");
const GameEvent<InstantDooberEventData> FireDooberInstant("Application.FireDooberInstant");
const GameEvent<DenyMessageLocIdArgs> OnDenyMessage("OnDenyMessage");
const GameEvent<DenyActionArgs> OnDenyAction("OnDenyAction");
const GameEvent<> BattleEndResultsExit("BattleEndResultsExit");
const GameEvent<> BattleEndInterstitialActionComplete("BattleEndInterstitialActionComplete");
const GameEvent<PopUpDisplayedArgs> OnPopUpDisplayed("OnPopUpDisplayed");
const GameEvent<std::string_view> OnTutorialTargetInteract("OnTutorialTargetInteract");
}  // namespace Application

namespace Assets {
const GameEvent<std::vector<std::string>> OnAssetTrackingComplete("Assets.OnAssetTrackingComplete");
}  // namespace Assets

namespace Authenticators {
const GameEvent<SecondaryAuthenticatorType> AuthenticatorLoggedIn("AuthenticatorLoggedIn");
const GameEvent<SecondaryAuthenticatorType> AuthenticatorInProgress("AuthenticatorInProgress");
const GameEvent<SecondaryAuthenticatorType> AuthenticatorLoggedOut("AuthenticatorLoggedOut");
const GameEvent<SecondaryAuthenticatorType> AuthenticatorLoginFailed("AuthenticatorLoginFailed");
}  // namespace Authenticators

namespace Badge {
const GameEvent<BadgeInfo> UpdateSource("UpdateSource");
const GameEvent<BadgeSource> ClearSource("ClearSource");
const GameEvent<BadgeInfo> MergeAtHighestPriority("MergeAtHighestPriority");
}  // namespace Badge

namespace Cheats {
const GameEvent<> EnteredCombatState("Cheats.EnteredCombat");
const GameEvent<> ExitedCombatState("Cheats.ExitedCombat");
}  // namespace Cheats

namespace Combat {
const GameEvent<ScreenShakeConfig> ShakeStarted("ShakeStarted");
const GameEvent<> CombatLoaded("CombatLoaded");
const GameEvent<> EntryInterstitialComplete("Combat.EntryInterstitialComplete");
const GameEvent<> PauseCombat("Combat.Pause");
const GameEvent<> ResumeCombat("Combat.Resume");
const GameEvent<> StartTapped("Combat.StartTapped");
const GameEvent<> PauseTapped("Combat.PauseTapped");
const GameEvent<> ResumeTapped("Combat.ResumeTapped");
const GameEvent<> AbandonTapped("Combat.AbandonTapped");
const GameEvent<> TurboTapped("Combat.TurboTapped");
const GameEvent<> DismissStageDescriptionTapped("Combat.DismissStageDescriptionTapped");
const GameEvent<> ReturnToGameHubFromEndCombatTapped("Combat.ReturnToGameHubFromEndCombatTapped");
const GameEvent<> InstantUsePlant1Purchase("Combat.InstantUsePlant1Purchase");
const GameEvent<> InstantUsePlant2Purchase("Combat.InstantUsePlant2Purchase");
const GameEvent<> InstantUsePlant3Purchase("Combat.InstantUsePlant3Purchase");
const GameEvent<Engine::Vector3> PlantFoodTapped("Combat.PlantFoodTapped");
const GameEvent<Engine::Vector3> MovePlantTapped("Combat.MovePlantTapped");
const GameEvent<Engine::Vector3> PromotionTapped("Combat.PromotionTapped");
const GameEvent<Engine::Vector3> InstantUsePlant1Tapped("Combat.IntantUsePlant1Tapped");
const GameEvent<Engine::Vector3> InstantUsePlant2Tapped("Combat.IntantUsePlant2Tapped");
const GameEvent<Engine::Vector3> InstantUsePlant3Tapped("Combat.IntantUsePlant3Tapped");
const GameEvent<Engine::Vector3> ReclaimTapped("Combat.ReclaimTapped");
const GameEvent<Engine::Vector3> BoardPressed("Combat.BoardPressed");
const GameEvent<Engine::Vector3> BoardTapped("Combat.BoardTapped");
const GameEvent<Engine::Vector3> BoardDragBegin("Combat.BoardDragBegin");
const GameEvent<Engine::Vector3> BoardDragEnd("Combat.BoardDragEnd");
const GameEvent<Engine::Vector3> UiDragged("Combat.UiDragged");
const GameEvent<int32_t> SelectedLoadoutItemChanged("Combat.SelectedLoadoutItemChanged");
const GameEvent<int32_t> PlantDetailsTapped("Combat.PlantDetailsTapped");
const GameEvent<SeedPacketClickedArgs> SeedPacketClicked("Combat.SeedPacketClicked");
const GameEvent<SeedPacketClickedArgs> SeedPacketDragBegin("Combat.SeedPacketDragBegin");
const GameEvent<SeedPacketClickedArgs> SeedPacketDragEnd("Combat.SeedPacketDragEnd");
const GameEvent<SeedPacketClickedArgs> SeedPacketDown("Combat.SeedPacketDown");
const GameEvent<SeedPacketClickedArgs> SeedPacketUp("Combat.SeedPacketUp");
}  // namespace Combat

namespace Deeplink {
const GameEvent<NavigationActionType> ReactivateDeeplinkUiHooks("ReactivateDeeplinkUiHooks");
}  // namespace Deeplink

namespace Deeplink::UiPosition {
const GameEvent<RoamlyMapsUiNavigationInfo> HookActivated("HookActivated");
const GameEvent<RoamlyMapsUiNavigationInfo> HookReady("HookReady");
const GameEvent<RoamlyMapsUiNavigationInfo> HookInvoked("HookInvoked");
}  // namespace Deeplink::UiPosition

namespace Deeplink::UiScroll {
const GameEvent<DeeplinkUiScrollInfo> HookActivated("HookActivated");
const GameEvent<DeeplinkUiScrollInfo> HookReady("HookReady");
const GameEvent<DeeplinkUiScrollInfo> HookInvoked("HookInvoked");
}  // namespace Deeplink::UiScroll

namespace VantorAccount {
const GameEvent<VantorAccountLoginState> VantorAccountLoginStateChange("VantorAccountLoginStateChange");
}  // namespace VantorAccount

namespace Energy {
const GameEvent<std::string_view> EnergyPurchased("EnergyPurchased");
const GameEvent<std::string_view> EnergyAdWatch("EnergyAdWatch");
const GameEvent<std::string_view> EnergyAcquisitionCancelled("EnergyAcquisitionCancelled");
}  // namespace Energy

namespace Fonts {
const GameEvent<> BundledFontLoaded("BundledFontLoaded");
const GameEvent<> OtaFontLoaded("OtaFontLoaded");
}  // namespace Fonts

namespace GDPR {
const GameEvent<> GDPRBootPromptAccept("GDPRBootPromptAccept");
const GameEvent<> GDPRFlagStateChanged("GDPRFlagStateChanged");
}  // namespace GDPR

namespace Game {
const GameEvent<int32_t> EnterLevel("EnterLevel");
const GameEvent<> PlayTrack("PlayTrack");
}  // namespace Game

namespace GameCenter {
const GameEvent<GameCenterLoginState> GameCenterLoginStateChange("GameCenterLoginStateChange");
}  // namespace GameCenter

namespace Identity {
const GameEvent<> KeystoneUnavailable("KeystoneUnavailable");
const GameEvent<> KeystoneAvailable("KeystoneAvailable");
const GameEvent<TallowError> IdentityUnavailable("IdentityUnavailable");
const GameEvent<> IdentityAvailable("IdentityAvailable");
const GameEvent<> DisplayNameUpdated("DisplayNameUpdated");
const GameEvent<> NickNameUpdated("NickNameUpdated");
const GameEvent<bool> IdentityChanged("IdentityChanged");
const GameEvent<> IdentityConflictReported("IdentityConflictReported");
const GameEvent<bool> ConflictedProfilesInformationFetched("ConflictedProfilesInformationFetched");
}  // namespace Identity

namespace InterstitialPlacement {
const GameEvent<> GameHubEntry("GameHubEntry");
const GameEvent<> LevelPreviewEntry("LevelPreviewEntry");
}  // namespace InterstitialPlacement

namespace Meta {
const GameEvent<Engine::Vector3> OnMapDragBegin("OnMapDragBegin");
const GameEvent<Engine::Vector3> OnMapDragEnd("OnMapDragEnd");
const GameEvent<Engine::Vector3> OnMapDrag("OnMapDrag");
const GameEvent<Engine::Vector3> OnMapDragDelta("OnMapDragDelta");
const GameEvent<Engine::Vector3> OnStreetviewDragBegin("OnStreetviewDragBegin");
const GameEvent<Engine::Vector3> OnStreetviewDragEnd("OnStreetviewDragEnd");
const GameEvent<Engine::Vector3> OnStreetviewDragDelta("OnStreetviewDragDelta");
}  // namespace Meta

namespace Mtx {
const GameEvent<IKestrelMtxTransaction> OnMtxTransactionSuccess("OnMtxTransactionSuccess");
}  // namespace Mtx

namespace Navigation {
const GameEvent<std::string_view> NamedOnEntryTrigger("NamedOnEntryTrigger");
}  // namespace Navigation

namespace Network {
const GameEvent<GameServerCallStatusEventParams> GameServerCallStatusChanged("GameServerCallStatusChanged");
}  // namespace Network

namespace PageTelemetry {
const GameEvent<TelemetryPageInfo> LogPageVisitedEvent("LogPageVisitedEvent");
}  // namespace PageTelemetry

namespace PerformanceMetrics {
const GameEvent<> OnPerformanceMetricsInitialized("OnPerformanceMetricsInitialized");
}  // namespace PerformanceMetrics

namespace PlayerProgression {
const GameEvent<> PlayerLevelUpdated("PlayerLevelUpdated");
}  // namespace PlayerProgression

namespace PointOfLoss {
const GameEvent<> Continue("PointOfLossContinue");
const GameEvent<> Quit("PointOfLossQuit");
}  // namespace PointOfLoss

namespace RewardedAutoPlay {
const GameEvent<bool> ShowRapVideo("ShowRapVideo");
const GameEvent<std::string_view> NavigateToRewardedAutoPlay("NavigateToRewardedAutoPlay");
}  // namespace RewardedAutoPlay

namespace ServerNotifications {
const GameEvent<IServerNotificationsData> ServerNotificationsReceived("ServerNotificationsReceived");
}  // namespace ServerNotifications

namespace Social {
const GameEvent<> InAClubEntry("InAClubEntry");
const GameEvent<> NotInAClubEntry("NotInAClubEntry");
const GameEvent<> SocialEntry("SocialEntry");
}  // namespace Social

namespace StateTransition {
const GameEvent<TallowGameStateId> StateTransitionBegin("StateTransitionBegin");
const GameEvent<TallowGameStateId> StateTransitionEnd("StateTransitionEnd");
}  // namespace StateTransition

namespace Store {
const GameEvent<> StoreEntry("StoreEntry");
const GameEvent<> StoreExit("StoreExit");
const GameEvent<> RefreshStore("Store.RefreshStore");
const GameEvent<TransactionDto> TransactionSucceeded("Store.TransactionSucceeded");
const GameEvent<TransactionDto> TransactionComplete("Store.TransactionComplete");
const GameEvent<TransactionDto> TransactionCancelled("Store.TransactionCancelled");
}  // namespace Store

namespace TeamManager {
const GameEvent<> TeamManagerEntry("TeamManagerEntry");
}  // namespace TeamManager

namespace Town {
const GameEvent<> ReturnToRoot("ReturnToRoot");
}  // namespace Town

namespace VideoAd {
const GameEvent<VideoAdCacheStatusEventParams> CacheStatusChanged("CacheStatusChanged");
}  // namespace VideoAd

}  // namespace Tallow::GameEvents
