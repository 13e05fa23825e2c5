#pragma once

#include <string>
#include <vector>

namespace Tallow {

namespace DebugNameGenerator {
std::string Generate();  // for example "Tallow 260105010509"; the hour is on a 12-hour clock
}

namespace GitUtility {
std::string CurrentBranchName();  // empty outside of a repository

// Runs a program, and returns its output without blank lines and line breaks. Doesn't use a shell. Throws if
// the program can't be started.
std::string GetOutputOfExternalProcess(const std::string& program, std::vector<std::string> arguments,
                                       const std::string& workingDir = "");
}  // namespace GitUtility

}  // namespace Tallow
