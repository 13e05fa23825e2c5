#include "engine/fields/Assets.h"

#include <algorithm>
#include <list>
#include <map>
#include <nlohmann/json.hpp>
#include <unordered_map>

#include "engine/core/SceneObject.h"
#include "engine/fields/AssetFile.h"
#include "engine/fields/NamedClass.h"
#include "engine/fields/Template.h"

namespace Engine::Assets {

namespace {

using Loader = Loaded (*)(std::string bytes, const std::string& address);

Loaded LoadRaw(std::string bytes, const std::string&) {
    auto raw = std::make_shared<RawAsset>();
    raw->bytes = std::move(bytes);
    return {raw};
}

// Creates an asset from JSON. If the JSON has a "type", it is a data asset of that type; all other JSON is a
// template.
Loaded ParseJson(const std::string& text, const std::string& file, const std::string& address) {
    nlohmann::json json;
    try {
        json = nlohmann::json::parse(text, nullptr, true, /*ignore_comments=*/true);
    } catch (const nlohmann::json::exception& error) {
        throw ContentError(file + ": " + error.what());
    }
    if (!json.contains("type")) {
        auto result = std::make_shared<Template>(std::move(json), file, address);
        return {result, [result = result.get()] { result->Finish(); }};
    }
    std::string type = AuthoredValue(json, file)["type"].Text();
    auto found = NamedClass<Asset>::All().find(type);
    if (found == NamedClass<Asset>::All().end()) throw ContentError(file + ": there is no type " + type);
    json.erase("type");
    std::shared_ptr<Asset> data = found->second.make();
    return {data, [data = data.get(), read = found->second.read, json = std::move(json), file] {
                read(*data, AuthoredValue(json, file));
            }};
}

Loaded LoadJson(std::string bytes, const std::string& address) { return ParseJson(bytes, address, address); }

// The loaders by file ending. They are in a function, because SetLoader is called before main begins, when a
// global map might not exist yet.
std::map<std::string, Loader>& Loaders() {
    static std::map<std::string, Loader> loaders{{".json", LoadJson}};
    return loaders;
}

struct Entry {
    std::string key;
    std::vector<std::shared_ptr<const Asset>> needs;  // the assets that this one requested while loading
    std::shared_ptr<Asset> asset;                     // null while its loader runs
    bool isAdded = false;
};

// The root of a template or of an instance, and the template that it belongs to.
struct Origin {
    Ref<SceneObject> root;
    std::weak_ptr<const Asset> asset;
    // Only set for the root of an instance, to keep its template loaded.
    std::shared_ptr<const Asset> held;
};

struct AddedAsset {
    std::string address;
    std::function<Loaded()> load;
};

struct Store {
    const AssetSource* source = nullptr;
    std::map<std::string, AddedAsset> added;
    std::list<Entry> entries;  // SetSource leaves the old source's assets here until they are unused
    std::unordered_map<std::string, Entry*> byAddress;
    std::unordered_map<const SceneObject*, Origin> origins;
};

// Never freed, so that templates are not destroyed before their instances when the program ends.
Store& store = *new Store;

// What the outermost call of Load is working on: `loaded` has all assets that were loaded during that call,
// and `toFinish` has their Loaded::finish functions, which run after the loader of the requested asset.
struct Loading {
    std::vector<Entry*> loaded;
    std::vector<std::pair<Entry*, std::function<void()>>> toFinish;
    Entry* asking = nullptr;
};
Loading* loading = nullptr;

void Forget(const Entry& entry) {
    auto found = store.byAddress.find(entry.key);
    if (found != store.byAddress.end() && found->second == &entry) store.byAddress.erase(found);
}

std::pair<Loaded, std::string> RunLoader(Entry& entry) {
    if (auto added = store.added.find(entry.key); added != store.added.end()) {
        entry.isAdded = true;
        return {added->second.load(), added->second.address};
    }
    AssetSource::File file = store.source->Read(entry.key);
    const std::string address = file.address;
    return {LoadFile(std::move(file)), address};
}

Entry& LoadEntry(std::string_view address) {
    std::string key = FoldAddress(address);
    if (auto found = store.byAddress.find(key); found != store.byAddress.end()) {
        if (!found->second->asset) throw ContentError(std::string(address) + " is based on itself");
        return *found->second;
    }
    if (!Exists(key)) throw ContentError("There is no asset " + std::string(address));

    Entry& entry = store.entries.emplace_back(key);
    store.byAddress[key] = &entry;
    loading->loaded.push_back(&entry);
    Entry* asking = std::exchange(loading->asking, &entry);
    auto [result, name] = RunLoader(entry);
    loading->asking = asking;

    entry.asset = std::move(result.asset);
    entry.asset->name = name;
    if (auto* tree = dynamic_cast<Template*>(entry.asset.get()))
        store.origins[&tree->Root()] = {tree->Root(), entry.asset};
    if (result.finish) loading->toFinish.emplace_back(&entry, std::move(result.finish));
    return entry;
}

std::shared_ptr<const Asset> LoadPart(std::string_view address) {
    Entry& entry = LoadEntry(address);
    if (Entry* asking = loading->asking; asking && asking != &entry) asking->needs.push_back(entry.asset);
    return entry.asset;
}

}  // namespace

std::shared_ptr<const Asset> Load(std::string_view address) {
    if (loading) return LoadPart(address);

    Loading all;
    loading = &all;
    try {
        auto asset = LoadPart(address);
        for (size_t i = 0; i < all.toFinish.size(); ++i) {
            auto [entry, finish] = std::move(all.toFinish[i]);
            all.asking = entry;
            finish();
        }
        loading = nullptr;
        return asset;
    } catch (...) {
        loading = nullptr;
        for (Entry* entry : all.loaded) {
            Forget(*entry);
            *entry = {};
        }
        store.entries.remove_if([](const Entry& entry) { return !entry.asset; });
        throw;
    }
}

bool Exists(std::string_view address) {
    return IsAdded(address) || (store.source && store.source->Has(address));
}

std::vector<std::string> Addresses() {
    std::vector<std::string> addresses =
        store.source ? store.source->Addresses() : std::vector<std::string>();
    std::erase_if(addresses, IsAdded);
    for (const auto& [key, added] : store.added)
        addresses.push_back(added.address);
    return addresses;
}

void UnloadUnused() {
    std::erase_if(store.origins, [](const auto& origin) { return !origin.second.root; });
    for (bool hasDropped = true; hasDropped;) {
        hasDropped = false;
        for (auto entry = store.entries.begin(); entry != store.entries.end();) {
            if (entry->isAdded || entry->asset.use_count() != 1) {
                ++entry;
                continue;
            }
            Forget(*entry);
            entry = store.entries.erase(entry);
            hasDropped = true;
        }
    }
}

bool IsLoaded(std::string_view address) { return store.byAddress.contains(FoldAddress(address)); }

void KeepFor(SceneObject& copy, const SceneObject& source) {
    for (const SceneObject* object = &source; object; object = object->Parent()) {
        auto found = store.origins.find(object);
        if (found == store.origins.end() || !found->second.root) continue;
        std::shared_ptr<const Asset> asset = found->second.asset.lock();
        store.origins[&copy] = {copy, asset, asset};
        return;
    }
}

void SetSource(const AssetSource* source) {
    store.source = source;
    std::erase_if(store.byAddress, [](const auto& loaded) { return !loaded.second->isAdded; });
}

void SetLoader(const std::string& ending, Loader load) { Loaders()[ending] = load; }

Loaded LoadFile(AssetSource::File file) {
    auto loader = Loaders().find(file.ending);
    Loader load = loader == Loaders().end() ? LoadRaw : loader->second;
    return load(std::move(file.bytes), file.address);
}

void Add(const std::string& address, std::function<Loaded()> load) {
    if (!store.added.try_emplace(FoldAddress(address), AddedAsset{address, std::move(load)}).second)
        throw ContentError("Two assets have the address " + address);
    store.byAddress.erase(FoldAddress(address));
}

void AddJson(const std::string& address, std::string text) {
    Add(address, [=] { return ParseJson(text, address, address); });
}

bool IsAdded(std::string_view address) { return store.added.contains(FoldAddress(address)); }

}  // namespace Engine::Assets

void Engine::AssetAddress::ReadFrom(const AuthoredValue& authored) {
    value = authored.Text();
    if (!Assets::Exists(value)) authored.Fail("there is no asset " + value);
}
