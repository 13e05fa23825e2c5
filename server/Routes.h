#pragma once

#include "server/Call.h"

namespace GameServer {

// Returns all routes of the game server. If two of them match a request, the first is used.
std::vector<Route> AllRoutes();

}  // namespace GameServer
