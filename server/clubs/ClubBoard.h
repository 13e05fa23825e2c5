#pragma once

#include "sdk/clubs/ClubRules.h"
#include "sdk/kestrel/ClubControl.h"
#include "server/Call.h"

class AskForSeedsInfo;
class DonationsStatus;
class GroupGameState;

namespace GameServer {

// The requests for seeds in a player's club, kept in their file. Making one brings them up to now: the
// invented members have asked, and given to the player.
class ClubBoard {
  public:
    explicit ClubBoard(Call& call);

    static const Clubs::ClubRules& Rules();
    static std::string ItemAliasOf(std::string seedAlias);  // requests write it in either letter case
    static const Clubs::ClubRules::OfRarity* RulesOf(const std::string& seedAlias);  // none if it is no seed
    static int32_t WeeklyBrindles(const DonationsStatus& status, int64_t now);       // earned since Monday

    bool HasClub() const { return !_membership.clubId.empty(); }
    AskForSeedsInfo* Find(const std::string& askerId);
    AskForSeedsInfo& Open(const std::string& askerId,
                          const std::string& seedAlias);  // in place of their last
    static void Give(AskForSeedsInfo& request, const std::string& giverId, int32_t quantity);
    static int32_t GivenBy(const AskForSeedsInfo& request, const std::string& giverId);

    // Its GiveSeedsInfos are the mailbox: what was given to the player and is not collected yet.
    GroupGameState& Kept() { return _kept; }
    GameApiResponse Envelope() const;  // with all open requests, and without the mailbox

  private:
    void LetMembersGive();
    void LetMembersAsk();

    const std::string _playerId;
    const int64_t _now;
    const KestrelClubs::Membership _membership;
    GroupGameState& _kept;
};

}  // namespace GameServer
