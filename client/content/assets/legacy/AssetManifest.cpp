#include "client/content/assets/legacy/AssetManifest.h"

#include <filesystem>
#include <set>

#include "client/content/assets/legacy/WebClientLoader.h"
#include "client/foundation/files/FileUtils.h"
#include "client/foundation/log/TallowLog.h"
#include "engine/fields/Assets.h"

namespace Larkhill {

using Engine::FoldAddress;

namespace {

void LogManifestError(const std::string& message) {
    Tallow::TallowLog::Error(Tallow::LogCategory::Assets, message);
}

void AddNew(AssetManifest::Records& records, const AssetManifestRecord* record) {
    if (record && !std::ranges::count(records, record)) records.push_back(record);
}

std::optional<AssetManifest> ParseManifest(const std::string& bytes, const std::string& source) {
    try {
        RawAssetManifest raw;
        if (!raw.ParseFromString(bytes)) throw std::runtime_error("It is no manifest");
        return AssetManifest(raw);
    } catch (const std::exception& error) {
        LogManifestError("Exception reading manifest " + source + ": " + error.what());
        return std::nullopt;
    }
}

}  // namespace

AssetManifest::AssetManifest(const RawAssetManifest& raw) : _raw(raw) {
    _raw.clear_version();
    _raw.clear_records();
    std::set<int32_t> setIds;
    for (const RawAssetSet& set : raw.asset_sets())
        if (!setIds.insert(set.set_id()).second)
            throw std::invalid_argument("Two asset sets have the id " + std::to_string(set.set_id()));
    for (const AssetManifestRecord& record : raw.records())
        AddBundle(record);
}

std::optional<AssetManifest> AssetManifest::FromBytes(const std::string& bytes) {
    if (bytes.empty())
        throw std::runtime_error("Manifest has 0 bytes. The file doesn't exist. This is a fatal error.");
    return ParseManifest(bytes, "from byte array");
}

std::optional<AssetManifest> AssetManifest::FromFile(const std::string& path) {
    const auto bytes = std::filesystem::exists(path) ? FileUtils::ReadFileBytes(path) : std::nullopt;
    return bytes ? ParseManifest(*bytes, "file at path '" + path + "'") : std::nullopt;
}

std::optional<AssetManifest> AssetManifest::FromURL(const std::string& uri) {
    if (const auto bytes = WebClientLoader::LoadBytesFromURL(uri)) return FromBytes(*bytes);
    LogManifestError("Web load of manifest from '" + uri + "' failed. result data is null.");
    return std::nullopt;
}

bool AssetManifest::WriteToFile(const std::string& path) {
    SortPackagesByLoadOrder();
    return WriteToFile(path, _raw.SerializeAsString());
}

bool AssetManifest::WriteToFile(const std::string& path, const std::string& bytes) {
    try {
        if (std::filesystem::exists(path)) FileUtils::RemoveReadOnly(path);
        FileUtils::CreateFile(path, bytes);
        return true;
    } catch (const std::exception& error) {
        LogManifestError("Exception writing manifest to file '" + path + "': " + error.what());
        return false;
    }
}

void AssetManifest::AddBundle(const AssetManifestRecord& record) {
    if (GetManifestRecordFromPackageName(record.name()))
        return LogManifestError("Manifest already contains record '" + record.name() +
                                "', ignoring asset. Package names must be globally unique.");

    AssetManifestRecord& added = *_raw.add_records() = record;
    // Clears two fields that are no longer read, and the entries. The valid entries are added again below.
    for (const char* field : {"entries", "shared", "packageType"})
        added.GetReflection()->ClearField(&added, added.GetDescriptor()->FindFieldByName(field));
    std::set<std::string> names;
    for (const RawAssetManifestRecordEntry& entry : record.entries()) {
        const std::string key = FoldAddress(entry.asset_name());
        if (!names.insert(key).second) {
            LogManifestError("Manifest record '" + record.name() + "' already contains asset '" +
                             entry.asset_name() + "', ignoring asset. Asset names must be globally unique.");
            continue;
        }
        *added.add_entries() = entry;
        if (ResourceName::FollowsNamingConvention(record.assetbundletype() == EngineBundle, key))
            _packageNameOfAsset.try_emplace(key, record.name());
    }
}

// Puts the packages with a rank first, in the order of their ranks, then the others, in the order of their
// sizes.
void AssetManifest::SortPackagesByLoadOrder() {
    auto orderOf = [](const AssetManifestRecord& record) {
        return std::pair(record.rank() == 0, record.rank() ? record.rank() : record.size());
    };
    std::stable_sort(_raw.mutable_records()->begin(), _raw.mutable_records()->end(),
                     [&](auto& a, auto& b) { return orderOf(a) < orderOf(b); });
}

void AssetManifest::SortPackagesByName() {
    std::sort(_raw.mutable_records()->begin(), _raw.mutable_records()->end(),
              [](auto& a, auto& b) { return FoldAddress(a.name()) < FoldAddress(b.name()); });
}

AssetManifest::Records AssetManifest::FindPackageRecords(
    const std::function<bool(const AssetManifestRecord&)>& predicate) const {
    Records found;
    for (const AssetManifestRecord& record : _raw.records())
        if (predicate(record)) found.push_back(&record);
    return found;
}

AssetManifest::Records AssetManifest::FindPackagesThatStartWith(std::string_view prefix) const {
    return FindPackageRecords([folded = FoldAddress(prefix)](auto& record) {
        return FoldAddress(record.name()).starts_with(folded);
    });
}

const AssetManifestRecord* AssetManifest::GetManifestRecordFromPackageName(std::string_view name) const {
    const Records found = FindPackageRecords(
        [folded = FoldAddress(name)](auto& record) { return FoldAddress(record.name()) == folded; });
    return found.empty() ? nullptr : found.front();
}

bool AssetManifest::HasManifestRecordFromFullName(std::string_view assetName) const {
    return _packageNameOfAsset.contains(FoldAddress(assetName));
}

const AssetManifestRecord* AssetManifest::GetManifestRecordFromFullName(std::string_view assetName) const {
    if (HasManifestRecordFromFullName(assetName))
        return GetManifestRecordFromPackageName(_packageNameOfAsset.at(FoldAddress(assetName)));
    LogManifestError("Manifest Record not found for asset: " + std::string(assetName) +
                     ". This asset needs to be fixed.");
    return nullptr;
}

AssetManifest::Records AssetManifest::GetPackageRecords(const std::vector<std::string>& packageNames) const {
    Records found;
    for (const std::string& name : packageNames) {
        if (name.ends_with('*'))
            std::ranges::copy(FindPackagesThatStartWith(name.substr(0, name.size() - 1)),
                              std::back_inserter(found));
        else if (const auto* record = GetManifestRecordFromPackageName(name))
            found.push_back(record);
    }
    return found;
}

// Like GetPackageRecords, but leaves out the packages of the engine. The letter case of a name that ends in
// "*" matters here.
AssetManifest::Records AssetManifest::GetNonEnginePackageRecords(
    const std::vector<std::string>& packageNames) const {
    Records found;
    for (const std::string& name : packageNames)
        for (const auto* record : GetPackageRecords({name}))
            if (record->assetbundletype() != EngineBundle &&
                (!name.ends_with('*') || record->name().starts_with(name.substr(0, name.size() - 1))))
                AddNew(found, record);
    return found;
}

AssetManifest::Records AssetManifest::FilterPackageList(
    const std::vector<ResourceName>& resourceNames) const {
    Records found;
    for (const ResourceName& name : resourceNames)
        for (const auto* record : name.PackageName.ends_with('*')
                                      ? GetPackageRecords({name.PackageName})
                                      : Records{GetManifestRecordFromFullName(name.FullName)})
            AddNew(found, record);
    return found;
}

std::string AssetManifest::GetPackageURLForAssetBundle(const std::string& name,
                                                       const std::string& root) const {
    if (const auto* record =
            GetManifestRecordFromPackageName(ResourceName::ParseResourceName(name).PackageName))
        return FileUtils::FormatPath(root) + record->full_name();
    LogManifestError("Cannot find record in manifest: " + name);
    return "";
}

std::vector<std::string> AssetManifest::AssetSetNames() const {
    std::vector<std::string> names;
    for (const RawAssetSet& set : _raw.asset_sets())
        names.push_back(set.name());
    return names;
}

int64_t AssetManifest::TotalPackageSize() const {
    int64_t total = 0;
    for (const AssetManifestRecord& record : _raw.records())
        total += record.size();
    return total;
}

int64_t AssetManifest::TotalUncompressedPackageSize() const {
    int64_t total = 0;
    for (const AssetManifestRecord& record : _raw.records())
        total += record.uncompressed_size();
    return total;
}

std::string AssetManifest::GetManifestContents() const {
    std::string text = "Asset Manifest Contents\n";
    for (const AssetManifestRecord& record : _raw.records())
        text += "     " + record.name() + "::" + record.bundle_hash() + "\n";
    return text + "Asset Manifest Contents End";
}

}  // namespace Larkhill
