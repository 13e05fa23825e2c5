#pragma once

#include "client/meta/social/profiles/PublicProfileApi.h"

namespace Tallow {

// Fetches one profile, and waits for its turn while the API is busy. It lives for as long as it has to.
class GetPublicProfileOperation final : public IRetryableObject,
                                        public std::enable_shared_from_this<GetPublicProfileOperation> {
  public:
    using OnSuccess = Larkhill::Action<const ::PublicProfile&>;
    using OnFailure = Larkhill::Action<const std::string& /*personaId*/, const TallowError&>;  // only for 404

    // Throws without either callback.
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
