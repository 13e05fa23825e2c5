#pragma once

#include <string>
#include <vector>

namespace Tallow {

namespace DebugNameGenerator {
std::string Generate();  // for example "Tallow 260105010509"; the hour is on a 12-hour clock
}

namespace GitUtility {
std::string CurrentBranchName();  // empty outside of a repository

// Runs a program without a shell, and waits until it ends. Returns the lines that it has printed, joined
// without line breaks; blank lines are left out. Throws if the program can't be started.
std::string GetOutputOfExternalProcess(const std::string& program, std::vector<std::string> arguments,
                                       const std::string& workingDir = "");
}  // namespace GitUtility

}  // namespace Tallow
