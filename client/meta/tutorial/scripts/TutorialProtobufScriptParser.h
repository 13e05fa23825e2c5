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

// Makes scripts of the game data. What it cannot read is logged and left out; the script is built all the
// same.
namespace TutorialProtobufScriptParser {
std::vector<std::unique_ptr<TutorialScript>> Parse(const grovenova::TutorialConfig& config,
                                                   TutorialServices& services);
void LogError(const std::string& message);
}  // namespace TutorialProtobufScriptParser

}  // namespace Tallow
