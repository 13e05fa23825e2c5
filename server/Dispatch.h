#pragma once

#include "server/Call.h"

namespace GameServer {

// Calls the handler of the route that matches the request. Also does what all routes need: checks the session
// and the version of the overrides, and loads and saves the player's file. If a request id comes again, the
// handler is not called, and the first response is repeated.
Response Dispatch(const Request& request, const std::vector<Route>& routes, World& world);

}  // namespace GameServer
