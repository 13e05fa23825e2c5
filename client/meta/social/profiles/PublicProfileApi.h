#pragma once

#include <vector>

#include "client/foundation/events/Event.h"
#include "client/network/calls/BaseServerApi.h"

class GetPublicProfilesResponse;
class PublicProfile;

namespace Tallow {

enum class PublicProfileApiState { Ready, Busy, RequestRejected, Done };

// The response to a request for one or more profiles. Response is null if the request has failed. The error
// is HTTP 404 if the profile doesn't exist.
template <class Message>
struct ProfileAnswer {
    std::shared_ptr<const Message> Response;
    Tallow::TallowError TallowError;
};
using GetProfileEventArgs = ProfileAnswer<::PublicProfile>;
using GetPublicProfilesEventArgs = ProfileAnswer<::GetPublicProfilesResponse>;

// Fetches public profiles from the game server, one request at a time. A request during another one is
// dropped, and its handler is never called. If a failure opens an error dialog, the API stays busy until a
// retry succeeds or the player dismisses the dialog.
class PublicProfileApi final : public BaseServerApi {
  public:
    void GetPublicPlayerProfile(const std::string& profileId,
                                Larkhill::Action<const GetProfileEventArgs&> handler);
    // Pass false for `showsErrors` if the player has not asked for the profiles. A dialog then opens only if
    // the game must restart.
    void GetPublicPlayerProfiles(const std::vector<std::string>& profileIds,
                                 Larkhill::Action<const GetPublicProfilesEventArgs&> handler,
                                 bool showsErrors = true);

    PublicProfileApiState State() const { return _state; }
    bool IsApiBusy() const;
    // Calls `request` as soon as no other request is under way.
    void WhenFree(Larkhill::Callback<> request);

    Larkhill::Event<PublicProfileApiState> OnApiStateChanged;

  private:
    template <class Request, class Message>
    void Fetch(HttpMethod method, const Uri& uri, const Request& request,
               Larkhill::Action<const ProfileAnswer<Message>&> handler, bool showsErrors);
    void SetState(PublicProfileApiState state);

    PublicProfileApiState _state = PublicProfileApiState::Ready;
    std::vector<Larkhill::Callback<>> _waiting;
};

}  // namespace Tallow
