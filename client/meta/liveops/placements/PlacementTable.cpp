// Not formatted, so that each moment has a line of its own.
// clang-format off
#include "client/meta/liveops/placements/PlacementTable.h"

#include "client/foundation/events/GameEvents.h"
#include "client/meta/liveops/eventscreens/EventMoments.h"
#include "client/meta/liveops/rewards/ClaimMissedRewardsMoment.h"
#include "client/meta/progression/lmt/LmtMoments.h"
#include "client/meta/tutorial/moments/TutorialMoments.h"

namespace Tallow {

namespace {

template <class T>
Larkhill::Owned<InterstitialMoment> Moment() { return Larkhill::New<T>(); }

}  // namespace

const std::vector<PlacementRow>& PlacementTable() {
    using enum InterstitialMomentId;
    using Place = InterstitialPlacementId;
    static const std::vector<PlacementRow> rows = {
        {Place::SocialEntry, GameEvents::Social::SocialEntry, {
            Moment<SocialEntryFtueMoment>,
         }, {SocialEntryFtue, SocialEntryLagoonInterstitial}},

        {Place::TeamManagerEntry, GameEvents::TeamManager::TeamManagerEntry, {
            Moment<TeamManagerEntryFtueMoment>,
         }, {TeamManagerEntryFtue, TeamManagerEntryInterstitial}},

        {Place::StoreEntry, GameEvents::Store::StoreEntry, {
            Moment<StoreEntryFtueMoment>,
         }, {StoreEntryFtue}},

        {Place::BattleEndExit, GameEvents::Application::BattleEndResultsExit, {
         }, {BattleEndInterstitial}},

        {Place::GameLandingEntry, GameEvents::InterstitialPlacement::GameHubEntry, {
            Moment<ClaimMissedRewardsMoment>,
            Moment<EventStartPopupMoment>,
            Moment<EventEndedPopupMoment>,
            Moment<ShowLmtEndingPopupMoment>,
            Moment<ShowLmtCompletePopupMoment>,
            Moment<GameLandingTutorialMoment>,
         }, {ResumePendingTransactions, ClaimMissedRewards, LMTCompletePopup, LMTEndingPopup, EventEndPopup, EventStartPopup, GameLandingTutorial}},

        {Place::LevelPreviewEntry, GameEvents::InterstitialPlacement::LevelPreviewEntry, {
            Moment<EventStartPopupMoment>,
            Moment<EventEndedPopupMoment>,
            Moment<LevelPreviewTutorialMoment>,
            Moment<ShowLmtCompletePopupMoment>,
         }, {LMTCompletePopup, EventEndPopup, EventStartPopup, LevelPreviewTutorial}},
    };
    return rows;
}

}  // namespace Tallow
