#include "engine/content/Installation.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <set>

#include "engine/core/Log.h"
#include "engine/fields/AssetFile.h"
#include "engine/platform/GameFolder.h"
#include "engine/platform/SafeFile.h"

namespace Engine::Content {

namespace {

namespace fs = std::filesystem;

constexpr const char* kCatalogFile = "catalog";
constexpr const char* kNextCatalogFile = "nextCatalog";  // the last one that was fetched

std::optional<std::string> ReadPart(const fs::path& file, int64_t offset, int64_t size) {
    std::ifstream stream(file, std::ios::binary);
    std::string bytes(stream ? size : 0, '\0');
    if (!stream.seekg(offset).read(bytes.data(), size)) return std::nullopt;
    return bytes;
}

std::optional<std::string> ReadWhole(const fs::path& file) {
    std::error_code error;
    const uintmax_t size = fs::file_size(file, error);
    return error ? std::nullopt : ReadPart(file, 0, size);
}

AssetSource::File ReadAsset(const fs::path& bundle, const Location& location) {
    auto bytes = ReadPart(bundle, location.offset, location.size);
    if (!bytes) throw ContentError(location.address + " can't be read from " + bundle.string());
    return {location.address, location.ending, std::move(*bytes)};
}

std::string ReadCatalogText(const fs::path& folder) {
    auto text = ReadWhole(folder / kCatalogFile);
    if (!text) throw std::runtime_error((folder / kCatalogFile).string() + " is missing");
    return std::move(*text);
}

struct Installation final : AssetSource {
    bool Has(std::string_view address) const override { return current->Find(address); }

    File Read(std::string_view address) const override {
        const Location& location = *current->Find(address);
        return ReadAsset(FileOf(*location.bundles.front()), location);
    }

    std::vector<std::string> Addresses() const override {
        std::vector<std::string> addresses;
        for (const auto& location : current->All())
            addresses.push_back(location->address);
        return addresses;
    }

    fs::path FileOf(const Bundle& bundle) const {
        auto found = shippedByHash.find(bundle.hash);
        return found == shippedByHash.end() ? cacheFolder / bundle.hash : shippedFolder / found->second;
    }

    void Take(std::shared_ptr<const Catalog> catalog) {
        if (current && current->Hash() == catalog->Hash()) return;
        current = std::move(catalog);
        Assets::SetSource(this);
    }

