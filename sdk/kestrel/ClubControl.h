#pragma once

#include <string>
#include <vector>

#include "sdk/kestrel_api.h"

// What the local server and tests may do to the stand-in's clubs. The client knows nothing of it. (It stands
// apart from Control.h, since the game's messages have a value named Kestrel.)
namespace KestrelClubs {

struct Membership {
    std::string clubId;  // empty for one who has no club
    std::vector<std::string> memberIds;
};
KESTREL_EXPORT Membership MembershipOf(const std::string& personaId);
// When they came to their club or last wrote there, as far as its chat tells; else 0.
KESTREL_EXPORT int64_t LastDeedOf(const std::string& personaId);

// ---- What the others do. It happens at once; its notices come from the worker. An unknown club throws.

KESTREL_EXPORT void Speak(const std::string& clubId, const std::string& author, const std::string& text);
KESTREL_EXPORT void Join(const std::string& clubId, const std::string& personaId);  // also approves a request
KESTREL_EXPORT void AskToJoin(const std::string& clubId, const std::string& personaId);
KESTREL_EXPORT void Deny(const std::string& clubId, const std::string& personaId);
KESTREL_EXPORT void Leave(const std::string& clubId, const std::string& personaId);
KESTREL_EXPORT void Kick(const std::string& clubId, const std::string& personaId);
KESTREL_EXPORT void SetRole(const std::string& clubId, const std::string& personaId, const std::string& role);
KESTREL_EXPORT void SetName(const std::string& personaId, const std::string& name);  // until the next start

KESTREL_EXPORT void DropLine(int32_t disconnectionReason);
KESTREL_EXPORT int SubscriptionCount();

}  // namespace KestrelClubs
