#pragma once

#include <filesystem>
#include <fstream>
#include <stdexcept>
#include <string>

// The folder with the data that comes with the game; the build fills it (cmake/Assets.cmake). It lies beside
// the program. Tests and tools in the build's tree find it in a folder above theirs. All code is in this
// header, because tools that don't link the engine need it, too.
namespace Engine::GameFolder {

inline constexpr const char* kName = "grove-siege.data";

// Returns the path of a file in the game's folder, or of the folder itself. Throws if the folder is missing.
inline std::filesystem::path Path(const std::string& file = "") {
    static const std::filesystem::path folder = [] {
        const std::filesystem::path place = std::filesystem::read_symlink("/proc/self/exe").parent_path();
        for (auto above = place; above.has_relative_path(); above = above.parent_path())
            if (std::filesystem::is_directory(above / kName)) return above / kName;
        throw std::runtime_error("The folder " + (place / kName).string() +
                                 " is missing: it belongs beside the program");
    }();
    return folder / file;
}

// Throws if the file can't be read.
inline std::string Read(const std::string& file) {
    const std::filesystem::path path = Path(file);
    std::ifstream stream(path, std::ios::binary | std::ios::ate);
    std::string bytes(stream ? size_t(stream.tellg()) : 0, '\0');
    if (!stream.seekg(0).read(bytes.data(), bytes.size()))
        throw std::runtime_error(path.string() + " can't be read");
    return bytes;
}

}  // namespace Engine::GameFolder
