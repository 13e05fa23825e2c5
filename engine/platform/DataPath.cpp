#include "engine/platform/DataPath.h"

#include <SDL.h>

#include <cstdlib>
#include <stdexcept>
#include <system_error>

namespace Engine {
namespace {

std::filesystem::path folder;

}  // namespace

const std::filesystem::path& DataPath::Get() {
    if (folder.empty()) throw std::logic_error("The data path was not set");
    return folder;
}

void DataPath::Set(std::filesystem::path newFolder) { folder = std::move(newFolder); }

void DataPath::SetForProgram(const char* name) {
    // An empty XDG_DATA_HOME must count as one that isn't set, but SDL doesn't know that.
    if (const char* home = std::getenv("XDG_DATA_HOME"); home && !*home) unsetenv("XDG_DATA_HOME");
    char* path = SDL_GetPrefPath(nullptr, name);
    if (!path)
        throw std::system_error(std::make_error_code(std::errc::no_such_file_or_directory),
                                std::string("No folder to keep data in: ") + SDL_GetError());
    folder = path;
    SDL_free(path);
}

}  // namespace Engine
