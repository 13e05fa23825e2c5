#include "server/LocalServer.h"

#include <event2/util.h>

#include <ctime>

#include "sdk/backend/auth/Secrets.h"
#include "server/Dispatch.h"
#include "server/Routes.h"

namespace GameServer {
namespace {

std::string HttpDate(time_t seconds) {
    tm parts{};
    char text[64];
    evutil_date_rfc1123(text, sizeof text, gmtime_r(&seconds, &parts));
    return text;
}

std::vector<Route> RoutesFor(const LocalServer::Options& options) {
    std::vector<Route> routes = AllRoutes();
    if (!options.hasDevelopmentCalls)
        std::erase_if(routes, [](const Route& route) { return route.access == Access::Developer; });
    return routes;
}

}  // namespace

LocalServer::LocalServer(Options options)
    : _world{options.dataFolder, "", Backend::Secrets::RandomHex(32), std::move(options.content), {}},
      _routes(RoutesFor(options)),
      _recordsRequests(options.recordsRequests),
      _listener([this](const Request& request) { return OnRequest(request); }) {
    const std::lock_guard lock(_mutex);
    _world.baseUrl = "http://127.0.0.1:" + std::to_string(_listener.Port()) + "/";
}

int64_t LocalServer::Now() const {
    const std::lock_guard lock(_mutex);
    return _world.Now();
}

void LocalServer::Script(const std::string& path, const Scripted& next, int times) {
    const std::lock_guard lock(_mutex);
    _scripts[path].insert(_scripts[path].end(), times, next);
}

void LocalServer::SetNetwork(std::function<Scripted(const std::string& path)> network) {
    const std::lock_guard lock(_mutex);
    _network = std::move(network);
}

void LocalServer::SetReachable(bool isReachable) {
    const std::lock_guard lock(_mutex);
    _isReachable = isReachable;
}

void LocalServer::AddRoute(Route route) {
    const std::lock_guard lock(_mutex);
    _routes.insert(_routes.begin(), std::move(route));
}

void LocalServer::Change(const std::function<void(World&)>& change) {
    const std::lock_guard lock(_mutex);
    change(_world);
}

std::vector<Request> LocalServer::Requests(const std::string& pathPrefix) const {
    const std::lock_guard lock(_mutex);
    std::vector<Request> requests;
    for (const Request& request : _requests)
        if (request.path.starts_with(pathPrefix)) requests.push_back(request);
    return requests;
}

HttpListener::Reply LocalServer::OnRequest(const Request& request) {
    const std::lock_guard lock(_mutex);
    if (!_isReachable) return {{}, Delivery::Dropped};
    if (_recordsRequests) _requests.push_back(request);

    Scripted script = _network(request.path);
    if (const auto found = _scripts.find(request.path); found != _scripts.end() && !found->second.empty()) {
        found->second.front().delay += script.delay;
        script = std::move(found->second.front());
        found->second.pop_front();
    }
    Response response = script.answer ? *script.answer : Dispatch(request, _routes, _world);
    response.headers.try_emplace("Date", HttpDate(_world.Now()));
    return {std::move(response), script.delivery, script.delay};
}

}  // namespace GameServer
