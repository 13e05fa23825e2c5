#pragma once

#include "client/debug/menu/DebugManager.h"
#include "client/meta/social/profiles/PublicPlayerInfo.h"

namespace Tallow {

class PublicProfileApi;

// Debug commands that fetch the public profile of any player, and show the last profile that was fetched.
class PublicProfileDebugMenu final : public DebugManager {
    INJECTABLE();

    void SetUp() override;
    void GetPublicProfile(const std::string& personaId);
    std::string CurrentPublicProfile() const;

    PublicProfileApi* _publicProfileApi = nullptr;
    std::optional<PublicPlayerInfo> _publicPlayerInfo;
};

}  // namespace Tallow
