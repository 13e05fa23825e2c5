#include "server/calls/ContentCalls.h"

#include <filesystem>

#include "engine/platform/GameFolder.h"

namespace GameServer::ContentCalls {

Response GetOverrides(Call& call) {
    return {200, {{"Content-Type", "application/x-protobuf"}}, call.world.content.Overrides()};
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

Response GetHelp(Call&) {
    return {
        200, {{"Content-Type", "text/html; charset=utf-8"}}, Engine::GameFolder::Read("server/help.html")};
}

Response GetPicture(Call& call) {
    // Only a name from the folder's own list becomes a path, so a request cannot lead out of the folder.
    for (const auto& file :
         std::filesystem::directory_iterator(Engine::GameFolder::Path() / "server/pictures")) {
        const std::string name = file.path().filename();
        if (name == call.RestOfPath())
            return {
                200, {{"Content-Type", "image/png"}}, Engine::GameFolder::Read("server/pictures/" + name)};
    }
    return {404};
}

Response GetAssetFile(Call& call) {
    const auto& files = call.world.content.assetFiles;
    const auto found = files.find(std::string(call.RestOfPath()));
    if (found == files.end()) return {404};
    return {200, {{"Content-Type", "application/octet-stream"}}, found->second};
}

}  // namespace GameServer::ContentCalls
