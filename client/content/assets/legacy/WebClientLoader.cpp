/*
 * Loads a whole resource into memory with libcurl. A path in the game's folder is made absolute,
 * becomes a "file" address and then takes the same way as a web address.
 */
#include "client/content/assets/legacy/WebClientLoader.h"

#include <curl/curl.h>

#include <algorithm>
#include <memory>

#include "engine/platform/GameFolder.h"

namespace Larkhill::WebClientLoader {

namespace {

// curl stops the transfer if the returned number differs from the number of bytes it passed. The
// ignored argument is the size of one element, which is 1 by curl's contract.
size_t AppendBytes(char* data, size_t, size_t size, void* bytes) {
    static_cast<std::string*>(bytes)->append(data, size);
    return size;
}

}  // namespace

std::optional<std::string> LoadBytesFromURL(std::string uri) {
    std::ranges::replace(uri, '\\', '/');
    const std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> client(curl_easy_init(), curl_easy_cleanup);
    std::string bytes;
    curl_easy_setopt(client.get(), CURLOPT_URL, uri.c_str());
    curl_easy_setopt(client.get(), CURLOPT_PROTOCOLS_STR, "http,https,file");
    curl_easy_setopt(client.get(), CURLOPT_FOLLOWLOCATION, 1L);
    // Makes an HTTP status of 400 or above a failure, so that an error page isn't returned as
    // data.
    curl_easy_setopt(client.get(), CURLOPT_FAILONERROR, 1L);
    curl_easy_setopt(client.get(), CURLOPT_WRITEFUNCTION, AppendBytes);
    curl_easy_setopt(client.get(), CURLOPT_WRITEDATA, &bytes);
    if (curl_easy_perform(client.get()) != CURLE_OK) return std::nullopt;
    return bytes;
}

std::optional<std::string> LoadBytesFromAppPath(const std::string& relativePath) {
    return LoadBytesFromPath(Engine::GameFolder::Path(relativePath));
}

}  // namespace Larkhill::WebClientLoader
