#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

class DeploymentManifest;

namespace GameServer {

class OfferFile;

// What the server gives to all players alike: the overrides of named values, and the parts of the game data.
class ServerContent {
  public:
    struct Part {
        std::string name;
        std::string language;  // such as "ru"; empty for all who have none of their own
        std::string id;        // follows from its bytes
        std::string bytes;
    };

    // What the build made of content/server and content/combat. Throws for a file that is missing or wrong.
    static ServerContent Shipped();

    void SetOverrides(const std::string& json);  // a NamedValueOverrides; throws if it is none
    const std::string& Overrides() const { return _overrides; }  // in binary form, with its VersionHash
    const std::string& OverridesHash() const { return _overridesHash; }

    void SetPart(const std::string& name, std::string bytes, const std::string& language = {});
    const std::vector<Part>& Parts() const { return _parts; }
    DeploymentManifest Manifest(const std::string& partsUrl, std::string_view language) const;

    std::shared_ptr<OfferFile> storeOffers;  // none sells nothing
    std::string volatileOverrides = "{}";
    // Newer assets than the client ships, by "catalogs/HASH" and "bundles/HASH/NAME".
    std::map<std::string, std::string> assetFiles;

  private:
    std::string _overrides;
    std::string _overridesHash;
    std::vector<Part> _parts;
};

}  // namespace GameServer
