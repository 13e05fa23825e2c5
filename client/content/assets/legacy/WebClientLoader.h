#pragma once

#include <optional>
#include <string>

// Loads data for tools. The functions block the thread, and return nullopt if the data can't be loaded.
namespace Larkhill::WebClientLoader {

std::optional<std::string> LoadBytesFromURL(std::string uri);  // takes an "http", "https" or "file" address
inline std::optional<std::string> LoadBytesFromPath(const std::string& path) {
    return LoadBytesFromURL("file://" + path);
}
// The path is relative to the game's folder.
std::optional<std::string> LoadBytesFromAppPath(const std::string& relativePath);

}  // namespace Larkhill::WebClientLoader
