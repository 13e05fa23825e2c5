#pragma once

#include "client/network/calls/BaseServerApi.h"

namespace Tallow {

// Tells the server the player's names and avatar, and which warnings about the terms of service they have
// seen.
class RegistrationApi final : public BaseServerApi {
  public:
    // Changes the names or, if `avatar` is not empty, only the avatar. Cancels retries of an earlier change
    // of the same values, because they could overwrite the new ones.
    void UpdateAliases(const std::string& nickName, const std::string& displayName,
                       const std::string& avatar = {});
    // These two functions take the name of a GameContentType, such as "GuildName".
    void ClearToSWarningFlag(const std::string& gameContentType);
    void AddToSWarningFlag(const std::string& gameContentType);  // only for the debug menu

  private:
    void SendWarningFlag(std::string_view endpoint, const std::string& gameContentType);

    std::shared_ptr<GameServerCallBase> _latestNames, _latestAvatar;
};

// Asks the server whether a player may use a name.
class SetNameApi final : public BaseServerApi {
  public:
    void CheckSingleName(const std::string& name, Larkhill::Action<bool> completeCallback);
};

}  // namespace Tallow
