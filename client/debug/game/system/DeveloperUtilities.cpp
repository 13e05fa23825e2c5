#include "client/debug/game/system/DeveloperUtilities.h"

#include <fcntl.h>
#include <fmt/format.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <sstream>
#include <system_error>

#include "client/foundation/text/StringUtils.h"
#include "client/foundation/time/DateTime.h"

namespace Tallow {

namespace {

// Starts a process with empty input, and ignores its error output. Returns 0 or an errno value.
int Spawn(pid_t& process, std::vector<std::string>& command, const std::string& workingDir, int output) {
    std::vector<char*> words;
    for (std::string& word : command)
        words.push_back(word.data());
    words.push_back(nullptr);

    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_addopen(&actions, STDIN_FILENO, "/dev/null", O_RDONLY, 0);
    posix_spawn_file_actions_adddup2(&actions, output, STDOUT_FILENO);
    posix_spawn_file_actions_addopen(&actions, STDERR_FILENO, "/dev/null", O_WRONLY, 0);
    if (!workingDir.empty()) posix_spawn_file_actions_addchdir_np(&actions, workingDir.c_str());
    const int error = posix_spawnp(&process, words[0], &actions, nullptr, words.data(), environ);
    posix_spawn_file_actions_destroy(&actions);
    return error;
}

}  // namespace

std::string DebugNameGenerator::Generate() {
    const DateTime::Parts now = DateTime::UtcNow().ToParts();
    return fmt::format("Tallow {:02}{:02}{:02}{:02}{:02}{:02}", now.Year % 100, now.Month, now.Day,
                       (now.Hour + 11) % 12 + 1, now.Minute, now.Second);
}

std::string GitUtility::CurrentBranchName() {
    return GetOutputOfExternalProcess("git", {"branch", "--show-current"});
}

std::string GitUtility::GetOutputOfExternalProcess(const std::string& program,
                                                   std::vector<std::string> arguments,
                                                   const std::string& workingDir) {
    int ends[2];
    if (pipe2(ends, O_CLOEXEC) != 0) throw std::system_error(errno, std::generic_category(), program);
    arguments.insert(arguments.begin(), program);
    pid_t process;
    const int error = Spawn(process, arguments, workingDir, ends[1]);
    close(ends[1]);

    std::stringstream output;
    char buffer[4096];
    for (ssize_t count; (count = TEMP_FAILURE_RETRY(read(ends[0], buffer, sizeof buffer))) > 0;)
        output.write(buffer, count);
    close(ends[0]);
    if (error) throw std::system_error(error, std::generic_category(), program);
    waitpid(process, nullptr, 0);

    std::string text;
    for (std::string line; std::getline(output, line);)
        if (!StringExtensions::IsNullOrWhiteSpace(line)) text += line;
    return text;
}

}  // namespace Tallow
