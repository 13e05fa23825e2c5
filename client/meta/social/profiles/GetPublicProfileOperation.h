#pragma once

#include "client/meta/social/profiles/PublicProfileApi.h"

namespace Tallow {

// Fetches one profile. The operation waits while the API is busy, and keeps itself alive until it has
// finished.
class GetPublicProfileOperation final : public IRetryableObject,
                                        public std::enable_shared_from_this<GetPublicProfileOperation> {
  public:
    using OnSuccess = Larkhill::Action<const ::PublicProfile&>;
    // Called if the profile doesn't exist (HTTP 404), or if the player has dismissed another error.
    using OnFailure = Larkhill::Action<const std::string& /*personaId*/, const TallowError&>;

    // Starts an operation. Throws if one of the callbacks is missing.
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
