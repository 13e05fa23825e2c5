#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace Engine::Content {

std::string Sha256(std::string_view bytes);  // in small hexadecimal digits
bool IsHash(std::string_view text);

// Whether it names a file and no more: it can't lead out of the folder that it is joined to.
bool IsPlainFileName(std::string_view name);

// Files end to end, which are downloaded as one.
struct Bundle {
    std::string name;
    int64_t size = 0;
    std::string hash;

    // How to download it; who asked last decides. 0 or less leaves it to the fetcher.
    int32_t priority = 0;
    int32_t retryCount = 0, redirectLimit = 0, timeoutInSeconds = 0;
};

// Where an asset is.
struct Location {
    std::string address;
    std::string ending;
    std::vector<std::shared_ptr<Bundle>> bundles;  // its own first, then those of all that it needs
    int64_t offset = 0, size = 0;
    std::vector<std::string> labels;  // the sets that it is in

    int32_t priority = 0;  // the highest that it was ever asked for with
};

using Locations = std::vector<std::shared_ptr<Location>>;

// Says which assets there are, and where. As a file it is a text of one line for each bundle and each asset.
class Catalog {
  public:
    static constexpr const char* kAllAssetsLabel = "Everything";
    static constexpr const char* kPackageInBuildLabel =
        "PackageInBuild";  // what an update must bring at once

    // `labels` are the sets, also empty ones.
    static std::string Write(const std::vector<std::shared_ptr<Bundle>>& bundles,
                             const std::vector<std::string>& labels, const Locations& locations);
    explicit Catalog(std::string text);  // throws std::runtime_error for a damaged one

    const std::string& Text() const { return _text; }
    const std::string& Hash() const { return _hash; }
    const std::vector<std::shared_ptr<Bundle>>& Bundles() const { return _bundles; }
    const Locations& All() const { return *Locate(kAllAssetsLabel); }

    // By an address or a label, in any letter case; none if it is neither.
    const Locations* Locate(std::string_view key) const;
    const Location* Find(std::string_view address) const;

  private:
    void ReadLine(const std::vector<std::string_view>& fields);

    std::string _text, _hash;
    std::vector<std::shared_ptr<Bundle>> _bundles;
    std::unordered_map<std::string, Locations> _byAddress, _byLabel;
};

}  // namespace Engine::Content
