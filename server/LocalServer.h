#pragma once

#include <deque>
#include <mutex>
#include <optional>

#include "server/Call.h"
#include "server/HttpListener.h"

namespace GameServer {

// The game server and its content delivery, in this process. It serves for as long as it exists.
class LocalServer {
  public:
    struct Options {
        std::string dataFolder;  // its own, for the players' files
        ServerContent content;
        bool hasDevelopmentCalls = false;
        bool recordsRequests = false;
    };

    explicit LocalServer(Options options);

    const std::string& GameServerBaseUrl() const { return _world.baseUrl; }
    std::string CdnServerBaseUrl() const { return _world.baseUrl + "cdn"; }
    // Both are for the backend's sign-in. The key is drawn at each start.
    const std::string& SignInKey() const { return _world.signInKey; }
    int64_t Now() const;

    // ---- For tests and development

    // What happens to one request in place of the usual. With an answer, the row does not run; so a dropped
    // one is lost before the write if it has an answer, and after it if it has none.
    struct Scripted {
        std::optional<Response> answer = std::nullopt;
        Delivery delivery = Delivery::Whole;
    };
    void Script(const std::string& path, const Scripted& next, int times = 1);
    void SetReachable(bool isReachable);  // or no request gets here, nor an answer back
    void ReleaseHeld() { _listener.ReleaseHeld(); }

    void AddRoute(Route route);                              // before all others
    void Change(const std::function<void(World&)>& change);  // content, time offset, players' files
    std::vector<Request> Requests(const std::string& pathPrefix = {}) const;

  private:
    HttpListener::Reply OnRequest(const Request& request);

    mutable std::mutex _mutex;
    World _world;
    std::vector<Route> _routes;
    std::map<std::string, std::deque<Scripted>> _scripts;
    bool _isReachable = true;
    const bool _recordsRequests;
    std::vector<Request> _requests;
    HttpListener _listener;  // last: its thread uses all of the above
};

}  // namespace GameServer
