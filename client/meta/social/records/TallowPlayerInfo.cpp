/*
 * Combines persona, club membership and public profile into one record per player, whichever
 * arrives first. Each source reports changed ids to its own Fold function, which creates or
 * updates the record and passes the id on to this manager's listeners. If a source loses a player,
 * only that source's part of the record is cleared, so pointers that others hold stay valid. The
 * role's definition is derived from the membership and has to be set together with it.
 */
#include "client/meta/social/records/TallowPlayerInfo.h"

#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/foundation/log/TallowLog.h"
#include "client/meta/social/personae/PersonaDataManager.h"
#include "client/meta/social/records/GroupDataSources.h"

namespace Tallow {

std::string TallowPlayerInfo::DisplayName() const {
    return KeystonePersona ? KeystonePersona->displayName : "";
}

std::string TallowPlayerInfo::GameName() const {
    // Names are tried in order: the override, the nickname, the display name without its suffix,
    // and last a name made from the persona's id.
    if (!_gameNameOverride.empty()) return _gameNameOverride;
    if (KeystonePersona && !KeystonePersona->nickName.empty()) return KeystonePersona->nickName;
    const std::string name = StripPersonaIdFromDisplayName(DisplayName());
    // A display name such as "#77" leaves nothing after stripping, so a known persona gets a
    // substitute. Without a persona the result stays empty.
    return name.empty() && KeystonePersona ? NameForNow(PersonaId()) : name;
}

void TallowPlayerInfo::SetTallowGroupUser(GroupUserInfoPtr groupUser) {
    _groupUser = std::move(groupUser);
    // The definition is looked up now and not on each read, so a later change to the role in the
    // shared membership needs another call. The pointer leads to one of the constant definitions,
    // so it can't dangle. Without a membership, the player counts as a Member.
    _roleDefinition = &ClubRoles::GetClubRoleDefinition(_groupUser ? _groupUser->GroupUser.role : "");
}

INJECT_FIELDS(TallowPlayerInfoDataManager, DataPropagator, _personas, _members, _profiles, _identity)

PlayerInfoPtr TallowPlayerInfoDataManager::Find(const std::string& personaId) const {
    const auto found = _playerInfos.find(personaId);
    return found == _playerInfos.end() ? nullptr : found->second;
}

PlayerInfoPtr TallowPlayerInfoDataManager::TryGetLocalPlayerInfo() const {
    // Asks for the current id on each call, so the result follows a change of the identity.
    return Find(_identity->CurrentPersonaId());
}

PlayerInfoPtr TallowPlayerInfoDataManager::LocalPlayerInfo() const {
    const PlayerInfoPtr local = TryGetLocalPlayerInfo();
    if (!local) TallowLog::Error(LogCategory::Social, "Local player info could not be found");
    return local;
}

std::string TallowPlayerInfoDataManager::GameNameOf(const std::string& personaId,
                                                    const std::string& nameIfUnknown) const {
    const PlayerInfoPtr player = Find(personaId);
    // The fallback is only for players without a record. A player who is known from a membership
    // alone has a record but no persona, and so gets an empty name unless it is overridden.
    return player ? player->GameName() : nameIfUnknown;
}

void TallowPlayerInfoDataManager::OnInitialize() {
    Larkhill::Subscribe<&TallowPlayerInfoDataManager::FoldPersonas>(_personas->DataUpdated(), this);
    Larkhill::Subscribe<&TallowPlayerInfoDataManager::FoldMembers>(_members->DataUpdated(), this);
    Larkhill::Subscribe<&TallowPlayerInfoDataManager::FoldProfiles>(_profiles->DataUpdated(), this);
    for (const auto& [personaId, persona] : _personas->DataDictionary())
        FoldPersonas({personaId});
    for (const auto& [personaId, member] : _members->DataDictionary())
        FoldMembers({personaId});
}

// For each player, calls `store` with the player's record and with the player's value in `source`. If
// `source` has no value for the player, passes null instead.
template <class Source, class Store>
void TallowPlayerInfoDataManager::Fold(const Source& source, const Ids& personaIds, Store store) {
    for (const std::string& personaId : personaIds) {
        const auto found = source.DataDictionary().find(personaId);
        const auto* value = found == source.DataDictionary().end() ? nullptr : &found->second;
        // Only a real value creates a record. The removal of a player who was never known creates
        // none, whereas for a known player it passes null to `store`.
        if (value && !Find(personaId))
            _playerInfos.insert_or_assign(personaId, std::make_shared<TallowPlayerInfo>());
        if (const PlayerInfoPtr record = Find(personaId)) store(*record, value);
        // Reported even if no record exists, so a listener that looks up the id must expect null.
        AddUpdatedItem(personaId);
    }
}

void TallowPlayerInfoDataManager::FoldPersonas(const Ids& personaIds) {
    Fold(*_personas, personaIds, [](TallowPlayerInfo& record, const auto* persona) {
        // The persona is copied into the record, so later changes in the source show only after
        // the next report.
        record.KeystonePersona = persona ? std::optional(*persona) : std::nullopt;
    });
}

void TallowPlayerInfoDataManager::FoldMembers(const Ids& personaIds) {
    Fold(*_members, personaIds, [](TallowPlayerInfo& record, const auto* member) {
        // The pointer may be the same as before, but setting it again is what updates the role's
        // definition after SetGroupMemberRole.
        record.SetTallowGroupUser(member ? *member : nullptr);
    });
}

void TallowPlayerInfoDataManager::FoldProfiles(const Ids& personaIds) {
    Fold(*_profiles, personaIds, [](TallowPlayerInfo& record, const auto* profile) {
        record.PublicPlayerInfo = profile ? *profile : nullptr;
    });
}

}  // namespace Tallow
