#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "client/foundation/events/GameEvent.h"
#include "engine/math/Vector3.h"

namespace Tallow {

// The types of the events' arguments. They are only declared here, so include the
// headers of those that you use.
class DeeplinkUiScrollInfo;
class DenyActionArgs;
class DenyMessageLocIdArgs;
class GameServerCallStatusEventParams;
struct BadgeInfo;
class ICheckpointInfo;
class IKestrelMtxTransaction;
class IServerNotificationsData;
class InstantDooberEventData;
class PopUpDisplayedArgs;
class RoamlyMapsUiNavigationInfo;
class ScreenShakeConfig;
class TallowError;
class TallowTelemetryState;
class TelemetryPageInfo;
class TransactionDto;
class TutorialEventArgs;
class VideoAdCacheStatusEventParams;

enum class AgeComplianceStatus : int32_t;
enum class BadgeSource : int32_t;
enum class GameCenterLoginState : int32_t;
enum class NavigationActionType : int32_t;
enum class SecondaryAuthenticatorType : int32_t;
enum class TallowGameStateId : int32_t;
enum class VantorAccountLoginState : int32_t;

enum class QuickStoreType { Persistent, OutOfCurrency };

struct OutOfCurrencyQuickStoreData {
    std::string CurrencyAlias;
    int32_t AmountNeeded = 0;
    bool HideGotoStoreButton = false;
};

struct QuickStoreUserActionEventArgs {
    Tallow::QuickStoreType QuickStoreType = {};
    std::string QuickStoreContent;
};

struct QuickStoreUserPurchaseEventArgs {
    Tallow::QuickStoreType QuickStoreType = {};
    std::string QuickStoreContent;
    std::string CurrencyAliasUsedForPurchase;
};

// The named events of the client. Screens refer to some of them by name (GameEventButton, PointerGameEvent).
namespace GameEvents {

extern const GameEvent<std::string_view> OpenPersistentQuickStore;
extern const GameEvent<OutOfCurrencyQuickStoreData> OpenOutOfCurrencyQuickStore;
extern const GameEvent<QuickStoreUserActionEventArgs> OnQuickStoreCancelled;
extern const GameEvent<QuickStoreUserActionEventArgs> OnQuickStoreNavigatedToStore;
extern const GameEvent<QuickStoreUserPurchaseEventArgs> OnQuickStoreCompletedPurchase;

namespace AgeCompliance {
extern const GameEvent<AgeComplianceStatus> AgeComplianceStatusChanged;
extern const GameEvent<> OnAgeGatePassed;
}  // namespace AgeCompliance

namespace Application {
extern const GameEvent<> GameDataVersionUpdated;
extern const GameEvent<bool> TutorialsEnabled;
extern const GameEvent<TutorialEventArgs> TutorialStarted;
extern const GameEvent<TutorialEventArgs> TutorialCompleted;
extern const GameEvent<> SessionStart;
extern const GameEvent<ICheckpointInfo> CheckpointStarted;
extern const GameEvent<ICheckpointInfo> CheckpointCompleted;
extern const GameEvent<> SyncClientVariables;
extern const GameEvent<TallowTelemetryState> TallowTelemetryStateStartLoading;
extern const GameEvent<TallowTelemetryState> TallowTelemetryStateEnter;
extern const GameEvent<TallowTelemetryState> TallowTelemetryStateStartUnloading;
extern const GameEvent<TallowTelemetryState> TallowTelemetryStateExit;
extern const GameEvent<std::string_view> FireDoober;
extern const GameEvent<std::string_view> EnableDoober;
extern const GameEvent<InstantDooberEventData> FireDooberInstant;
extern const GameEvent<DenyMessageLocIdArgs> OnDenyMessage;
extern const GameEvent<DenyActionArgs> OnDenyAction;
extern const GameEvent<> BattleEndResultsExit;
extern const GameEvent<> BattleEndInterstitialActionComplete;
extern const GameEvent<PopUpDisplayedArgs> OnPopUpDisplayed;
extern const GameEvent<std::string_view> OnTutorialTargetInteract;
}  // namespace Application

namespace Assets {
extern const GameEvent<std::vector<std::string>> OnAssetTrackingComplete;
}  // namespace Assets

namespace Authenticators {
extern const GameEvent<SecondaryAuthenticatorType> AuthenticatorLoggedIn;
extern const GameEvent<SecondaryAuthenticatorType> AuthenticatorInProgress;
extern const GameEvent<SecondaryAuthenticatorType> AuthenticatorLoggedOut;
extern const GameEvent<SecondaryAuthenticatorType> AuthenticatorLoginFailed;
}  // namespace Authenticators

namespace Badge {
extern const GameEvent<BadgeInfo> UpdateSource;
extern const GameEvent<BadgeSource> ClearSource;
extern const GameEvent<BadgeInfo> MergeAtHighestPriority;
}  // namespace Badge

namespace Cheats {
extern const GameEvent<> EnteredCombatState;
extern const GameEvent<> ExitedCombatState;
}  // namespace Cheats

namespace Combat {
struct SeedPacketClickedArgs {
    int32_t LoadoutIndex = 0;  // the slot of the seed packet
    Engine::Vector3 Position;
};

extern const GameEvent<ScreenShakeConfig> ShakeStarted;
extern const GameEvent<> CombatLoaded;
extern const GameEvent<> EntryInterstitialComplete;
extern const GameEvent<> PauseCombat;
extern const GameEvent<> ResumeCombat;
extern const GameEvent<> StartTapped;
extern const GameEvent<> PauseTapped;
extern const GameEvent<> ResumeTapped;
extern const GameEvent<> AbandonTapped;
extern const GameEvent<> TurboTapped;
extern const GameEvent<> DismissStageDescriptionTapped;
extern const GameEvent<> ReturnToGameHubFromEndCombatTapped;
extern const GameEvent<> InstantUsePlant1Purchase;
extern const GameEvent<> InstantUsePlant2Purchase;
extern const GameEvent<> InstantUsePlant3Purchase;
extern const GameEvent<Engine::Vector3> PlantFoodTapped;
extern const GameEvent<Engine::Vector3> MovePlantTapped;
extern const GameEvent<Engine::Vector3> PromotionTapped;
extern const GameEvent<Engine::Vector3> InstantUsePlant1Tapped;
extern const GameEvent<Engine::Vector3> InstantUsePlant2Tapped;
extern const GameEvent<Engine::Vector3> InstantUsePlant3Tapped;
extern const GameEvent<Engine::Vector3> ReclaimTapped;
extern const GameEvent<Engine::Vector3> BoardPressed;
extern const GameEvent<Engine::Vector3> BoardTapped;
extern const GameEvent<Engine::Vector3> BoardDragBegin;
extern const GameEvent<Engine::Vector3> BoardDragEnd;
extern const GameEvent<Engine::Vector3> UiDragged;
extern const GameEvent<int32_t> SelectedLoadoutItemChanged;
extern const GameEvent<int32_t> PlantDetailsTapped;
extern const GameEvent<SeedPacketClickedArgs> SeedPacketClicked;
extern const GameEvent<SeedPacketClickedArgs> SeedPacketDragBegin;
extern const GameEvent<SeedPacketClickedArgs> SeedPacketDragEnd;
extern const GameEvent<SeedPacketClickedArgs> SeedPacketDown;
extern const GameEvent<SeedPacketClickedArgs> SeedPacketUp;
}  // namespace Combat

namespace Deeplink {
extern const GameEvent<NavigationActionType> ReactivateDeeplinkUiHooks;
}  // namespace Deeplink

namespace Deeplink::UiPosition {
extern const GameEvent<RoamlyMapsUiNavigationInfo> HookActivated;
extern const GameEvent<RoamlyMapsUiNavigationInfo> HookReady;
extern const GameEvent<RoamlyMapsUiNavigationInfo> HookInvoked;
}  // namespace Deeplink::UiPosition

namespace Deeplink::UiScroll {
extern const GameEvent<DeeplinkUiScrollInfo> HookActivated;
extern const GameEvent<DeeplinkUiScrollInfo> HookReady;
extern const GameEvent<DeeplinkUiScrollInfo> HookInvoked;
}  // namespace Deeplink::UiScroll

namespace VantorAccount {
extern const GameEvent<VantorAccountLoginState> VantorAccountLoginStateChange;
}  // namespace VantorAccount

namespace Energy {
extern const GameEvent<std::string_view> EnergyPurchased;
extern const GameEvent<std::string_view> EnergyAdWatch;
extern const GameEvent<std::string_view> EnergyAcquisitionCancelled;
}  // namespace Energy

namespace Fonts {
extern const GameEvent<> BundledFontLoaded;
extern const GameEvent<> OtaFontLoaded;
}  // namespace Fonts

namespace GDPR {
extern const GameEvent<> GDPRBootPromptAccept;
extern const GameEvent<> GDPRFlagStateChanged;
}  // namespace GDPR

namespace Game {
extern const GameEvent<int32_t> EnterLevel;
extern const GameEvent<> PlayTrack;
}  // namespace Game

namespace GameCenter {
extern const GameEvent<GameCenterLoginState> GameCenterLoginStateChange;
}  // namespace GameCenter

namespace Identity {
extern const GameEvent<> KeystoneUnavailable;
extern const GameEvent<> KeystoneAvailable;
extern const GameEvent<TallowError> IdentityUnavailable;
extern const GameEvent<> IdentityAvailable;
extern const GameEvent<> DisplayNameUpdated;
extern const GameEvent<> NickNameUpdated;
extern const GameEvent<bool> IdentityChanged;
extern const GameEvent<> IdentityConflictReported;
extern const GameEvent<bool> ConflictedProfilesInformationFetched;
}  // namespace Identity

namespace InterstitialPlacement {
extern const GameEvent<> GameHubEntry;
extern const GameEvent<> LevelPreviewEntry;
}  // namespace InterstitialPlacement

namespace Meta {
extern const GameEvent<Engine::Vector3> OnMapDragBegin;
extern const GameEvent<Engine::Vector3> OnMapDragEnd;
extern const GameEvent<Engine::Vector3> OnMapDrag;
extern const GameEvent<Engine::Vector3> OnMapDragDelta;
extern const GameEvent<Engine::Vector3> OnStreetviewDragBegin;
extern const GameEvent<Engine::Vector3> OnStreetviewDragEnd;
extern const GameEvent<Engine::Vector3> OnStreetviewDragDelta;
}  // namespace Meta

namespace Mtx {
extern const GameEvent<IKestrelMtxTransaction> OnMtxTransactionSuccess;
}  // namespace Mtx

namespace Navigation {
extern const GameEvent<std::string_view> NamedOnEntryTrigger;
}  // namespace Navigation

namespace Network {
extern const GameEvent<GameServerCallStatusEventParams> GameServerCallStatusChanged;
}  // namespace Network

namespace PageTelemetry {
extern const GameEvent<TelemetryPageInfo> LogPageVisitedEvent;
}  // namespace PageTelemetry

namespace PerformanceMetrics {
extern const GameEvent<> OnPerformanceMetricsInitialized;
}  // namespace PerformanceMetrics

namespace PlayerProgression {
extern const GameEvent<> PlayerLevelUpdated;
}  // namespace PlayerProgression

namespace PointOfLoss {
extern const GameEvent<> Continue;
extern const GameEvent<> Quit;
}  // namespace PointOfLoss

namespace RewardedAutoPlay {
extern const GameEvent<bool> ShowRapVideo;
extern const GameEvent<std::string_view> NavigateToRewardedAutoPlay;
}  // namespace RewardedAutoPlay

namespace ServerNotifications {
extern const GameEvent<IServerNotificationsData> ServerNotificationsReceived;
}  // namespace ServerNotifications

namespace Social {
extern const GameEvent<> InAClubEntry;
extern const GameEvent<> NotInAClubEntry;
extern const GameEvent<> SocialEntry;
}  // namespace Social

namespace StateTransition {
extern const GameEvent<TallowGameStateId> StateTransitionBegin;
extern const GameEvent<TallowGameStateId> StateTransitionEnd;
}  // namespace StateTransition

namespace Store {
extern const GameEvent<> StoreEntry;
extern const GameEvent<> StoreExit;
extern const GameEvent<> RefreshStore;
extern const GameEvent<TransactionDto> TransactionSucceeded;  // when the thank-you screen opens
extern const GameEvent<TransactionDto> TransactionComplete;
extern const GameEvent<TransactionDto> TransactionCancelled;
}  // namespace Store

namespace TeamManager {
extern const GameEvent<> TeamManagerEntry;
}  // namespace TeamManager

namespace Town {
extern const GameEvent<> ReturnToRoot;
}  // namespace Town

namespace VideoAd {
extern const GameEvent<VideoAdCacheStatusEventParams> CacheStatusChanged;
}  // namespace VideoAd

}  // namespace GameEvents

}  // namespace Tallow
