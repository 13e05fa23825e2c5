#include "client/meta/social/profiles/PublicProfileDataManager.h"

#include "client/meta/social/profiles/PublicProfileApi.h"

namespace Tallow {

INJECT_FIELDS(PublicProfileDataManager, Larkhill::Object, _api)

void PublicProfileDataManager::RequestPublicProfile(const std::string& profileId) {
    _api->GetPublicPlayerProfile(profileId, [this](const GetProfileEventArgs& answer) {
        if (!answer.Response) return OnFailedRetrievePublicProfile(answer.TallowError);
        _playerInfo.emplace(*answer.Response);
        OnPublicPlayerInfoUpdated();
    });
}

void PublicProfileModule::Configure() {
    BindConcreteType<PublicProfileApi>();
    BindConcreteType<PublicProfileDataManager>();
    BindConcreteType<PublicProfilesDataSource>();
}

}  // namespace Tallow
