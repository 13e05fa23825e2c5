#pragma once

#include <algorithm>
#include <deque>
#include <set>
#include <utility>

#include "sdk/clubs/InventedClubs.h"
#include "sdk/kestrel/core/StateFile.h"

// The clubs that the SDK's stand-in simulates on this device, with their members and chats. Use them only
// while you hold Lock().
namespace Kestrel {

inline constexpr int32_t kChatMessage = 0, kNotificationMessage = 1, kCustomMessage = 2;
inline constexpr int32_t kUserJoined = 2, kUserKicked = 3, kUserLeft = 4;

struct ChatLine {
    std::string id, author, authorName;
    int64_t time = 0;
    int32_t type = kChatMessage;
    int32_t notice = 0;
    std::string text;
};

struct ClubUser {
    std::string id, role;
    int64_t since = 0;
};

struct Club {
    std::string id, name, shortName, typeId;
    int64_t created = 0;
    int32_t maxSize = 0;
    bool isFreeJoin = false, canInvite = false, hasPassword = false, canRequest = false;
    std::map<std::string, std::string> attributes;
    std::vector<ClubUser> members, requests;
    std::deque<ChatLine> chat;  // the oldest first
    int64_t linesWritten = 0;
    bool isFounded = false;  // true if the player founded the club
    int32_t driftersCome = 0;

    ClubUser* Member(const std::string& personaId);
    bool IsFull() const { return std::ssize(members) >= maxSize; }
};

// Thrown to refuse a request. The request's callback gets it as an error.
struct ClubRefusal {
    int32_t code;
    const char* reason;
    const char* domain = "GroupServerError";
};
inline constexpr ClubRefusal kNoSuchClub{20005, "There is no such group"};

// Returns 1 for "Member" up to 4 for "Leader", and 0 for an unknown role.
int RankOf(const std::string& role);
int64_t ClubTime();  // seconds since 1970
std::string PlayerId();

class ClubWorld {
  public:
    ClubWorld();

    std::shared_ptr<Club> Find(const std::string& clubId) const;
    std::shared_ptr<Club> ClubOf(const std::string& personaId) const;

    std::shared_ptr<Club> Found(Club club);  // founds a club that the player leads
    // Lets the persona ask to join the club. Does nothing if it has asked already.
    void Ask(Club& club, const std::string& personaId);
    void Deny(Club& club, const std::string& personaId);
    void Admit(Club& club, const std::string& personaId);
    void Dismiss(Club& club, const std::string& personaId, int32_t notice);
    void SetRole(Club& club, ClubUser& member, const std::string& role);
    ChatLine Write(Club& club, ChatLine line);  // sets the line's id, time and author name
    void AnswerThePlayer(Club& club);
    // Does what other players would have done since the last call: they approve the player's requests to
    // join, and join the club that the player founded, or ask to join it.
    void CatchUp();
    // Calls `deed` and saves the clubs. If either fails, undoes all changes and throws.
    void Change(const std::function<void()>& deed);
    void Save() const;

    Clubs::InventedClubs invented;
    std::vector<std::shared_ptr<Club>> clubs;
    std::set<std::string> hiddenRecommendations;
    std::vector<std::string> friends;  // persona ids of the player's friends

  private:
    void Load();
    void Seed(const Clubs::InventedClubs::Club& model);
    bool HasPlayer(const Club& club) const;  // false if all members are invented

    std::map<std::string, size_t> _answersGiven;  // by club id: how many of the club's answers are used up
    int64_t _clubsFounded = 0;
};

// Calls `work` on the worker thread, and then `answer` with the error, or with null if there was none.
// `entry` is the SDK function that the client has called. If a test has scripted a failure of that function,
// or if the network loses the request, only `answer` is called, with that error.
//
// Chat calls run in the order in which the client has made them. All other calls may overtake each other.
void Attempt(const char* entry, void* data, std::function<void()> work,
             std::function<void(KestrelNativeError*)> answer);

// Creates an array for the C interface. The receiver frees it. An array of pointers ends with a null.
template <class T>
T* NewArray(const std::vector<T>& elements) {
    T* array = static_cast<T*>(std::calloc(elements.size() + 1, sizeof(T)));
    std::ranges::copy(elements, array);
    return array;
}

template <class T>
std::vector<T> PageOf(const std::vector<T>& all, int32_t start, int32_t count) {
    const int64_t first = std::clamp<int64_t>(start, 0, all.size());
    const int64_t end = std::clamp<int64_t>(first + count, first, all.size());
    return {all.begin() + first, all.begin() + end};
}

inline char* Lend(const std::string& text) { return const_cast<char*>(text.c_str()); }

// ---- Notifications to the client's listeners (Chat.cpp, SocialListeners.cpp)

void DeliverToSubscribers(const Club& club, const ChatLine& line);
void PostGroupNotification(const Club& club, const std::string& personaId, int32_t type,
                           const std::string& newRole = {});

}  // namespace Kestrel

// The client's reference to a club. Points to the club itself, so it also shows later changes.
struct KestrelNativeGroup {
    std::shared_ptr<Kestrel::Club> club;
};

struct KestrelNativeMessage {
    Kestrel::ChatLine line;
    std::string recipient, customType, payloadType;  // only for custom messages, whose payload is line.text
};
