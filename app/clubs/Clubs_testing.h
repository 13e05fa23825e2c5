#pragma once

#include "app/Player_testing.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/meta/social/groups/GroupsController.h"
#include "client/meta/social/records/GroupDataManagers.h"
#include "client/telemetry/beacon/Beacon_testing.h"
#include "engine/core/SceneObject.h"
#include "engine/pointer/Hand.h"
#include "sdk/kestrel/ClubControl.h"

namespace Tallow {

// Plays the full boot, with the invented clubs of content/clubs.
class ClubsTest : public PlayerTest {
  protected:
    ClubsTest() { player.UseFullBoot(); }

    static std::string OwnId() { return Player::Get<IIdentityProvider>().CurrentPersonaId(); }
    static std::string ClubId() { return KestrelClubs::MembershipOf(OwnId()).clubId; }

    void OpenClubs(std::string_view screen) {
        player.ReachHub();
        player.Tap("openClubs");
        player.WaitForScreen(screen);
    }

    // Joins the club directly, without the search screens, and opens it.
    void StartInClub(const std::string& clubId = "club-1") {
        player.ReachHub();
        KestrelClubs::Join(clubId, OwnId());
        Player::Get<GroupsController>().FetchCurrentGroups();
        player.WaitUntil("the club",
                         [] { return Player::Get<CurrentGroupsDataManager>().CurrentClub() != nullptr; });
        OpenClubs("inClub");
    }

    // Founds a club, which the player then leads, and opens it.
    void FoundClub() {
        OpenClubs("noClub");
        player.Tap("foundClub");
        Fill("nameField", "Moss Bosses");
        player.Tap("saveClub");
        player.WaitForScreen("inClub");
    }

    void Fill(std::string_view field, std::string_view text) {
        player.Tap(field);
        player.Hand().PressKey(Engine::Key::A, Engine::Key::LeftControl);
        player.Type(text);
    }

    void Picture(const std::string& name) {
        player.Wait(0.6);
        player.SavePicture("club-" + name);
    }

    // Returns the texts of all labels with that name, from the top down.
    static std::vector<std::string> ReadAll(std::string_view name);
    // Returns the names of the players whose join requests are still open.
    static std::vector<std::string> ReadOpenRequests();
    // Taps `button` in the row whose `label` contains `text`.
    void TapBeside(std::string_view label, const std::string& text, std::string_view button);
    void WaitForText(std::string_view name, const std::string& part);

    BeaconLog beacons;
};

}  // namespace Tallow
