#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace Engine::Content {

std::string Sha256(std::string_view bytes);  // in lowercase hexadecimal digits
bool IsHash(std::string_view text);

// True if the name contains no folder, so that it can't lead out of the folder to which it is appended.
bool IsPlainFileName(std::string_view name);

// Asset files that are stored end to end in one file, and downloaded together.
struct Bundle {
    std::string name;
    int64_t size = 0;
    std::string hash;

    // The download settings: the highest priority that was ever requested for the bundle, and the rest from
    // the last request. If a redirect limit or a timeout is 0 or less, the fetcher chooses it.
    int32_t priority = 0;
    int32_t retryCount = 0, redirectLimit = 0, timeoutInSeconds = 0;
};

// Says in which bundle an asset is stored, and where in that bundle.
struct Location {
    std::string address;
    std::string ending;
    // First the bundle that contains the asset, then the bundles with the assets that this asset needs.
    std::vector<std::shared_ptr<Bundle>> bundles;
    int64_t offset = 0, size = 0;
    std::vector<std::string> labels;  // names under which several assets can be requested together

    int32_t priority = 0;  // the highest priority with which the asset was ever requested
};

using Locations = std::vector<std::shared_ptr<Location>>;

// A list of assets, and where they are. Its file is a text with one line for each bundle, label and asset.
class Catalog {
  public:
    static constexpr const char* kAllAssetsLabel = "Everything";
    // The label of the assets that an update downloads before it stores the new catalog.
    static constexpr const char* kPackageInBuildLabel = "PackageInBuild";

    // Returns the text of a catalog file. `labels` lists all labels, also those that no asset has.
    static std::string Write(const std::vector<std::shared_ptr<Bundle>>& bundles,
                             const std::vector<std::string>& labels, const Locations& locations);
    explicit Catalog(std::string text);  // throws std::runtime_error if the text is damaged

    const std::string& Text() const { return _text; }
    const std::string& Hash() const { return _hash; }
    const std::vector<std::shared_ptr<Bundle>>& Bundles() const { return _bundles; }
    const Locations& All() const { return *Locate(kAllAssetsLabel); }

    // Finds assets by an address or a label, in any letter case. Returns null if the key is neither.
    const Locations* Locate(std::string_view key) const;
    const Location* Find(std::string_view address) const;

  private:
    void ReadLine(const std::vector<std::string_view>& fields);

    std::string _text, _hash;
    std::vector<std::shared_ptr<Bundle>> _bundles;
    std::unordered_map<std::string, Locations> _byAddress, _byLabel;
};

}  // namespace Engine::Content
