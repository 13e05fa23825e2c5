#include "server/calls/ContentCalls.h"

#include <filesystem>

#include "engine/platform/GameFolder.h"
#include "NamedValueOverrides.proto.h"

namespace GameServer::ContentCalls {

namespace {

Response SendFile(const std::string& folder, const std::string& name, const char* type) {
    // Only a name from the folder's own list becomes a path, so a request cannot lead out of the folder.
    for (const auto& file : std::filesystem::directory_iterator(Engine::GameFolder::Path() / folder))
        if (file.path().filename() == name)
            return {200, {{"Content-Type", type}}, Engine::GameFolder::Read(folder + "/" + name)};
    return {404};
}

}  // namespace

Response GetOverrides(Call& call) {
    grovenova::NamedValueOverrides overrides;
    overrides.ParseFromString(call.world.content.Overrides());
    for (auto& [name, value] : *overrides.MutableStrings())
        if (value.starts_with("pages/")) value = call.world.baseUrl + "cdn/" + value;
    return {200, {{"Content-Type", "application/x-protobuf"}}, overrides.SerializeAsString()};
}

Response GetVolatileOverrides(Call& call) {
    return {200, {{"Content-Type", "application/json"}}, call.world.content.volatileOverrides};
}

Response GetPart(Call& call) {
    for (const ServerContent::Part& part : call.world.content.Parts())
        if (call.RestOfPath() == part.name + "-" + part.id)
            return {200, {{"Content-Type", "application/x-protobuf"}}, part.bytes};
    return {404};
}

// Returns the page whose name the path begins with. The link to support appends the player's language and more.
Response GetPage(Call& call) {
    const std::string_view rest = call.RestOfPath();
    return SendFile("server/pages", std::string(rest.substr(0, rest.find('/'))) + ".html",
                    "text/html; charset=utf-8");
}

Response GetPicture(Call& call) {
    return SendFile("server/pictures", std::string(call.RestOfPath()), "image/png");
}

Response GetAssetFile(Call& call) {
    const auto& files = call.world.content.assetFiles;
    const auto found = files.find(std::string(call.RestOfPath()));
    if (found == files.end()) return {404};
    return {200, {{"Content-Type", "application/octet-stream"}}, found->second};
}

}  // namespace GameServer::ContentCalls
