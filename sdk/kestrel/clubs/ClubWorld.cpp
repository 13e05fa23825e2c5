#include "sdk/kestrel/clubs/ClubWorld.h"

#include <fstream>

#include "sdk/kestrel/core/Errors.h"
#include "sdk/kestrel/identity/Personas.h"

namespace Kestrel {

NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(ChatLine, id, author, authorName, time, type, notice, text)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(ClubUser, id, role, since)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(Club, id, name, shortName, typeId, created, maxSize, isFreeJoin, canInvite,
                                   hasPassword, canRequest, attributes, members, requests, chat, linesWritten,
                                   isFounded, driftersCome)

namespace {

constexpr size_t kKeptChatLines = 100;
constexpr int32_t kFoundedClubSize = 20;
constexpr int64_t kSecondsToApprove = 60, kSecondsBetweenDrifters = 90;
constexpr int32_t kRequestSent = 0, kRequestAccepted = 1, kRequestRejected = 2, kMemberKicked = 4,
                  kMemberAdded = 5, kRoleChanged = 6;

}  // namespace

ClubUser* Club::Member(const std::string& personaId) {
    const auto found = std::ranges::find(members, personaId, &ClubUser::id);
    return found == members.end() ? nullptr : &*found;
}

int RankOf(const std::string& role) {
    static const std::map<std::string, int> ranks = {
        {"Member", 1}, {"Elder", 2}, {"Co-Leader", 3}, {"Leader", 4}};
    return ranks.contains(role) ? ranks.at(role) : 0;
}

int64_t ClubTime() { return Started().unixMicroseconds() / 1'000'000; }

std::string PlayerId() { return Personas::OwnId(); }

ClubWorld::ClubWorld() {
    if (std::ifstream file(Started().contentFolder + "/" + Clubs::InventedClubs::kFile); file)
        invented = Clubs::InventedClubs::Parse({std::istreambuf_iterator<char>(file), {}});
    for (const auto& [id, person] : invented.people)
        Personas::Introduce(id, person.name);
    Load();
    for (const auto& model : invented.clubs)
        if (!Find(model.id)) Seed(model);
}

void ClubWorld::Load() {
    StateFile::Load("clubs", [this](const nlohmann::json& kept) {
        const std::vector<Club> read = kept.at("clubs");
        _clubsFounded = kept.at("founded");
        friends = kept.value("friends", friends);
        for (const Club& club : read)
            clubs.push_back(std::make_shared<Club>(club));
    });
}

void ClubWorld::Save() const {
    nlohmann::json kept = nlohmann::json::array();
    for (const auto& club : clubs)
        kept.push_back(*club);
    StateFile::Save("clubs", {{"clubs", kept}, {"founded", _clubsFounded}, {"friends", friends}});
}

void ClubWorld::Change(const std::function<void()>& deed) {
    // If the change fails, Kestrel::Change restores the pointers in `clubs`, but not the Club objects. These
    // are restored here, in place, because the client's groups point to them too.
    const std::vector<std::shared_ptr<Club>> known = clubs;
    std::vector<Club> before;
    for (const auto& club : known)
        before.push_back(*club);
    try {
        Kestrel::Change(*this, deed);
    } catch (...) {
        for (size_t i = 0; i < known.size(); ++i)
            *known[i] = std::move(before[i]);
        throw;
    }
}

void ClubWorld::Seed(const Clubs::InventedClubs::Club& model) {
    Club club{.id = model.id,
              .name = model.name,
              .shortName = model.name,
              .typeId = "club",
              .created = ClubTime(),
              .maxSize = model.maxSize,
              .isFreeJoin = model.isOpen,
              .canInvite = true,
              .canRequest = !model.isOpen,
              .attributes = model.attributes};
    club.attributes["groupid"] = club.id;
    for (const auto& member : model.members)
        club.members.push_back({member.id, member.role, club.created});
    for (const auto& line : model.chat)
        club.chat.push_back({.id = club.id + "-" + std::to_string(++club.linesWritten),
                             .author = line.author,
                             .authorName = Personas::NameOf(line.author),
                             .time = ClubTime() - 60 * line.minutesAgo,
                             .text = line.text});
    clubs.push_back(std::make_shared<Club>(std::move(club)));
}

std::shared_ptr<Club> ClubWorld::Find(const std::string& clubId) const {
    const auto found = std::ranges::find(clubs, clubId, [](const auto& club) { return club->id; });
    return found == clubs.end() ? nullptr : *found;
}

std::shared_ptr<Club> ClubWorld::ClubOf(const std::string& personaId) const {
    const auto found = std::ranges::find_if(clubs, [&](const auto& club) { return club->Member(personaId); });
    return found == clubs.end() ? nullptr : *found;
}

bool ClubWorld::HasPlayer(const Club& club) const {
    return !std::ranges::all_of(
        club.members, [this](const ClubUser& member) { return invented.people.contains(member.id); });
}

std::shared_ptr<Club> ClubWorld::Found(Club club) {
    club.id = "founded-" + std::to_string(++_clubsFounded);
    club.created = ClubTime();
    club.maxSize = kFoundedClubSize;
    club.isFounded = true;
    const auto founded = clubs.emplace_back(std::make_shared<Club>(std::move(club)));
    Admit(*founded, PlayerId());
    return founded;
}

void ClubWorld::Ask(Club& club, const std::string& personaId) {
    if (std::ranges::count(club.requests, personaId, &ClubUser::id) > 0) return;
    club.requests.push_back({personaId, "", ClubTime()});
    PostGroupNotification(club, personaId, kRequestSent);
}

void ClubWorld::Deny(Club& club, const std::string& personaId) {
    std::erase_if(club.requests, [&](const ClubUser& request) { return request.id == personaId; });
    PostGroupNotification(club, personaId, kRequestRejected);
}

void ClubWorld::Admit(Club& club, const std::string& personaId) {
    const auto isTheirs = [&](const ClubUser& request) { return request.id == personaId; };
    const bool hasAsked = std::ranges::any_of(club.requests, isTheirs);
    for (const auto& any : clubs)
        std::erase_if(any->requests, isTheirs);
    club.members.push_back({personaId, club.members.empty() ? "Leader" : "Member", ClubTime()});
    Write(club, {.author = personaId, .type = kNotificationMessage, .notice = kUserJoined});
    PostGroupNotification(club, personaId, hasAsked ? kRequestAccepted : kMemberAdded);
}

void ClubWorld::Dismiss(Club& club, const std::string& personaId, int32_t notice) {
    // Notifies before the removal, so that the removed member is notified too.
    Write(club, {.author = personaId, .type = kNotificationMessage, .notice = notice});
    if (notice == kUserKicked) PostGroupNotification(club, personaId, kMemberKicked);
    std::erase_if(club.members, [&](const ClubUser& member) { return member.id == personaId; });

    const auto heir = std::ranges::max_element(club.members, {},
                                               [](const ClubUser& member) { return RankOf(member.role); });
    if (heir == club.members.end())
        std::erase(clubs, Find(club.id));
    else if (heir->role != "Leader")
        SetRole(club, *heir, "Leader");
}

void ClubWorld::SetRole(Club& club, ClubUser& member, const std::string& role) {
    member.role = role;
    PostGroupNotification(club, member.id, kRoleChanged, role);
}

ChatLine ClubWorld::Write(Club& club, ChatLine line) {
    line.id = club.id + "-" + std::to_string(++club.linesWritten);
    line.authorName = Personas::NameOf(line.author);
    line.time = ClubTime();
    club.chat.push_back(line);
    if (club.chat.size() > kKeptChatLines) club.chat.pop_front();
    DeliverToSubscribers(club, line);
    return line;
}

void ClubWorld::AnswerThePlayer(Club& club) {
    const auto model = std::ranges::find(invented.clubs, club.id, &Clubs::InventedClubs::Club::id);
    size_t& given = _answersGiven[club.id];
    if (model == invented.clubs.end() || given >= std::min(model->answers.size(), club.members.size()))
        return;
    if (const std::string& author = club.members[given].id; author != PlayerId())
        Write(club, {.author = author, .text = model->answers[given]});
    ++given;
}

void ClubWorld::CatchUp() {
    bool hasChanged = false;
    const auto havePassed = [&hasChanged, now = ClubTime()](int64_t seconds, int64_t& start) {
        if (start > now) {  // The clock was set back since `start`, so the seconds begin again.
            start = now;
            hasChanged = true;
        }
        return now >= start + seconds;
    };
    for (const auto& club : clubs) {
        const auto request = std::ranges::find(club->requests, PlayerId(), &ClubUser::id);
        if (request == club->requests.end() || !havePassed(kSecondsToApprove, request->since) ||
            club->IsFull())
            continue;
        Admit(*club, PlayerId());
        hasChanged = true;
    }

    const auto own = ClubOf(PlayerId());
    while (own && own->isFounded && !own->IsFull() && own->driftersCome < std::ssize(invented.drifters) &&
           havePassed(kSecondsBetweenDrifters * (own->driftersCome + 1), own->created)) {
        const std::string& drifter = invented.drifters[own->driftersCome++];
        hasChanged = true;
        if (const auto earlier = ClubOf(drifter)) {
            if (HasPlayer(*earlier)) continue;
            Dismiss(*earlier, drifter, kUserLeft);
        }
        if (own->isFreeJoin)
            Admit(*own, drifter);
        else
            Ask(*own, drifter);
    }
    if (hasChanged) TryToSave(*this);
}

void Attempt(const char* entry, void* data, std::function<void()> work,
             std::function<void(KestrelNativeError*)> answer) {
    const Control::Journey journey = BeginJourney(entry);
    const auto attempt = [data, work = std::move(work), answer = std::move(answer), journey,
                          error = TakeFailure(entry, journey)]() mutable {
        try {
            Use<ClubWorld>()->CatchUp();
            if (!error) work();
            if (!error && journey.isAnswerLost) error = NewError(kNoConnection, "The answer was lost");
        } catch (const ClubRefusal& refusal) {
            error = NewError(refusal.code, refusal.reason, refusal.domain);
        } catch (const std::filesystem::filesystem_error& exception) {
            error = NewError(CodeOf(exception), exception.what());
        }
        answer(error);
        DisposeAfterLastReply(data);
    };
    const bool isChat = std::string_view(entry).starts_with("KestrelBridge_Messaging");
    isChat ? Later(attempt, journey.delay) : LaterInAnyOrder(attempt, journey.delay);
}

}  // namespace Kestrel
