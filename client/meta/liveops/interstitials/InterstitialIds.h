#pragma once

#include <cstdint>

namespace Tallow {

// The points between screens at which an InterstitialMoment may run.
enum class InterstitialPlacementId : int32_t {
    TownMapEntry,
    StreetViewEntry,
    SocialEntry,
    TeamManagerEntry,
    StoreEntry,
    LiveEventsHubEntry,
    BossmawTowerEntry,
    BattleEndExit,
    GameLandingEntry,
    LevelPreviewEntry,
};

enum class InterstitialMomentId : int32_t {
    PlayerLevelUp,
    PostPlayerLevelUp,
    BossmawTowerEntryFtue,
    LiveEventStarted,
    TownMapEntryFtue,
    StreetViewEntryFtue,
    TownAllClearFtue,
    AppLaunchInterstitial,
    TownEntryLagoonInterstitial,
    OpenPendingPinatas,
    SocialEntryLagoonInterstitial,
    TeamManagerEntryInterstitial,
    ArenaEntryLagoonInterstitial,
    ArenaEntryFtue,
    StoreEntryFtue,
    LiveEventHubEntryFtue,
    ClaimMissedRewards,
    ClaimPendingStoreRewards,
    ResumePendingTransactions,
    SocialEntryFtue,
    PlayTownAudio,
    PlayStreetViewAudio,
    TeamManagerEntryFtue,
    TownMapPreMusicEntryFtue,
    FunnelTelemetryFirstInteraction,
    StreetViewEntryLagoonInterstitial,
    BossmawTowerEntryLagoonInterstitial,
    ArenaTournamentResetInterstitial,
    BattleEndInterstitial,
    ShowRateMyAppPromptInterstitial,
    SendCachedTutorialComplete,
    WaitForTutorials,
    ShowConflictResolutionFromAutoLogin,
    ShowPlayerWarnPopup,
    ShowLoginCalendarPopup,
    PlantChatter,
    EventStartPopup,
    EventEndPopup,
    LevelPreviewTutorial,
    LMTEndingPopup,
    LMTCompletePopup,
    GameLandingTutorial,
};

}  // namespace Tallow
