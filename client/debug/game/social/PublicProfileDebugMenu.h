#pragma once

#include "client/debug/menu/DebugManager.h"
#include "client/meta/social/profiles/PublicPlayerInfo.h"

namespace Tallow {

class PublicProfileApi;

// Looks any player's public profile up, and shows the last that came.
class PublicProfileDebugMenu final : public DebugManager {
    INJECTABLE();

    void SetUp() override;
    void GetPublicProfile(const std::string& personaId);
    std::string CurrentPublicProfile() const;

    PublicProfileApi* _publicProfileApi = nullptr;
    std::optional<PublicPlayerInfo> _publicPlayerInfo;
};

}  // namespace Tallow
