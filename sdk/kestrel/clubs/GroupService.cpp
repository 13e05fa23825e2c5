#include <nlohmann/json.hpp>

#include "sdk/kestrel/clubs/ClubWorld.h"
#include "sdk/kestrel/core/Values.h"

// The functions of the SDK's C interface for finding and founding clubs, and for the player's friends.
namespace Kestrel {

namespace {

constexpr int32_t kFreeToJoinOnly = 1, kInteractable = 2;
constexpr int32_t kAnyFilter = 1;

// Turns a capital into its small letter. Knows the letters of the game's languages, which is enough for a
// search.
char32_t SmallLetterOf(char32_t letter) {
    constexpr char32_t kCapitals[][3] = {
        {U'A', U'Z', U'a'}, {U'À', U'Ö', U'à'}, {U'Ø', U'Þ', U'ø'}, {U'Ѐ', U'Џ', U'ѐ'}, {U'А', U'Я', U'а'}};
    for (const auto& [first, last, small] : kCapitals)
        if (letter >= first && letter <= last) return small + (letter - first);
    return letter;
}

// Turns capitals into small letters, so that a search finds both. Works in place: a letter that SmallLetterOf
// knows has one or two bytes, and its small letter has as many.
std::string FoldCase(std::string text) {
    for (size_t i = 0; i < text.size(); ++i) {
        const unsigned char lead = text[i], next = text[i + 1];
        if (lead < 0x80) {
            text[i] = SmallLetterOf(lead);
        } else if ((lead & 0xE0) == 0xC0 && (next & 0xC0) == 0x80) {
            const char32_t small = SmallLetterOf((lead & 0x1F) << 6 | (next & 0x3F));
            text[i] = 0xC0 | small >> 6;
            text[++i] = 0x80 | (small & 0x3F);
        }
    }
    return text;
}

// True if the club has the attribute that the filter asks for. A filter is "name=value", or
// "name=least:most", where either limit may be left out.
bool PassesFilter(const Club& club, const std::string& filter) {
    const size_t equals = filter.find('=');
    const auto attribute = club.attributes.find(filter.substr(0, equals));
    if (equals == std::string::npos || attribute == club.attributes.end()) return false;
    const std::string wanted = filter.substr(equals + 1);
    const size_t colon = wanted.find(':');
    if (colon == std::string::npos) return attribute->second == wanted;

    const auto number = [](const std::string& text) { return nlohmann::json::parse(text, nullptr, false); };
    const auto value = number(attribute->second), least = number(wanted.substr(0, colon)),
               most = number(wanted.substr(colon + 1));
    return value.is_number() && (!least.is_number() || least <= value) &&
           (!most.is_number() || value <= most);
}

bool IsOfType(const Club& club, const std::string& typeId) { return typeId.empty() || club.typeId == typeId; }

// Returns all clubs, those in the player's language first.
std::vector<std::shared_ptr<Club>> ClubsInOrder() {
    const std::unique_ptr<char, decltype(&std::free)> language(
        KestrelBridge_ApplicationEnvironment_getApplicationLanguageCode(), &std::free);
    const auto world = Use<ClubWorld>();
    std::vector<std::shared_ptr<Club>> clubs = world->clubs;
    std::ranges::stable_partition(clubs, [&](const auto& club) {
        const auto& models = world->invented.clubs;
        const auto model = std::ranges::find(models, club->id, &Clubs::InventedClubs::Club::id);
        return model != models.end() && model->language == language.get();
    });
    return clubs;
}

void ListClubs(const char* entry, int32_t start, int32_t count, KestrelGroupsCallback callback, void* data,
               std::function<bool(Club&)> isWanted) {
    Attempt(
        entry, data, [] {},
        [=](KestrelNativeError* error) {
            std::vector<std::shared_ptr<Club>> found;
            for (const auto& club : ClubsInOrder())
                if (!error && isWanted(*club)) found.push_back(club);
            std::vector<KestrelNativeGroup*> groups;
            for (const auto& club : PageOf(found, start, count))
                groups.push_back(new KestrelNativeGroup{club});
            callback(start, groups.size(), NewArray(groups), error, data);
        });
}

void AnswerWithClub(const char* entry, KestrelGroupCallback callback, void* data,
                    std::function<std::shared_ptr<Club>(ClubWorld&)> find) {
    const auto club = std::make_shared<std::shared_ptr<Club>>();
    Attempt(
        entry, data, [=] { *club = find(Use<ClubWorld>().state); },
        [=](KestrelNativeError* error) {
            callback(error ? nullptr : new KestrelNativeGroup{*club}, error, data);
        });
}

void FoundClub(const char* entry, const Club& wanted, KestrelGroupCallback callback, void* data) {
    AnswerWithClub(entry, callback, data, [wanted](ClubWorld& world) {
        if (world.ClubOf(PlayerId())) throw ClubRefusal{20004, "The user is in a group already"};
        if (wanted.name.empty()) throw ClubRefusal{20007, "A group needs a name"};
        std::shared_ptr<Club> club;
        world.Change([&] { club = world.Found(wanted); });
        return club;
    });
}

}  // namespace

extern "C" {

void KestrelBridge_GroupService_fetchGroupById(const char* groupId, KestrelGroupCallback callback,
                                               void* data) {
    AnswerWithClub(__func__, callback, data, [id = Text(groupId)](ClubWorld& world) {
        if (!world.Find(id)) throw kNoSuchClub;
        return world.Find(id);
    });
}

void KestrelBridge_GroupService_fetchUserGroups(const char* typeId, int32_t start, int32_t count,
                                                KestrelGroupsCallback callback, void* data) {
    ListClubs(__func__, start, count, callback, data,
              [type = Text(typeId)](Club& club) { return IsOfType(club, type) && club.Member(PlayerId()); });
}

void KestrelBridge_GroupService_fetchUserJoinRequests(int32_t start, int32_t count,
                                                      KestrelGroupsCallback callback, void* data) {
    ListClubs(__func__, start, count, callback, data,
              [](Club& club) { return std::ranges::count(club.requests, PlayerId(), &ClubUser::id) > 0; });
}

void KestrelBridge_GroupService_searchGroup(NativeGroupSearchRequest request, int32_t start, int32_t count,
                                            KestrelGroupsCallback callback, void* data) {
    const auto isWanted = [request, type = Text(request.typeId), name = FoldCase(Text(request.name)),
                           filters = Take(request.attributeFilters)](Club& club) {
        const auto passes = [&](const std::string& filter) { return PassesFilter(club, filter); };
        const bool needsOneFilter = request.searchCondition == kAnyFilter && !filters.empty();
        if (!(needsOneFilter ? std::ranges::any_of(filters, passes) : std::ranges::all_of(filters, passes)))
            return false;
        if (request.mode == kFreeToJoinOnly && !club.isFreeJoin) return false;
        if (request.mode == kInteractable && !club.isFreeJoin && !club.canRequest) return false;
        if (request.hasMinMemberCount && club.members.size() < request.minMemberCount) return false;
        if (request.hasMaxMemberCount && club.members.size() > request.maxMemberCount) return false;
        if (request.excludeFull && club.IsFull()) return false;
        return IsOfType(club, type) && FoldCase(club.name).find(name) != std::string::npos;
    };
    ListClubs(__func__, start, count, callback, data, isWanted);
}

void KestrelBridge_GroupService_createGroup(const char* name, const char* shortName, const char* typeId,
                                            const char*, KestrelGroupCallback callback, void* data) {
    FoundClub(__func__,
              {.name = Text(name), .shortName = Text(shortName), .typeId = Text(typeId), .isFreeJoin = true},
              callback, data);
}

void KestrelBridge_GroupService_createGroupWithParams(NativeGroupCreateParams wanted,
                                                      KestrelGroupCallback callback, void* data) {
    const Club club{
        .name = Text(wanted.name),
        .shortName = Text(wanted.shortName),
        .typeId = Text(wanted.groupType),
        .isFreeJoin = !wanted.joinOptionsProvided || wanted.isFreeJoin,
        .canInvite = wanted.canInviteToJoin != 0,
        .hasPassword = wanted.isPasswordProtected != 0,
        .canRequest = wanted.canUserRequestMembership != 0,
        .attributes = Take(wanted.attributes),
    };
    FoundClub(__func__, club, callback, data);
}

void KestrelBridge_GroupService_fetchGroupRecommendations(
    KestrelBridge_NativeGroupRecommendationsRequest request, KestrelTextCallback callback, void* data) {
    Attempt(
        __func__, data, [] {},
        [=, type = Text(request.groupTypeId)](KestrelNativeError* error) {
            const auto world = Use<ClubWorld>();
            nlohmann::json recommended = nlohmann::json::array();
            for (const auto& club : world->clubs)
                if (IsOfType(*club, type) && !club->IsFull() && !club->Member(PlayerId()) &&
                    !world->hiddenRecommendations.contains(club->id))
                    recommended.push_back({{"groupguid", club->id}, {"maxSize", club->maxSize}});
            callback(error ? nullptr : nlohmann::json{{"recs", recommended}}.dump().c_str(), error, data);
        });
}

void KestrelBridge_GroupService_hideGroupRecommendation(const char* groupId, KestrelTextCallback callback,
                                                        void* data) {
    Attempt(
        __func__, data, [id = Text(groupId)] { Use<ClubWorld>()->hiddenRecommendations.insert(id); },
        [=](KestrelNativeError* error) { callback("{}", error, data); });
}

void KestrelBridge_FriendsService_fetchConsolidatedFriendList(char** platforms,
                                                              KestrelConsolidatedFriendsCallback callback,
                                                              void* data) {
    Attempt(
        __func__, data, [] {},
        [=, asked = Take(platforms)](KestrelNativeError* error) {
            const auto world = Use<ClubWorld>();
            std::vector<NativeConsolidatedFriend> friends;
            for (const std::string& id : world->friends) {
                char* const name = Lend(world->invented.people[id].name);
                if (!error && !asked.empty())
                    friends.push_back({.displayName = name,
                                       .nickName = name,
                                       .personaId = Lend(id),
                                       .userId = Lend(id),
                                       .platform = Lend(asked.front())});
            }
            callback({static_cast<int32_t>(friends.size()), NewArray(friends)}, error, data);
        });
}

// Adds the friend at once, because the invented players accept all invitations.
void KestrelBridge_FriendsService_sendInvitation(const char* userId, KestrelOutcomeCallback callback,
                                                 void* data) {
    const auto invite = [id = Text(userId)] {
        const auto world = Use<ClubWorld>();
        if (!world->invented.people.contains(id))
            throw ClubRefusal{107, "There is no such user", "Friends2Error"};
        if (std::ranges::count(world->friends, id) > 0) return;
        world->Change([&] { world->friends.push_back(id); });
    };
    Attempt(__func__, data, invite, [=](KestrelNativeError* error) { callback(error, data); });
}

// Always returns an empty list, because nobody invites the player.
void KestrelBridge_FriendsService_fetchInboundInvitations(int32_t start, int32_t, KestrelFlag32,
                                                          KestrelFriendsCallback callback, void* data) {
    Attempt(
        __func__, data, [] {},
        [=](KestrelNativeError* error) { callback(start, 0, 0, nullptr, error, data); });
}
}

}  // namespace Kestrel
