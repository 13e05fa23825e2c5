#pragma once

#include "client/meta/social/profiles/PublicProfileApi.h"

namespace Tallow {

// Fetches one profile. While the API is busy, it waits for its turn. It keeps itself alive until it has
// finished.
class GetPublicProfileOperation final : public IRetryableObject,
                                        public std::enable_shared_from_this<GetPublicProfileOperation> {
  public:
    using OnSuccess = Larkhill::Action<const ::PublicProfile&>;
    // Called only for HTTP 404.
    using OnFailure = Larkhill::Action<const std::string& /*personaId*/, const TallowError&>;

    // Throws if one of the callbacks is missing.
    static std::shared_ptr<GetPublicProfileOperation> Begin(PublicProfileApi& api, std::string personaId,
                                                            OnSuccess onSuccess, OnFailure onFailure);

    GetPublicProfileOperation(PublicProfileApi& api, std::string personaId, OnSuccess onSuccess,
                              OnFailure onFailure);
    void Retry(Larkhill::Callback<> onRetryComplete, const TallowError& error) override;

  private:
    void Start();
    void OnAnswer(const GetProfileEventArgs& answer);

    PublicProfileApi& _api;
    const std::string _personaId;
    const OnSuccess _onSuccess;
    const OnFailure _onFailure;
    Larkhill::Callback<> _onRetryComplete;
};

}  // namespace Tallow
