#pragma once

#include <map>
#include <string>
#include <vector>

#include "sdk/kestrel_api.h"

// What tests may see of the stand-in's live-ops service, and do to it.
namespace Kestrel::Control {

// Until the next start the trigger has these actions: a list as in content/server/LagoonActions.json.
KESTREL_EXPORT void SetLagoonActions(const std::string& triggerId, const std::string& actionsJson);

KESTREL_EXPORT std::vector<std::string> LagoonReports();  // such as "run ID", "interaction ID SKU"
KESTREL_EXPORT std::map<std::string, std::string> LagoonGameVariables();  // of the last request
KESTREL_EXPORT std::string LagoonEnvironment();

}  // namespace Kestrel::Control
