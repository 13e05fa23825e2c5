#include "server/clubs/ProfileCalls.h"

#include <event2/http.h>

#include "engine/platform/GameFolder.h"
#include "sdk/clubs/InventedClubs.h"
#include "sdk/kestrel/ClubControl.h"
#include "server/clubs/ClubBoard.h"
#include "server/PlayerFile.proto.h"
#include "server/PlayerStore.h"
#include "shared/dto/gamestate/GameState.proto.h"
#include "shared/dto/gamestate/group/GroupGameState.proto.h"
#include "shared/dto/GroupsDTO.proto.h"
#include "shared/dto/PublicProfile.proto.h"
#include "shared/dto/RegistrationDTO.proto.h"
#include "shared/dto/TosPetition.proto.h"

namespace GameServer::ProfileCalls {
namespace {

// Each invented player comes online every minutesAway + 1 minutes. weeklyBrindles serves as an offset, so
// that they do not all come at the same time.
int64_t LastVisitOf(const Clubs::InventedClubs::Person& person, int64_t now) {
    const int64_t round = 60 * (person.minutesAway + 1), ownMoment = 60 * person.weeklyBrindles;
    return now - (now + ownMoment) % round;
}

std::optional<PublicProfile> ProfileOf(const Call& call, const std::string& id) {
    PublicProfile profile;
    profile.SetPlayerId(id);
    if (const auto found = Invented().people.find(id); found != Invented().people.end()) {
        const Clubs::InventedClubs::Person& person = found->second;
        profile.SetAlias(person.name);
        profile.SetDisplayName(person.name);
        profile.SetAvatar("atlas.playerAvatars." + person.avatar);
        profile.SetTownLevel(person.level);
        int32_t brindles = person.weeklyBrindles;
        if (const auto giver = call.player->Givers().find(id); giver != call.player->Givers().end())
            brindles += ClubBoard::WeeklyBrindles(giver->second, call.world.Now());
        profile.SetBrindlesReceivedCurrentWeek(brindles);
        profile.SetLastActivityTime(
            std::max(LastVisitOf(person, call.world.Now()), KestrelClubs::LastDeedOf(id)));
        return profile;
    }

    const PlayerFile player =
        id == call.playerId ? *call.player : PlayerStore::Load(call.world.dataFolder, id);
    if (id != call.playerId && player.ByteSizeLong() == 0) return std::nullopt;
    profile.SetAlias(player.Alias().NickName());
    profile.SetDisplayName(player.Alias().DisplayName());
    profile.SetAvatar(player.Alias().Avatar());
    profile.SetBrindlesReceivedCurrentWeek(
        ClubBoard::WeeklyBrindles(player.State().GroupGameState().DonationsStatus(), call.world.Now()));
    profile.SetLastActivityTime(call.world.Now());
    return profile;
}

}  // namespace

const Clubs::InventedClubs& Invented() {
    static const auto invented =
        Clubs::InventedClubs::Parse(Engine::GameFolder::Read(Clubs::InventedClubs::kFile));
    return invented;
}

Response GetOne(Call& call) {
    const std::unique_ptr<char, void (*)(void*)> id(
        evhttp_uridecode(std::string(call.RestOfPath()).c_str(), false, nullptr), std::free);
    const std::optional<PublicProfile> profile = ProfileOf(call, id.get());
    return profile ? Response::Of(*profile) : Response{404};
}

Response GetMany(Call& call) {
    // The constructor makes the club's members give seeds. Call it first, because the profiles show the ribbons
    // that the members get for giving.
    ClubBoard{call};
    const auto request = call.Body<GetPublicProfilesRequest>();
    GetPublicProfilesResponse answer;
    for (const std::string& id : request.playerIds())
        if (const auto profile = ProfileOf(call, id)) *answer.MutablePublicProfiles()->Add() = *profile;
    return Response::Of(answer);
}

}  // namespace GameServer::ProfileCalls
