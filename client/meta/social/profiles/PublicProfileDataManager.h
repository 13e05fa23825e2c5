#pragma once

#include <optional>

#include "client/foundation/injection/Module.h"
#include "client/meta/social/profiles/PublicPlayerInfo.h"

namespace Tallow {

class PublicProfileApi;
class TallowError;

// Fetches the public profile that the profile screen shows, and keeps it until the next one has been fetched.
class PublicProfileDataManager final : public Larkhill::Object {
    INJECTABLE();

  public:
    void RequestPublicProfile(const std::string& profileId);  // dropped while the API is busy
    const PublicPlayerInfo* PlayerInfo() const { return _playerInfo ? &*_playerInfo : nullptr; }

    Larkhill::Event<> OnPublicPlayerInfoUpdated;
    Larkhill::Event<const TallowError&> OnFailedRetrievePublicProfile;

  private:
    PublicProfileApi* _api = nullptr;
    std::optional<PublicPlayerInfo> _playerInfo;
};

// Binds the services for public profiles.
class PublicProfileModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
