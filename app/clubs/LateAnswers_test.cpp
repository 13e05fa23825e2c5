#include "app/clubs/Clubs_testing.h"
#include "app/clubs/Faults_testing.h"
#include "client/meta/social/records/TallowPlayerInfo.h"
#include "server/LocalServer.h"

namespace Tallow {
namespace {

using testing::ElementsAre;

// The player does something while an earlier request is still unanswered.
struct LateClubAnswers : ClubsTest {
    ~LateClubAnswers() override { HoldSdkReplies(false); }

    void LetAnswersCome() {
        HoldSdkReplies(false);
        player.Wait(3);
    }
};

TEST_F(LateClubAnswers, DoNotCostTheNextClubTheProfilesOfItsMembers) {
    OpenClubs("noClub");
    const char* const kProfiles = "public-profile/v1/get-public-profiles";
    player.Server().Script(kProfiles, {.delivery = GameServer::Delivery::HeldBack});
    TapBeside("clubName", "The Night Watch", "showClub");
    player.WaitUntil("the request", [&] { return !player.Server().Requests(kProfiles).empty(); });
    player.PressBack();
    TapBeside("clubName", "Early Sprouts", "showClub");
    player.WaitFor("viewedMembers");
    player.Server().ReleaseHeld();
    player.WaitUntil("the profiles", [] {
        const PlayerInfoPtr member = Player::Get<TallowPlayerInfoDataManager>().Find("7001");
        return member && member->PublicPlayerInfo;
    });
}

}  // namespace
}  // namespace Tallow
