#include "client/meta/social/profiles/PublicProfileApi.h"

#include "client/foundation/util/CallWhenIgnored.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/network/calls/NetworkErrors.h"
#include "shared/dto/PublicProfile.proto.h"

namespace Tallow {

void PublicProfileApi::GetPublicPlayerProfile(const std::string& profileId,
                                              Larkhill::Action<const GetProfileEventArgs&> handler) {
    Fetch(HttpMethod::Get, UriFor(NamedStrings::GetPublicProfileUrl, profileId), NullServerRequest(), handler,
          true);
}

void PublicProfileApi::GetPublicPlayerProfiles(const std::vector<std::string>& profileIds,
                                               Larkhill::Action<const GetPublicProfilesEventArgs&> handler,
                                               bool showsErrors) {
    ::GetPublicProfilesRequest request;
    request.MutablePlayerIds()->Assign(profileIds.begin(), profileIds.end());
    Fetch(HttpMethod::Post, UriFor(NamedStrings::GetPublicProfilesUrl), request, handler, showsErrors);
}

bool PublicProfileApi::IsApiBusy() const {
    return _state == PublicProfileApiState::Busy || _state == PublicProfileApiState::RequestRejected;
}

void PublicProfileApi::WhenFree(Larkhill::Callback<> request) {
    if (IsApiBusy())
        _waiting.push_back(std::move(request));
    else
        request();
}

template <class Request, class Message>
void PublicProfileApi::Fetch(HttpMethod method, const Uri& uri, const Request& request,
                             Larkhill::Action<const ProfileAnswer<Message>&> handler, bool showsErrors) {
    if (IsApiBusy()) return SetState(PublicProfileApiState::RequestRejected);
    SetState(PublicProfileApiState::Busy);

    const auto finish = [this, handler](const ProfileAnswer<Message>& answer) {
        handler(answer);
        SetState(PublicProfileApiState::Done);
    };
    const auto onSuccess = [finish](const std::shared_ptr<const Message>& response) { finish({response}); };
    const auto giveUp = [finish](const TallowError& error) { finish({nullptr, error}); };
    // The player can go on without a profile, so they may ignore the error.
    const auto onFail = [this, giveUp, showsErrors](const TallowError& error) {
        if (NetworkErrors::NeedsRestart(error))
            OnFail(error);
        else if (!showsErrors || error.IsCode(ErrorDomain::Http, 404))
            giveUp(error);
        else
            OnFail(error.ToBuilder().SetIgnorableObject(std::make_shared<CallWhenIgnored>(giveUp)));
    };
    // The call is not stored, because the next boot would repeat it and wait for an answer that nobody reads.
    GameServerCallFactory::Instance<GameServerCall<Request, Message>>(uri, {GameServerCallType::Parallel})
        ->Start(request, onSuccess, onFail, method, GameServerRetryPersistenceStrategy::DoNotPersist);
}

void PublicProfileApi::SetState(PublicProfileApiState state) {
    if (state == _state) return;
    _state = state;
    OnApiStateChanged(state);
    for (Larkhill::Callback<>& request : std::exchange(_waiting, {}))
        WhenFree(std::move(request));
}

}  // namespace Tallow
