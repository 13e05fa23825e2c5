#pragma once

#include "client/meta/social/profiles/PublicPlayerInfo.h"
#include "client/meta/social/records/ClubRoles.h"
#include "client/meta/social/records/TallowGroupInfo.h"
#include "client/sdkbridge/identity/KestrelBridge_KeystonePersona.h"

namespace Tallow {

class GroupMemberDataSource;
class IIdentityProvider;
class PersonaDataSource;

// All that is known of one player: persona, membership and public profile, which arrive one by one.
class TallowPlayerInfo {
  public:
    // Returns the text before the last "#".
    static std::string StripPersonaIdFromDisplayName(const std::string& name) {
        return name.substr(0, name.rfind('#'));
    }

    // Returns an empty string if the persona is not known.
    std::string PersonaId() const { return KeystonePersona ? KeystonePersona->personaId : ""; }
    std::string DisplayName() const;
    std::string GameName() const;
    void OverrideGameName(const std::string& name) {
        _gameNameOverride = StripPersonaIdFromDisplayName(name);
    }

    const ClubRoles::ClubRoleDefinition& ClubRoleDefinition() const { return *_roleDefinition; }
    const GroupUserInfoPtr& TallowGroupUser() const { return _groupUser; }
    void SetTallowGroupUser(GroupUserInfoPtr groupUser);  // also updates ClubRoleDefinition()

    std::optional<KestrelBridge_KeystonePersona> KeystonePersona;
    std::shared_ptr<const Tallow::PublicPlayerInfo> PublicPlayerInfo;

  private:
    std::string _gameNameOverride;
    const ClubRoles::ClubRoleDefinition* _roleDefinition = &ClubRoles::Member;
    GroupUserInfoPtr _groupUser;
};
using PlayerInfoPtr = std::shared_ptr<TallowPlayerInfo>;

// Has a record for each player whose persona, membership or public profile has arrived. Never removes a
// record.
class TallowPlayerInfoDataManager final : public BaseGameDataManager<std::string> {
    INJECTABLE();

  public:
    const Larkhill::LinkedHashMap<std::string, PlayerInfoPtr>& PlayerInfos() const { return _playerInfos; }
    // These functions return a player's record, or null for an unknown player. LocalPlayerInfo also logs that
    // it has found none.
    PlayerInfoPtr Find(const std::string& personaId) const;
    PlayerInfoPtr TryGetLocalPlayerInfo() const;
    PlayerInfoPtr LocalPlayerInfo() const;
    // Returns `nameIfUnknown` for an unknown player.
    std::string GameNameOf(const std::string& personaId, const std::string& nameIfUnknown = {}) const;

  private:
    using Ids = std::vector<std::string>;

    void OnInitialize() override;
    void FoldPersonas(const Ids& personaIds);
    void FoldMembers(const Ids& personaIds);
    void FoldProfiles(const Ids& personaIds);
    template <class Source, class Store>
    void Fold(const Source& source, const Ids& personaIds, Store store);

    PersonaDataSource* _personas = nullptr;
    GroupMemberDataSource* _members = nullptr;
    PublicProfilesDataSource* _profiles = nullptr;
    const IIdentityProvider* _identity = nullptr;
    Larkhill::LinkedHashMap<std::string, PlayerInfoPtr> _playerInfos;
};

}  // namespace Tallow
