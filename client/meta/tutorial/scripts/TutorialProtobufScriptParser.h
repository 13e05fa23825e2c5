#pragma once

#include <memory>
#include <string>
#include <vector>

namespace grovenova {
class TutorialConfig;
}

namespace Tallow {

class TutorialScript;
class TutorialServices;

// Builds scripts from the game data. Parts that it cannot read are logged and left out.
namespace TutorialProtobufScriptParser {
std::vector<std::unique_ptr<TutorialScript>> Parse(const grovenova::TutorialConfig& config,
                                                   TutorialServices& services);
void LogError(const std::string& message);
}  // namespace TutorialProtobufScriptParser

}  // namespace Tallow
