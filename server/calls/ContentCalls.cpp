#include "server/calls/ContentCalls.h"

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

Response GetAssetFile(Call& call) {
    const auto& files = call.world.content.assetFiles;
    const auto found = files.find(std::string(call.RestOfPath()));
    if (found == files.end()) return {404};
    return {200, {{"Content-Type", "application/octet-stream"}}, found->second};
}

}  // namespace GameServer::ContentCalls
