#pragma once

#include "sdk/clubs/ClubRules.h"
#include "sdk/kestrel/ClubControl.h"
#include "server/Call.h"

class AskForSeedsInfo;
class DonationsStatus;
class GroupGameState;

namespace GameServer {

// The requests for seeds in a player's club, which are kept in the player's file. The constructor brings them
// up to date: it removes expired requests, and lets the invented members (see InventedClubs) open new
// requests and give seeds to the player. The requests of other clubs are kept, too, so that the player finds
// them unchanged if they come back.
class ClubBoard {
  public:
    explicit ClubBoard(Call& call);

    static const Clubs::ClubRules& Rules();
    static std::string ItemAliasOf(std::string seedAlias);  // "burrbow_SEED" becomes "burrbow_seed"
    static const Clubs::ClubRules::OfRarity* RulesOf(const std::string& seedAlias);  // null if it is no seed
    static int32_t WeeklyBrindles(const DonationsStatus& status, int64_t now);       // earned since Monday
    static void CountBrindles(DonationsStatus& status, int32_t brindles, int64_t now);

    bool HasClub() const { return !_membership.clubId.empty(); }
    AskForSeedsInfo* Find(const std::string& askerId);  // null if the board shows no request by `askerId`
    AskForSeedsInfo& Open(const std::string& askerId,
                          const std::string& seedAlias);  // replaces the asker's last request
    static void Give(AskForSeedsInfo& request, const std::string& giverId, int32_t quantity);
    static int32_t GivenBy(const AskForSeedsInfo& request, const std::string& giverId);

    // Returns the club data in the player's file. Its GiveSeedsInfos are the mailbox: gifts that the player
    // has not collected yet.
    GroupGameState& Kept() { return _kept; }
    GameApiResponse Envelope() const;  // contains the requests that the board shows, but not the mailbox

  private:
    // True for the requests of the club's members, and always for the player's own request, which tells how
    // long the player must wait before the next one.
    bool Shows(const AskForSeedsInfo& request) const;
    void LetMembersGive(PlayerFile& player);
    void LetMembersAsk();

    const std::string _playerId;
    const int64_t _now;
    const KestrelClubs::Membership _membership;
    GroupGameState& _kept;
};

}  // namespace GameServer