    fs::path shippedFolder, cacheFolder;
    std::shared_ptr<const Catalog> shipped, current;
    std::unordered_map<std::string, std::string> shippedByHash;  // the shipped bundles' names, by hash
    std::string installedHash;
    std::unordered_map<std::string, std::shared_ptr<Location>> ofAddedAssets;
};

Installation& installation = *new Installation;

// Returns the first line of a stored catalog. The first hash is that of the shipped catalog, so that builds
// with another shipped catalog don't use the stored one. The second hash is that of the stored catalog
// itself, and shows whether it has been damaged since.
std::string StampOf(const Catalog& catalog) {
    return installation.shipped->Hash() + ' ' + catalog.Hash() + '\n';
}

std::shared_ptr<const Catalog> ReadStoredCatalog(const char* name) {
    const auto text = ReadWhole(installation.cacheFolder / name);
    if (!text) return nullptr;
    try {
        auto catalog = std::make_shared<const Catalog>(text->substr(text->find('\n') + 1));
        if (text->starts_with(StampOf(*catalog))) return catalog;
    } catch (const std::runtime_error& error) {
        Log::Warning(error.what());
    }
    return nullptr;
}

void DeleteBundles(const fs::path& cacheFolder, const std::vector<std::shared_ptr<Bundle>>& kept) {
    std::set<std::string> used{kCatalogFile, kNextCatalogFile};
    for (const auto& bundle : kept)
        used.insert(bundle->hash);
    std::error_code ignored;
    for (const auto& file : fs::directory_iterator(cacheFolder, ignored))
        if (!used.contains(file.path().filename())) fs::remove(file, ignored);
}

void StoreInCache(const std::string& name, std::string_view bytes) {
    if (installation.cacheFolder.empty()) throw std::runtime_error("There is no folder for downloads");
    const fs::path unfinished = installation.cacheFolder / "unfinished";
    try {
        SafeFile::Replace(installation.cacheFolder / name, bytes, unfinished);
    } catch (const std::exception&) {
        // Make room on a full disk, or else the player's progress couldn't be saved. Without the next catalog,
        // OpenInstalled will also delete the bundles of an unfinished update.
        std::error_code ignored;
        fs::remove(unfinished, ignored);
        fs::remove(installation.cacheFolder / kNextCatalogFile, ignored);
        throw;
    }
}

}  // namespace

void OpenShipped() { OpenShipped(GameFolder::Path("assets")); }

void OpenShipped(const std::string& folder) {
    if (installation.shippedFolder != folder) {
        installation.shipped = std::make_shared<const Catalog>(ReadCatalogText(folder));
        installation.shippedFolder = folder;
        installation.shippedByHash.clear();
        for (const auto& bundle : installation.shipped->Bundles())
            installation.shippedByHash[bundle->hash] = bundle->name;
    }
    installation.cacheFolder.clear();
    installation.Take(installation.shipped);
    installation.installedHash = installation.current->Hash();
}

void RequireShippedBundles() {
    for (const auto& bundle : installation.shipped->Bundles()) {
        const fs::path file = installation.shippedFolder / bundle->name;
        std::error_code missing;
        if (fs::file_size(file, missing) != uintmax_t(bundle->size))
            throw ContentError(file.string() + " is damaged or missing");
    }
}

void AddFurther(const std::string& folder) {
    const Catalog catalog(ReadCatalogText(folder));
    for (const auto& location : catalog.All()) {
        const fs::path file = fs::path(folder) / location->bundles.front()->name;
        Assets::Add(location->address, [=] { return Assets::LoadFile(ReadAsset(file, *location)); });
    }
}

void OpenInstalled(const std::string& cacheFolder) {
    if (!installation.shipped) OpenShipped();
    installation.cacheFolder = cacheFolder;
    auto stored = ReadStoredCatalog(kCatalogFile);
    installation.Take(stored ? stored : installation.shipped);
    installation.installedHash = installation.current->Hash();
    auto needed = installation.current->Bundles();
    if (const auto next = ReadStoredCatalog(kNextCatalogFile))
        needed.insert(needed.end(), next->Bundles().begin(), next->Bundles().end());
    DeleteBundles(cacheFolder, needed);
}

void DeleteStoredBundles(const std::string& cacheFolder) { DeleteBundles(cacheFolder, {}); }

const Catalog& CurrentCatalog() {
    if (!installation.current) OpenShipped();
    return *installation.current;
}

std::optional<Locations> Locate(std::string_view key) {
    if (Assets::IsAdded(key)) {
        auto& location = installation.ofAddedAssets[FoldAddress(key)];
        if (!location) location = std::make_shared<Location>(Location{std::string(key)});
        return Locations{location};
    }
    const Locations* locations = CurrentCatalog().Locate(key);
    return locations ? std::optional(*locations) : std::nullopt;
}

bool IsOnDevice(const Bundle& bundle) {
    if (installation.shippedByHash.contains(bundle.hash)) return true;
    std::error_code missing;
    return fs::file_size(installation.FileOf(bundle), missing) == uintmax_t(bundle.size);
}

std::vector<std::shared_ptr<Bundle>> MissingBundles(const Locations& locations) {
    std::set<const Bundle*> seen;
    std::vector<std::shared_ptr<Bundle>> missing;
    for (const auto& location : locations)
        for (const auto& bundle : location->bundles)
            if (seen.insert(bundle.get()).second && !IsOnDevice(*bundle)) missing.push_back(bundle);
    return missing;
}

int64_t DownloadSize(const Locations& locations) {
    int64_t size = 0;
    for (const auto& bundle : MissingBundles(locations))
        size += bundle->size;
    return size;
}

void StoreBundle(const Bundle& bundle, std::string_view bytes) {
    if (int64_t(bytes.size()) != bundle.size || Sha256(bytes) != bundle.hash)
        throw std::runtime_error("It is not what the catalog describes");
    StoreInCache(bundle.hash, bytes);
}

void StoreNextCatalog(const Catalog& next) { StoreInCache(kNextCatalogFile, StampOf(next) + next.Text()); }

void StoreCatalog(const Catalog& catalog) {
    StoreInCache(kCatalogFile, StampOf(catalog) + catalog.Text());
    installation.installedHash = catalog.Hash();
}

bool IsCatalogInstalled(std::string_view hash) { return hash == installation.installedHash; }

}  // namespace Engine::Content
