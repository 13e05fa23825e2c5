#pragma once

#include <string>
#include <vector>

#include "sdk/kestrel_api.h"

// Lets the local server and tests read and change the clubs of the SDK's stand-in. The client does not use
// it. (Its namespace is not called Kestrel, because one of the game's messages has an enum value of that
// name.)
namespace KestrelClubs {

struct Membership {
    std::string clubId;  // empty if the persona is in no club
    std::vector<std::string> memberIds;
};
KESTREL_EXPORT Membership MembershipOf(const std::string& personaId);
// Returns when the persona last wrote in their club's chat, or joined the club; 0 if the chat shows neither.
KESTREL_EXPORT int64_t LastDeedOf(const std::string& personaId);

// ---- What other players do. Each call takes effect at once. If the client is notified of it, that happens
// later, on the worker thread. Throws if the club is unknown.

KESTREL_EXPORT void Speak(const std::string& clubId, const std::string& author, const std::string& text);
// Makes the persona a member of the club. Also approves its request to join, if there is one.
KESTREL_EXPORT void Join(const std::string& clubId, const std::string& personaId);
KESTREL_EXPORT void AskToJoin(const std::string& clubId, const std::string& personaId);
KESTREL_EXPORT void Deny(const std::string& clubId, const std::string& personaId);
KESTREL_EXPORT void Leave(const std::string& clubId, const std::string& personaId);
KESTREL_EXPORT void Kick(const std::string& clubId, const std::string& personaId);
KESTREL_EXPORT void SetRole(const std::string& clubId, const std::string& personaId, const std::string& role);
// Gives the persona this name until the next Kestrel_Start.
KESTREL_EXPORT void SetName(const std::string& personaId, const std::string& name);

KESTREL_EXPORT void DropLine(int32_t disconnectionReason);
KESTREL_EXPORT int SubscriptionCount();

}  // namespace KestrelClubs
