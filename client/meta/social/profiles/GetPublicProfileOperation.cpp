#include "client/meta/social/profiles/GetPublicProfileOperation.h"

#include <stdexcept>

namespace Tallow {

std::shared_ptr<GetPublicProfileOperation> GetPublicProfileOperation::Begin(PublicProfileApi& api,
                                                                            std::string personaId,
                                                                            OnSuccess onSuccess,
                                                                            OnFailure onFailure) {
    const auto operation =
        std::make_shared<GetPublicProfileOperation>(api, std::move(personaId), onSuccess, onFailure);
    operation->Start();
    return operation;
}

GetPublicProfileOperation::GetPublicProfileOperation(PublicProfileApi& api, std::string personaId,
                                                     OnSuccess onSuccess, OnFailure onFailure)
    : _api(api), _personaId(std::move(personaId)), _onSuccess(onSuccess), _onFailure(onFailure) {
    if (!onSuccess) throw std::invalid_argument("onSuccess must not be null");
    if (!onFailure) throw std::invalid_argument("onFailure must not be null");
}

void GetPublicProfileOperation::Retry(Larkhill::Callback<> onRetryComplete, const TallowError&) {
    _onRetryComplete = std::move(onRetryComplete);
    Start();
}

void GetPublicProfileOperation::Start() {
    _api.WhenFree([self = shared_from_this()] {
        self->_api.GetPublicPlayerProfile(
            self->_personaId, [self](const GetProfileEventArgs& answer) { self->OnAnswer(answer); });
    });
}

void GetPublicProfileOperation::OnAnswer(const GetProfileEventArgs& answer) {
    _onRetryComplete();
    if (answer.Response)
        _onSuccess(*answer.Response);
    else
        _onFailure(_personaId, answer.TallowError);
}

}  // namespace Tallow
