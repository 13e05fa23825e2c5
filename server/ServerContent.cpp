#include "server/ServerContent.h"

#include <google/protobuf/util/json_util.h>

#include <algorithm>
#include <stdexcept>

#include "DeploymentManifest.pb.h"
#include "engine/platform/GameFolder.h"
#include "NamedValueOverrides.pb.h"
#include "sdk/backend/auth/Secrets.h"
#include "server/OfferFile.pb.h"

namespace GameServer {
namespace {

std::string IdOf(std::string_view bytes) { return Backend::Secrets::Sha256Hex(bytes).substr(0, 16); }

}  // namespace

ServerContent ServerContent::Shipped() {
    using Engine::GameFolder::Read;
    ServerContent content;
    content.SetOverrides(Read("server/NamedValueOverrides.json"));
    content.volatileOverrides = Read("server/VolatileOverrides.json");
    content.SetPart("CombatDatabase", Read("CombatDatabase.bin"));
    for (const std::string name : {"NewPlayerConfig", "TutorialConfig", "CoinsConfig", "EventConfig",
                                   "StoreConfig", "LmtMessaging", "LivesConfig"})
        content.SetPart(name, Read("server/parts/" + name + ".bin"));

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
