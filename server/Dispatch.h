#pragma once

#include "server/Call.h"

namespace GameServer {

// Checks the request, and calls the handler of the route that matches it. Unless the route is for
// Access::Anybody, also loads and saves the player's file. If a player's POST request comes again with the
// same id, repeats the first response, but with the player's present state.
Response Dispatch(const Request& request, const std::vector<Route>& routes, World& world);

}  // namespace GameServer
