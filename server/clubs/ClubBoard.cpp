#include "server/clubs/ClubBoard.h"

#include <algorithm>
#include <chrono>

#include "engine/platform/GameFolder.h"
#include "sdk/clubs/InventedClubs.h"
#include "server/clubs/ProfileCalls.h"
#include "server/owned/ItemCatalog.h"
#include "server/owned/StoredStart.h"
#include "server/PlayerFile.proto.h"
#include "shared/dto/GameApiResponse.proto.h"
#include "shared/dto/gamestate/GameState.proto.h"
#include "shared/dto/gamestate/group/GroupGameState.proto.h"
#include "shared/dto/GroupsDTO.proto.h"

namespace GameServer {

namespace {

constexpr int64_t kSecondsPerHour = 3600;

template <class Condition>
void DropRequests(GroupGameState& state, Condition isDropped) {
    auto& requests = *state.MutableAskForSeedsInfos();
    requests.erase(std::remove_if(requests.begin(), requests.end(), isDropped), requests.end());
}

}  // namespace

ClubBoard::ClubBoard(Call& call)
    : _playerId(call.playerId),
      _now(call.world.Now()),
      _membership(KestrelClubs::MembershipOf(call.playerId)),
      _kept(*call.player->MutableState()->MutableGroupGameState()) {
    _kept.SetGroupId(_membership.clubId);
    const int64_t openFor = Rules().requestHours * kSecondsPerHour;
    for (AskForSeedsInfo& request : *_kept.MutableAskForSeedsInfos())
        request.SetExpiration(StoredStart(request.expiration() - openFor, openFor, _now) + openFor);
    LetMembersGive(*call.player);
    DropRequests(_kept, [this](const AskForSeedsInfo& request) { return request.expiration() <= _now; });
    LetMembersAsk();
}

const Clubs::ClubRules& ClubBoard::Rules() {
    static const auto rules = Clubs::ClubRules::Parse(Engine::GameFolder::Read(Clubs::ClubRules::kFile));
    return rules;
}

std::string ClubBoard::ItemAliasOf(std::string seedAlias) {
    if (seedAlias.ends_with("_SEED")) seedAlias.replace(seedAlias.size() - 4, 4, "seed");
    return seedAlias;
}

const Clubs::ClubRules::OfRarity* ClubBoard::RulesOf(const std::string& seedAlias) {
    const auto& items = ItemCatalog::Shipped().newItems;
    const auto seed = items.find(ItemAliasOf(seedAlias));
    if (seed == items.end() || seed->second.ItemType() != "SEED") return nullptr;
    return &Rules().Of(AttributeOf(seed->second.Static(), "rarity"));
}

int32_t ClubBoard::WeeklyBrindles(const DonationsStatus& status, int64_t now) {
    const auto weekOf = [](int64_t time) { return (time / 86400 + 3) / 7; };  // 1970 began on a Thursday
    return weekOf(status.lastBrindlesReceivedRefreshTime()) == weekOf(now) ? status.brindlesReceived() : 0;
}

void ClubBoard::CountBrindles(DonationsStatus& status, int32_t brindles, int64_t now) {
    status.SetBrindlesReceived(WeeklyBrindles(status, now) + brindles);
    status.SetLastBrindlesReceivedRefreshTime(now);
}

bool ClubBoard::Shows(const AskForSeedsInfo& request) const {
    return request.askerPersonaId() == _playerId ||
           std::ranges::count(_membership.memberIds, request.askerPersonaId()) > 0;
}

AskForSeedsInfo* ClubBoard::Find(const std::string& askerId) {
    for (AskForSeedsInfo& request : *_kept.MutableAskForSeedsInfos())
        if (request.askerPersonaId() == askerId && Shows(request)) return &request;
    return nullptr;
}

AskForSeedsInfo& ClubBoard::Open(const std::string& askerId, const std::string& seedAlias) {
    DropRequests(_kept, [&](const AskForSeedsInfo& request) { return request.askerPersonaId() == askerId; });
    AskForSeedsInfo& request = *_kept.MutableAskForSeedsInfos()->Add();
    request.SetAskerPersonaId(askerId);
    request.SetItemAlias(seedAlias);
    request.SetQuantityRequested(RulesOf(seedAlias)->seedsPerRequest);
    request.SetExpiration(_now + Rules().requestHours * kSecondsPerHour);
    return request;
}

void ClubBoard::Give(AskForSeedsInfo& request, const std::string& giverId, int32_t quantity) {
    GiveSeedsInfo& gift = *request.MutableGiveSeedsInfos()->Add();
    gift.SetGiverPersonaId(giverId);
    gift.SetAskerPersonaId(request.askerPersonaId());
    gift.SetItemAlias(request.itemAlias());
    gift.SetQuantityGiven(quantity);
    const auto& people = ProfileCalls::Invented().people;
    if (const auto giver = people.find(giverId); giver != people.end()) gift.SetGiverName(giver->second.name);
    request.SetQuantityReceived(request.quantityReceived() + quantity);
}

int32_t ClubBoard::GivenBy(const AskForSeedsInfo& request, const std::string& giverId) {
    int32_t given = 0;
    for (const GiveSeedsInfo& gift : request.giveSeedsInfos())
        if (gift.giverPersonaId() == giverId) given += gift.quantityGiven();
    return given;
}

// Lets the other members answer the player's own request for seeds: every minutesBetweenGifts minutes, one
// more of them gives as many seeds as the rules allow.
void ClubBoard::LetMembersGive(PlayerFile& player) {
    AskForSeedsInfo* const own = Find(_playerId);
    const auto* const rules = own ? RulesOf(own->itemAlias()) : nullptr;
    if (!rules) return;
    const int64_t secondsOpen =
        std::min(_now, own->expiration()) - own->expiration() + Rules().requestHours * kSecondsPerHour;
    const int64_t giftsDue = secondsOpen / (60 * Rules().minutesBetweenGifts);
    for (const std::string& memberId : _membership.memberIds) {
        const int32_t quantity =
            std::min(rules->CapAt(0), own->quantityRequested() - own->quantityReceived());
        if (own->giveSeedsInfos().size() >= giftsDue || quantity < 1) return;
        if (memberId == _playerId || GivenBy(*own, memberId) > 0) continue;
        Give(*own, memberId, quantity);
        CountBrindles((*player.MutableGivers())[memberId], quantity * rules->brindlesPerSeed, _now);
        *_kept.MutableGiveSeedsInfos()->Add() = *own->giveSeedsInfos().rbegin();
    }
}

// Opens a request for each invented member who wishes for seeds and has no request, if members may ask for
// these seeds today. Some of these requests look as if they had been open for a while: they have already
// received a few seeds, and expire sooner.
void ClubBoard::LetMembersAsk() {
    using namespace std::chrono;
    const int32_t today = weekday(floor<days>(sys_seconds(seconds(_now)))).iso_encoding();
    const auto& people = ProfileCalls::Invented().people;
    int32_t askers = 0;
    for (const std::string& memberId : _membership.memberIds) {
        const auto person = people.find(memberId);
        const auto* const rules = person == people.end() ? nullptr : RulesOf(person->second.wish + "_SEED");
        if (!rules) continue;
        const int32_t turn = askers++ % 3;
        if (Find(memberId) || !rules->IsAllowedOn(today)) continue;
        AskForSeedsInfo& request = Open(memberId, person->second.wish + "_SEED");
        request.SetQuantityReceived(request.quantityRequested() * turn / 3);
        request.SetExpiration(request.expiration() - Rules().requestHours * kSecondsPerHour * turn / 5);
    }
}

GameApiResponse ClubBoard::Envelope() const {
    GameApiResponse envelope;
    GroupGameState& told = *envelope.MutableGameState()->MutableGroupGameState() = _kept;
    told.ClearGiveSeedsInfos();
    DropRequests(told, [this](const AskForSeedsInfo& request) { return !Shows(request); });
    return envelope;
}

}  // namespace GameServer
