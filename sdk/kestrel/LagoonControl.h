#pragma once

#include <map>
#include <string>
#include <vector>

#include "sdk/kestrel_api.h"

// Lets tests inspect and control the stand-in's live-ops service.
namespace Kestrel::Control {

// Gives the trigger these actions until the next start. The JSON is a list as in
// content/server/LagoonActions.json.
KESTREL_EXPORT void SetLagoonActions(const std::string& triggerId, const std::string& actionsJson);

KESTREL_EXPORT std::vector<std::string> LagoonReports();  // such as "run ID", "interaction ID SKU"
KESTREL_EXPORT std::map<std::string, std::string> LagoonGameVariables();  // those that the last request sent
KESTREL_EXPORT std::string LagoonEnvironment();

}  // namespace Kestrel::Control
