#pragma once

#include <string>
#include <vector>

namespace Tallow {

namespace DebugNameGenerator {
std::string Generate();  // "Tallow 260105010509", with the hours of a clock face
}

namespace GitUtility {
std::string CurrentBranchName();  // empty outside of a repository

// Its lines that are not blank, end to end. No shell reads the arguments. Throws if it can't be started.
std::string GetOutputOfExternalProcess(const std::string& program, std::vector<std::string> arguments,
                                       const std::string& workingDir = "");
}  // namespace GitUtility

}  // namespace Tallow
