/*
 * Turns a ban still in force into a 403 refusal, thrown so that the caller goes no further.
 */
#include "server/Bans.h"

#include <google/protobuf/util/time_util.h>

#include "server/HttpMessage.h"
#include "server/PlayerFile.proto.h"
#include "shared/dto/BannedPlayer.proto.h"

namespace GameServer {

void Bans::Enforce(const PlayerFile& player, int64_t now) {
    using google::protobuf::util::TimeUtil;

    const int64_t until = player.Ban().Until();
    // An end of 0 means no expiry; with until = 100, the ban has already lapsed at now = 100.
    if (!player.HasBan() || (until != 0 && until <= now)) return;
    BannedPlayer ban;
    if (until != 0) ban.SetBannedUntil(TimeUtil::ToString(TimeUtil::SecondsToTimestamp(until)));
    ban.SetBanReason(player.Ban().Reason());
    throw Refusal{Response::Of(ban, 403)};
}

}  // namespace GameServer
