#pragma once

#include <optional>
#include <string>

// Loads for tools, which may wait: they block the thread. What can't be loaded gives none.
namespace Larkhill::WebClientLoader {

std::optional<std::string> LoadBytesFromURL(std::string uri);  // "http", "https" or "file"
inline std::optional<std::string> LoadBytesFromPath(const std::string& path) {
    return LoadBytesFromURL("file://" + path);
}
std::optional<std::string> LoadBytesFromAppPath(const std::string& relativePath);  // in the game's folder

}  // namespace Larkhill::WebClientLoader
