#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

class DeploymentManifest;

namespace GameServer {

class OfferFile;

// The data that is the same for all players, such as the overrides of named values and the parts of the game
// data.
class ServerContent {
  public:
    struct Part {
        std::string name;
        // Such as "ru". If it is empty, the part is for all languages that have no other part of this name.
        std::string language;
        std::string id;  // a hash of the bytes
        std::string bytes;
    };

    // Loads what the build made from content/server, and the combat data. Throws if a file is missing, or if
    // the overrides or the offers are wrong.
    static ServerContent Shipped();

    void SetOverrides(const std::string& json);  // takes a NamedValueOverrides; throws if it cannot be parsed
    const std::string& Overrides() const { return _overrides; }  // serialized, with their VersionHash
    const std::string& OverridesHash() const { return _overridesHash; }

    void SetPart(const std::string& name, std::string bytes, const std::string& language = {});
    const std::vector<Part>& Parts() const { return _parts; }
    DeploymentManifest Manifest(const std::string& partsUrl, std::string_view language) const;

    std::shared_ptr<OfferFile> storeOffers;  // if null, the store sells nothing
    std::string volatileOverrides = "{}";
    // Assets that are newer than those that the client was built with. The keys are "catalogs/HASH" and
    // "bundles/HASH/NAME".
    std::map<std::string, std::string> assetFiles;

  private:
    std::string _overrides;
    std::string _overridesHash;
    std::vector<Part> _parts;
};

}  // namespace GameServer
