#pragma once

#include <functional>
#include <memory>
#include <string>

#include "client/foundation/propagation/BaseDictionaryDataPropagator.h"
#include "client/foundation/time/DateTime.h"

class PublicProfile;

namespace Tallow {

// What other players can see of a player. That player has written the names, so never use them as markup, as
// a format or as a text id.
struct PublicPlayerInfo {
    explicit PublicPlayerInfo(const ::PublicProfile& profile) { SetValue(profile); }
    explicit PublicPlayerInfo(std::string personaId) : Id(std::move(personaId)) {}  // without a profile

    void SetValue(const ::PublicProfile& profile);
    void SetInvalidProfile(std::string personaId);
    const std::string& GetAliasOrSafeName() const { return SafeName.empty() ? Alias : SafeName; }
    // Returns the level from the profile. For the player on this device, returns the level that is stored
    // here if it is higher, because the server doesn't know which battles the player has won.
    int32_t LevelToShow() const;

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

// Returns a placeholder name, in the language of this device, for a player who has not chosen a name yet.
std::string NameForNow(const std::string& personaId);

// Keeps the public profiles that were fetched with the members of clubs, by persona id.
class PublicProfilesDataSource final
    : public BaseDictionaryGameDataSource<std::string, std::shared_ptr<const PublicPlayerInfo>> {
  public:
    // Changes a profile if it is known. The club and the chat then show the player's new name or avatar at
    // once, and not only after the next fetch.
    void Change(const std::string& personaId, const std::function<void(PublicPlayerInfo&)>& change);
    // Counts the calls of Change. If the count has grown since a request, the response is outdated.
    int32_t Changes() const { return _changes; }

  private:
    int32_t _changes = 0;
};

namespace PlayerAvatarUtils {

inline constexpr char PlayerAvatarPrefix[] = "atlas.playerAvatars.";
inline constexpr char DefaultPlayerAvatar[] = "atlas.playerAvatars.avatar_01";

// Returns `avatar` if this version of the game has such an avatar, and otherwise the default.
std::string SanitizeAvatar(const std::string& avatar);

}  // namespace PlayerAvatarUtils

}  // namespace Tallow
