#pragma once

#include <optional>
#include <string>
#include "client/foundation/events/Event.h"
#include "client/foundation/time/DateTime.h"
#include "client/foundation/util/EnumNames.h"

namespace Tallow {

class INamedValueService;
class IServerClock;

enum class SessionReadyState { NotInitialized, Loading, Ready };
ENUM_NAMES(SessionReadyState, NotInitialized, Loading, Ready)

// The news about the session that one answer of the server contains, such as a new token.
struct SessionNews {
    std::optional<DateTime> Expiry;
    std::optional<std::string> SessionToken;
};

// Stores the token of the session with the game server, and the time at which to ask for a new token.
class PlayerSessionDataModel final : public Larkhill::Object {
    INJECTABLE();

  public:
    Larkhill::Event<> OnSessionDataUpdated;  // raised at most once per answer, after all its news was applied

    bool IsReady() const { return _readyState == SessionReadyState::Ready; }
    SessionReadyState ReadyState() const { return _readyState; }
    void SetReadyState(SessionReadyState state) { _readyState = state; }

    const std::string& GetSessionToken() const { return _sessionToken; }
    // Despite its name, returns when to ask for a new token: some minutes before the session expires. If the
    // session is too short for that, returns when it expires.
    DateTime SessionExpiryDateTime() const { return _refreshTime; }

    void Apply(const SessionNews& news);
    std::string ToString() const;  // without the token

  private:
    const INamedValueService* _namedValues = nullptr;
    const IServerClock* _serverClock = nullptr;
    SessionReadyState _readyState = SessionReadyState::NotInitialized;
    std::string _sessionToken;
    DateTime _expiryDateTime = DateTime::Of({9999, 12, 31});
    DateTime _refreshTime;
};

}  // namespace Tallow
