#include "server/ServerContent.h"

#include <google/protobuf/util/json_util.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <set>
#include <sstream>

#include "DeploymentManifest.pb.h"
#include "NamedValueOverrides.pb.h"
#include "sdk/backend/auth/Secrets.h"

namespace GameServer {
namespace {

std::string IdOf(std::string_view bytes) { return Backend::Secrets::Sha256Hex(bytes).substr(0, 16); }

std::string ReadContentFile(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file) throw std::runtime_error(path + " cannot be read");
    return (std::ostringstream() << file.rdbuf()).str();
}

}  // namespace

ServerContent ServerContent::Read(const std::string& folder) {
    ServerContent content;
    content.SetOverrides(ReadContentFile(folder + "/NamedValueOverrides.json"));
    content.volatileOverrides = ReadContentFile(folder + "/VolatileOverrides.json");
    const std::filesystem::directory_iterator files(folder + "/parts");
    for (const auto& file : std::set<std::filesystem::path>(begin(files), end(files)))
        content.SetPart(file.stem(), ReadContentFile(file));
    return content;
}

void ServerContent::SetOverrides(const std::string& json) {
    grovenova::NamedValueOverrides overrides;
    if (const auto status = google::protobuf::util::JsonStringToMessage(json, &overrides); !status.ok())
        throw std::invalid_argument("The overrides of named values are wrong: " + status.ToString());
    _overridesHash = IdOf(json);
    overrides.SetVersionHash(_overridesHash);
    _overrides = overrides.SerializeAsString();
}

void ServerContent::SetPart(const std::string& name, std::string bytes) {
    const auto found = std::ranges::find(_parts, name, &Part::name);
    Part& part = found == _parts.end() ? _parts.emplace_back() : *found;
    part = {name, IdOf(bytes), std::move(bytes)};
}

DeploymentManifest ServerContent::Manifest(const std::string& partsUrl) const {
    DeploymentManifest manifest;
    std::string allIds;
    for (const Part& part : _parts) {
        DeploymentConfig& config = *manifest.add_configs();
        config.set_name(part.name);
        config.set_id(part.id);
        config.set_location(partsUrl + part.name + "-" + part.id);
        allIds += part.id;
    }
    manifest.set_name("local");
    manifest.set_id(IdOf(allIds));
    return manifest;
}

}  // namespace GameServer
