#pragma once

#include <map>
#include <string>
#include <vector>

#include "sdk/kestrel_api.h"

// Lets tests inspect and control the live-ops service of the SDK's stand-in.
namespace Kestrel::Control {

// Makes the live-ops service answer this trigger with these actions, until the next Kestrel_Start. The JSON
// is a list as in content/server/LagoonActions.json.
KESTREL_EXPORT void SetLagoonActions(const std::string& triggerId, const std::string& actionsJson);

// Returns what the client has reported about actions, such as "run ID" or "interaction ID SKU".
KESTREL_EXPORT std::vector<std::string> LagoonReports();
// Returns the game variables that the client sent with its last request for triggers.
KESTREL_EXPORT std::map<std::string, std::string> LagoonGameVariables();

}  // namespace Kestrel::Control
