#pragma once

#include <memory>
#include <string>

#include "client/foundation/propagation/BaseDictionaryDataPropagator.h"
#include "client/foundation/time/DateTime.h"

class PublicProfile;

namespace Tallow {

// What a player shows to others. Its names are that player's own words: never markup, a format or a key.
struct PublicPlayerInfo {
    explicit PublicPlayerInfo(const ::PublicProfile& profile) { SetValue(profile); }
    explicit PublicPlayerInfo(std::string personaId) : Id(std::move(personaId)) {}  // one without a profile

    void SetValue(const ::PublicProfile& profile);
    void SetInvalidProfile(std::string personaId);
    const std::string& GetAliasOrSafeName() const { return SafeName.empty() ? Alias : SafeName; }
    int32_t LevelToShow() const;  // one's own is the device's, since the server follows no battle

    bool IsValidProfile = false;
    std::string Id;
    std::string Alias;
    std::string SafeName;
    std::string Avatar;
    int32_t TownLevel = 0;
    int32_t TowerLevel = 0;
    int32_t WeeklyBrindles = 0;
    int32_t PvPTrophies = 0;
    DateTime LastLogin;
};

// What a player is called who has not chosen a name yet. Everybody reads it in their own language.
std::string NameForNow(const std::string& personaId);

// The profiles that were fetched with the members of a club, by persona id.
class PublicProfilesDataSource final
    : public BaseDictionaryGameDataSource<std::string, std::shared_ptr<const PublicPlayerInfo>> {};

namespace PlayerAvatarUtils {

inline constexpr char PlayerAvatarPrefix[] = "atlas.playerAvatars.";
inline constexpr char DefaultPlayerAvatar[] = "atlas.playerAvatars.avatar_01";

// The default for what is no picture of a player here: none, one of a newer version, or any other text.
std::string SanitizeAvatar(const std::string& avatar);

}  // namespace PlayerAvatarUtils

}  // namespace Tallow
