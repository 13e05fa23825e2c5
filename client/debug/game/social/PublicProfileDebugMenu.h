#pragma once

#include "client/debug/menu/DebugManager.h"
#include "client/meta/social/profiles/PublicPlayerInfo.h"

namespace Tallow {

class PublicProfileApi;

// Fetches any player's public profile, and shows the latest one.
class PublicProfileDebugMenu final : public DebugManager {
    INJECTABLE();

    void SetUp() override;
    void GetPublicProfile(const std::string& personaId);
    std::string CurrentPublicProfile() const;

    PublicProfileApi* _publicProfileApi = nullptr;
    std::optional<PublicPlayerInfo> _publicPlayerInfo;
};

}  // namespace Tallow
