#include "sdk/kestrel/ClubControl.h"

#include <stdexcept>

#include "sdk/kestrel/clubs/ClubWorld.h"
#include "sdk/kestrel/identity/Personas.h"

namespace KestrelClubs {

using namespace Kestrel;

namespace {

void Play(const std::string& clubId, const std::function<void(ClubWorld&, Club&)>& deed) {
    const auto world = Use<ClubWorld>();
    const auto club = world->Find(clubId);
    if (!club) throw std::invalid_argument("There is no club " + clubId);
    deed(world.state, *club);
    world->Save();
}

}  // namespace

Membership MembershipOf(const std::string& personaId) {
    const auto world = Use<ClubWorld>();
    const auto club = world->ClubOf(personaId);
    if (!club) return {};
    Membership membership{club->id};
    for (const ClubUser& member : club->members)
        membership.memberIds.push_back(member.id);
    return membership;
}

int64_t LastDeedOf(const std::string& personaId) {
    const auto world = Use<ClubWorld>();
    const auto club = world->ClubOf(personaId);
    int64_t latest = 0;
    if (club)
        for (const ChatLine& line : club->chat)
            if (line.author == personaId) latest = std::max(latest, line.time);
    return latest;
}

// Writes a line to the club's chat. Does not save the clubs, because a test may write a thousand lines, and
// saving each would take too long.
void Speak(const std::string& clubId, const std::string& author, const std::string& text) {
    const auto world = Use<ClubWorld>();
    const auto club = world->Find(clubId);
    if (!club) throw std::invalid_argument("There is no club " + clubId);
    world->Write(*club, {.author = author, .text = text});
}

void Join(const std::string& clubId, const std::string& personaId) {
    Play(clubId, [&](ClubWorld& world, Club& club) { world.Admit(club, personaId); });
}

void AskToJoin(const std::string& clubId, const std::string& personaId) {
    Play(clubId, [&](ClubWorld& world, Club& club) { world.Ask(club, personaId); });
}

void Deny(const std::string& clubId, const std::string& personaId) {
    Play(clubId, [&](ClubWorld& world, Club& club) { world.Deny(club, personaId); });
}

void Leave(const std::string& clubId, const std::string& personaId) {
    Play(clubId, [&](ClubWorld& world, Club& club) { world.Dismiss(club, personaId, kUserLeft); });
}

void Kick(const std::string& clubId, const std::string& personaId) {
    Play(clubId, [&](ClubWorld& world, Club& club) { world.Dismiss(club, personaId, kUserKicked); });
}

void SetRole(const std::string& clubId, const std::string& personaId, const std::string& role) {
    Play(clubId, [&](ClubWorld& world, Club& club) {
        if (!club.Member(personaId)) throw std::invalid_argument(personaId + " is no member of " + clubId);
        world.SetRole(club, *club.Member(personaId), role);
    });
}

void SetName(const std::string& personaId, const std::string& name) {
    Use<ClubWorld>()->invented.people[personaId].name = name;
    Personas::Introduce(personaId, name);
}

}  // namespace KestrelClubs
