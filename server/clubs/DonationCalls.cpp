#include "server/clubs/DonationCalls.h"

#include "server/clubs/ClubBoard.h"
#include "server/owned/Owned.h"
#include "server/owned/StoredStart.h"
#include "server/PlayerFile.proto.h"
#include "shared/dto/GameApiResponse.proto.h"
#include "shared/dto/gamestate/GameState.proto.h"
#include "shared/dto/gamestate/group/GroupGameState.proto.h"
#include "shared/dto/GroupsDTO.proto.h"
#include "shared/dto/notification/inventory/InventoryNotification.proto.h"
#include "shared/dto/notification/Notification.proto.h"
#include "shared/meta/InventoryResource.proto.h"

namespace GameServer::DonationCalls {
namespace {

constexpr char kNextAskTime[] = "nextAskForSeedsTime";

void RequireClub(const ClubBoard& board) {
    if (!board.HasClub()) throw Refuse(NoSale::InvalidOffer, "The player is in no club");
}

const Clubs::ClubRules::OfRarity& RequireSeed(const std::string& seedAlias) {
    const auto* const rules = ClubBoard::RulesOf(seedAlias);
    if (!rules) throw Refuse(NoSale::InvalidOffer, "There is no such seed");
    return *rules;
}

}  // namespace

Response Synchronize(Call& call) {
    SynchronizeGroupsResponse answer;
    answer.SetGroupId(ClubBoard(call).Kept().GroupId());
    return Response::Of(answer);
}

Response Ask(Call& call) {
    const auto ask = call.Body<AskForSeedsRequest>();
    ClubBoard board(call);
    RequireClub(board);
    RequireSeed(ask.itemAlias());
    const int64_t now = call.world.Now(), wait = 3600 * ClubBoard::Rules().cooldownHours;
    int64_t& nextAskTime = (*call.player->MutableCounters())[kNextAskTime];
    const int64_t lastAskTime = nextAskTime - wait;
    if (now < nextAskTime && lastAskTime == StoredStart(lastAskTime, wait, now))
        throw Refuse(NoSale::LimitReached, "It is too early to ask again");

    nextAskTime = now + wait;
    board.Open(call.playerId, ask.itemAlias());
    board.Kept().MutableDonationsStatus()->SetLastDonationRequestTime(call.world.Now());
    return Response::Of(board.Envelope());
}

Response Donate(Call& call) {
    const auto gift = call.Body<GiveSeedsRequest>();
    ClubBoard board(call);
    RequireClub(board);
    const auto& rules = RequireSeed(gift.itemAlias());
    AskForSeedsInfo* const request = board.Find(gift.askerPersonaId());
    if (!request || request->itemAlias() != gift.itemAlias() || gift.askerPersonaId() == call.playerId)
        throw Refuse(NoSale::Expired, "There is no such request");
    const int32_t missing = request->quantityRequested() - request->quantityReceived();
    // If nothing is missing, all the seeds have been given already. The player's inventory has not changed
    // then, so the response leaves it out.
    if (missing < 1) return Response::Of(board.Envelope());
    if (gift.quantity() < 1 ||
        gift.quantity() > std::min(missing, rules.CapAt(0) - ClubBoard::GivenBy(*request, call.playerId)))
        throw Refuse(NoSale::LimitReached, "So many seeds can't be given");

    const int32_t brindles = gift.quantity() * rules.brindlesPerSeed;
    Owned owned(*call.player);
    owned.AddItems(ClubBoard::ItemAliasOf(gift.itemAlias()), -gift.quantity());
    owned.AddCurrency("Brindles", brindles);
    ClubBoard::Give(*request, call.playerId, gift.quantity());
    ClubBoard::CountBrindles(*board.Kept().MutableDonationsStatus(), brindles, call.world.Now());

    GameApiResponse envelope = board.Envelope();
    InventoryResource& gained = *envelope.MutableNotifications()
                                     ->Add()
                                     ->MutableInventory()
                                     ->MutablePurchaseCompleted()
                                     ->MutableResourcesGained()
                                     ->Add();
    gained.SetType(CurrencyAlias);
    gained.SetValue("Brindles");
    gained.SetQuantity(brindles);
    return call.AnswerWithState(envelope);
}

Response ConsumeMailbox(Call& call) {
    ClubBoard board(call);
    Owned owned(*call.player);
    for (const GiveSeedsInfo& gift : board.Kept().GiveSeedsInfos())
        owned.AddItems(ClubBoard::ItemAliasOf(gift.itemAlias()), gift.quantityGiven());
    GameApiResponse envelope = board.Envelope();
    envelope.MutableGameState()->MutableGroupGameState()->MutableGiveSeedsInfos()->Swap(
        board.Kept().MutableGiveSeedsInfos());
    return call.AnswerWithState(envelope);
}

Response SetCooldown(Call& call) {
    const auto cheat = call.Body<SetAskForSeedsCooldownCheatRequest>();
    (*call.player->MutableCounters())[kNextAskTime] = call.world.Now() + cheat.cooldownInSeconds();
    return Response::Of(ClubBoard(call).Envelope());
}

}  // namespace GameServer::DonationCalls
