#pragma once

#include <functional>
#include <map>
#include <optional>

#include "client/content/assets/legacy/ResourceName.h"
#include "client/Manifest.proto.h"

namespace Larkhill {

using AssetManifestRecord = RawAssetManifestRecord;

// The list of bundles that older versions had in place of the catalog. The game no longer reads it. The
// letter case of names does not matter, except in GetNonEnginePackageRecords. Pointers to records are valid
// until the manifest is changed.
class AssetManifest {
  public:
    using Records = std::vector<const AssetManifestRecord*>;

    AssetManifest() = default;
    explicit AssetManifest(const RawAssetManifest& raw);  // throws if two asset sets have the same id

    // These functions return nullopt if the manifest can't be read. FromBytes and FromURL throw if it is
    // empty.
    static std::optional<AssetManifest> FromBytes(const std::string& bytes);
    static std::optional<AssetManifest> FromFile(const std::string& path);
    static std::optional<AssetManifest> FromURL(const std::string& uri);
    static bool WriteToFile(const std::string& path, const std::string& bytes);
    bool WriteToFile(const std::string& path);  // calls SortPackagesByLoadOrder first
    const RawAssetManifest& AsRaw() const { return _raw; }

    void AddBundle(const AssetManifestRecord& record);  // logs and ignores a second bundle of the same name
    void Clear() { _raw.clear_records(); }              // keeps the asset sets and the assets' names
    void SortPackagesByLoadOrder();
    void SortPackagesByName();

    const AssetManifestRecord* GetManifestRecordFromPackageName(std::string_view name) const;
    const AssetManifestRecord* GetManifestRecordFromFullName(
        std::string_view assetName) const;  // logs an unknown name
    bool HasManifestRecordFromFullName(std::string_view assetName) const;
    Records FindPackageRecords(const std::function<bool(const AssetManifestRecord&)>& predicate) const;
    Records FindPackagesThatStartWith(std::string_view prefix) const;

    // A name that ends in "*" stands for several packages: "town*" finds "town_day" and "town_night".
    Records GetPackageRecords(const std::vector<std::string>& packageNames) const;
    // These two functions return each record only once.
    Records GetNonEnginePackageRecords(const std::vector<std::string>& packageNames) const;
    Records FilterPackageList(const std::vector<ResourceName>& resourceNames) const;
    std::string GetPackageURLForAssetBundle(const std::string& name, const std::string& root) const;

    int PackageCount() const { return _raw.records_size(); }
    std::vector<std::string> AssetSetNames() const;
    int64_t TotalPackageSize() const;
    int64_t TotalUncompressedPackageSize() const;
    std::string GetManifestContents() const;

  private:
    RawAssetManifest _raw;
    std::map<std::string, std::string> _packageNameOfAsset;
};

}  // namespace Larkhill
