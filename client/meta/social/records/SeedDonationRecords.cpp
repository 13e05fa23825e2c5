/*
 * Turns the clubs' part of a server response into seed requests and donations, and works out how
 * much a player may still give. The parser empties both data managers before it fills them, so
 * entries that the response no longer has disappear. Requests are stored as shared pointers to
 * const, so a holder keeps an unchanged snapshot even after the next response.
 */
#include "client/meta/social/records/SeedDonationRecords.h"

#include <algorithm>

#include "client/foundation/text/PlayersText.h"
#include "shared/dto/gamestate/GameState.proto.h"
#include "shared/dto/gamestate/group/GroupGameState.proto.h"
#include "shared/dto/GroupsDTO.proto.h"

namespace Tallow {

INJECT_FIELDS(GroupsGameStateParser, Larkhill::Object, _requests, _donations)

int32_t AskForSeedsInfo::CountGivenBy(const std::string& personaId) const {
    int32_t count = 0;
    // One giver can appear several times, so the counts are added up: gifts of 1 and 1 by the same
    // player make 2.
    for (const GiveSeedsInfo& gift : GiveSeedsInfos)
        if (gift.GiverPersonaId == personaId) count += gift.Count;
    return count;
}

int32_t AskForSeedsInfo::MostToGive(const std::string& giverPersonaId, int32_t cap,
                                    int32_t seedsOwned) const {
    // The smallest of three limits wins: what the cap leaves this giver, what the request still
    // lacks, and what the giver owns. The first two can fall below zero, for example a cap of 1
    // after 2 given seeds, so the result is raised to 0.
    return std::max(
        0, std::min({cap - CountGivenBy(giverPersonaId), RequestedCount - ReceivedCount, seedsOwned}));
}

SeedRequestPtr AskForSeedsInfoDataManager::Find(const std::string& askerPersonaId) const {
    const auto found = DataDictionary().find(askerPersonaId);
    return found == DataDictionary().end() ? nullptr : found->second;
}

static GiveSeedsInfo GiftOf(const ::GiveSeedsInfo& message) {
    // The leading "::" in the parameter's type picks the protobuf message; the result is this
    // namespace's struct.
    return {message.giverPersonaId(), message.quantityGiven(), PlayersText::Name(message.giverName())};
}

void GroupsGameStateParser::ParseGameState(const ::GameState& state) {
    _requests->Clear();
    _requests->Override({});  // announces the response, even if it contains no requests
    for (const ::AskForSeedsInfo& message : state.GroupGameState().AskForSeedsInfos()) {
        AskForSeedsInfo request{message.askerPersonaId(), message.itemAlias(), message.quantityReceived(),
                                message.quantityRequested(), message.expiration()};
        for (const ::GiveSeedsInfo& gift : message.giveSeedsInfos())
            request.GiveSeedsInfos.push_back(GiftOf(gift));
        // The key comes from the message, not from `request`, because `request` is moved from in
        // the same call.
        _requests->Add(message.askerPersonaId(), std::make_shared<AskForSeedsInfo>(std::move(request)));
    }

    _donations->Clear();
    for (const ::GiveSeedsInfo& gift : state.GroupGameState().GiveSeedsInfos())
        _donations->Add(gift.giverPersonaId(), GiftOf(gift));
}

}  // namespace Tallow
