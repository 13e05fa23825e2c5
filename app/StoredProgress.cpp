#include "app/StoredProgress.h"

#include "engine/platform/SafeFile.h"

namespace Tallow {

namespace fs = std::filesystem;

namespace {

constexpr const char* kPlayers = "Persistence/PlayerData";

// The files that a player would miss. The game creates all other files again, such as caches and logs.
constexpr const char* kMissedIfLost[] = {
    "preferences.json", "Persistence/device.local", kPlayers, "backend/user", "personae", "server/players"};

template <class Action>
void ForEachFile(const fs::path& place, Action action) {
    if (!fs::is_directory(place)) return action(place);
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(place))
        if (!entry.is_directory()) action(entry.path());
}

}  // namespace

void StoredProgress::RequireReadable(const fs::path& dataFolder) {
    for (const char* place : kMissedIfLost)
        ForEachFile(dataFolder / place, [](const fs::path& file) {
            if (file.extension() != ".log" && file.extension() != ".damaged") Engine::SafeFile::Read(file);
        });
}

std::string StoredProgress::LastPlayer(const fs::path& dataFolder) {
    std::string player;
    fs::file_time_type newest = fs::file_time_type::min();
    if (!fs::exists(dataFolder / kPlayers)) return player;
    for (const fs::directory_entry& folder : fs::directory_iterator(dataFolder / kPlayers))
        ForEachFile(folder, [&](const fs::path& file) {
            if (fs::last_write_time(file) < newest) return;
            newest = fs::last_write_time(file);
            player = folder.path().filename();
        });
    return player;
}

}  // namespace Tallow
