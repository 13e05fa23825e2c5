#include "engine/fields/Assets.h"

#include <algorithm>
#include <fstream>
#include <iterator>
#include <map>
#include <nlohmann/json.hpp>

#include "engine/fields/NamedClass.h"
#include "engine/fields/Template.h"

namespace Engine::Assets {

namespace {

using Loader = Loaded (*)(const std::filesystem::path& file, const std::string& address);

std::string ReadFile(const std::filesystem::path& file) {
    std::ifstream stream(file, std::ios::binary);
    std::string bytes(std::istreambuf_iterator<char>(stream), {});
    if (!stream) throw ContentError(file.string() + " cannot be read");
    return bytes;
}

Loaded LoadRaw(const std::filesystem::path& file, const std::string&) {
    auto raw = std::make_shared<RawAsset>();
    raw->bytes = ReadFile(file);
    return {raw};
}

// A record of data says its type, everything else is a template.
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

Loaded LoadJson(const std::filesystem::path& file, const std::string& address) {
    return ParseJson(ReadFile(file), file.string(), address);
}

struct Entry {
    std::function<Loaded()> load;
    std::shared_ptr<Asset> asset;
    bool isLoading = false;
};

// They stay until the program ends, so that templates never go before what was made of them.
auto& entries = *new std::map<std::string, Entry, std::less<>>;

// By the ending of the file. In a function, since they are set before main begins.
std::map<std::string, Loader>& Loaders() {
    static std::map<std::string, Loader> loaders{{".json", LoadJson}};
    return loaders;
}

// What was loaded since somebody asked from outside, and what of it is still to be finished.
struct Loading {
    std::vector<Entry*> loaded;
    std::vector<std::function<void()>> toFinish;
};
Loading* loading = nullptr;

std::shared_ptr<const Asset> LoadPart(std::string_view address) {
    auto found = entries.find(address);
    if (found == entries.end()) throw ContentError("There is no asset " + std::string(address));
    Entry& entry = found->second;
    if (entry.asset) return entry.asset;
    if (entry.isLoading) throw ContentError(found->first + " is based on itself");

    entry.isLoading = true;
    Loaded result;
    try {
        result = entry.load();
    } catch (...) {
        entry.isLoading = false;
        throw;
    }
    entry.isLoading = false;
    entry.asset = result.asset;
    entry.asset->name = address;
    loading->loaded.push_back(&entry);
    if (result.finish) loading->toFinish.push_back(std::move(result.finish));
    return entry.asset;
}

}  // namespace

std::shared_ptr<const Asset> Load(std::string_view address) {
    if (loading) return LoadPart(address);

    Loading all;
    loading = &all;
    try {
        auto asset = LoadPart(address);
        for (size_t i = 0; i < all.toFinish.size(); ++i)
            std::function(all.toFinish[i])();
        loading = nullptr;
        return asset;
    } catch (...) {
        loading = nullptr;
        for (Entry* entry : all.loaded)
            entry->asset = nullptr;
        throw;
    }
}

bool Exists(std::string_view address) { return entries.contains(address); }

std::vector<std::string> Addresses() {
    std::vector<std::string> addresses;
    for (const auto& [address, entry] : entries)
        addresses.push_back(address);
    return addresses;
}

void AddFolder(const std::filesystem::path& folder) {
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
        if (!file.is_regular_file() || file.path().extension() == ".svg") continue;
        std::string address = file.path().lexically_relative(folder).replace_extension().generic_string();
        std::replace(address.begin(), address.end(), '/', '.');
        auto loader = Loaders().find(file.path().extension().string());
        Loader load = loader == Loaders().end() ? LoadRaw : loader->second;
        Add(address, [load, path = file.path(), address] { return load(path, address); });
    }
}

void SetLoader(const std::string& ending, Loader load) { Loaders()[ending] = load; }

void Add(const std::string& address, std::function<Loaded()> load) {
    if (!entries.try_emplace(address, Entry{std::move(load), nullptr}).second)
        throw ContentError("Two assets have the address " + address);
}

void AddJson(const std::string& address, std::string text) {
    Add(address, [=] { return ParseJson(text, address, address); });
}

}  // namespace Engine::Assets

void Engine::AssetAddress::ReadFrom(const AuthoredValue& authored) {
    value = authored.Text();
    if (!Assets::Exists(value)) authored.Fail("there is no asset " + value);
}
