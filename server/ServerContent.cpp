#include "server/ServerContent.h"

#include <google/protobuf/util/json_util.h>

#include <algorithm>
#include <stdexcept>

#include "DeploymentManifest.proto.h"
#include "engine/platform/GameFolder.h"
#include "NamedValueOverrides.proto.h"
#include "sdk/backend/auth/Secrets.h"
#include "server/OfferFile.proto.h"

namespace GameServer {
namespace {

std::string IdOf(std::string_view bytes) { return Backend::Secrets::Sha256Hex(bytes).substr(0, 16); }

}  // namespace

ServerContent ServerContent::Shipped() {
    using Engine::GameFolder::Read;
    ServerContent content;
    content.SetOverrides(Read("server/NamedValueOverrides.json"));
    content.volatileOverrides = Read("server/VolatileOverrides.json");
    const auto setPart = [&](const std::string& name, const std::string& path) {
        content.SetPart(name, Read(path));
        for (const std::string language : {"es", "ru"})
            content.SetPart(name, Read("server/parts/" + language + "/" + name + ".bin"), language);
    };
    setPart("CombatDatabase", "CombatDatabase.bin");
    for (const std::string name : {"NewPlayerConfig", "TutorialConfig", "CoinsConfig", "EventConfig",
                                   "StoreConfig", "LmtMessaging", "LivesConfig"})
        setPart(name, "server/parts/" + name + ".bin");

    content.storeOffers = std::make_shared<OfferFile>();
    const auto status = google::protobuf::util::JsonStringToMessage(Read("server/StoreOffers.json"),
                                                                    content.storeOffers.get());
    if (!status.ok()) throw std::invalid_argument("server/StoreOffers.json is wrong: " + status.ToString());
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

void ServerContent::SetPart(const std::string& name, std::string bytes, const std::string& language) {
    std::erase_if(_parts, [&](const Part& part) {
        return part.name == name && (language.empty() || part.language == language);
    });
    const std::string id = IdOf(bytes);
    _parts.push_back({name, language, id, std::move(bytes)});
}

DeploymentManifest ServerContent::Manifest(const std::string& partsUrl, std::string_view language) const {
    DeploymentManifest manifest;
    std::string allIds;
    for (const Part& part : _parts) {
        if (!part.language.empty()) continue;
        const auto own = std::ranges::find_if(
            _parts, [&](const Part& other) { return other.name == part.name && other.language == language; });
        const Part& given = own == _parts.end() ? part : *own;
        DeploymentConfig& config = *manifest.add_configs();
        config.set_name(given.name);
        config.set_id(given.id);
        config.set_location(partsUrl + given.name + "-" + given.id);
        allIds += part.id;  // not given.id, so that the manifest's id is the same in all languages
    }
    manifest.set_name("local");
    manifest.set_id(IdOf(allIds));
    return manifest;
}

}  // namespace GameServer
