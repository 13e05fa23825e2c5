#pragma once

#include "server/Call.h"

namespace GameServer {

// All calls of the game server. Where two rows match, the first counts.
std::vector<Route> AllRoutes();

}  // namespace GameServer
