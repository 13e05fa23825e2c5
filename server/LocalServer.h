#pragma once

#include <deque>
#include <mutex>
#include <optional>

#include "server/Call.h"
#include "server/HttpListener.h"

namespace GameServer {

// Runs the game server and its content delivery in this process, for as long as the object exists.
class LocalServer {
  public:
    struct Options {
        std::string dataFolder;  // where the players' files are kept; two servers must not share it
        ServerContent content;
        bool hasDevelopmentCalls = false;
        bool recordsRequests = false;
    };

    explicit LocalServer(Options options);

    const std::string& GameServerBaseUrl() const { return _world.baseUrl; }
    std::string CdnServerBaseUrl() const { return _world.baseUrl + "cdn"; }
    // Pass SignInKey and Now to Backend::Auth, or else the server refuses its tokens. Each start has a new
    // random key.
    const std::string& SignInKey() const { return _world.signInKey; }
    int64_t Now() const;

    // ---- For tests and development

    // Tells the server how to treat a request. If `answer` is set, the server sends that answer and doesn't
    // call the handler. To test a lost request, set an answer and Delivery::Dropped. To test a lost response,
    // set only Delivery::Dropped: the handler is called, but the client gets nothing.
    struct Scripted {
        std::optional<Response> answer = std::nullopt;
        Delivery delivery = Delivery::Whole;
        int delay = 0;  // until the answer is sent, in steps of PassTime
    };
    void Script(const std::string& path, const Scripted& next, int times = 1);
    void SetReachable(bool isReachable);  // if false, every connection is dropped without a response
    void ReleaseHeld() { _listener.ReleaseHeld(); }
    // From now on, calls `network` for each request, on the server's thread, and treats the request as the
    // result says. If Script has set the answer for that path, only the result's delay is used.
    void SetNetwork(std::function<Scripted(const std::string& path)> network);
    void PassTime(int steps) { _listener.PassTime(steps); }
    size_t WaitingCount() const { return _listener.WaitingCount(); }  // counts the unsent answers

    void AddRoute(Route route);                              // is tried before the earlier routes
    void Change(const std::function<void(World&)>& change);  // changes the World while no request is handled
    std::vector<Request> Requests(const std::string& pathPrefix = {}) const;

  private:
    HttpListener::Reply OnRequest(const Request& request);

    mutable std::mutex _mutex;
    World _world;
    std::vector<Route> _routes;
    std::map<std::string, std::deque<Scripted>> _scripts;
    std::function<Scripted(const std::string& path)> _network = [](const std::string&) { return Scripted(); };
    bool _isReachable = true;
    const bool _recordsRequests;
    std::vector<Request> _requests;
    HttpListener _listener;  // declared last, because its thread uses all members above
};

}  // namespace GameServer
