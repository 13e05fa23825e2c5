#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/TypeName.h"
#include "engine/fields/AuthoredValue.h"

namespace Engine {

template <class T>
class FieldList;

// Something that was loaded and is shared by all who use it: a picture, a template, a table of data.
struct Asset {
    virtual ~Asset() = default;

    std::string name;  // its address
};

// The content of a file whose ending names no other kind.
struct RawAsset : Asset {
    std::string bytes;
};

// A field that names an asset without loading it.
struct AssetAddress {
    std::string value;

    void ReadFrom(const AuthoredValue& authored);
};

// Finds assets by their address and loads each once. A file's address is its path within the content folder,
// with dots for slashes and without its ending: prefab/pots/Clay.json is "prefab.pots.Clay".
namespace Assets {

// Throws a ContentError if there is no such asset, or something in it is wrong.
std::shared_ptr<const Asset> Load(std::string_view address);
template <class A>
std::shared_ptr<const A> Load(std::string_view address) {
    auto asset = std::dynamic_pointer_cast<const A>(Load(address));
    if (!asset) throw ContentError(std::string(address) + " is no " + TypeName(typeid(A)));
    return asset;
}

bool Exists(std::string_view address);
std::vector<std::string> Addresses();

// ---- Where they come from

// What a loader gives. `finish` does what may ask for other assets, even for some that need this one.
struct Loaded {
    std::shared_ptr<Asset> asset;
    std::function<void()> finish = nullptr;
};

// All files below the folder get addresses, except drawings (.svg), of which the build makes sprites. Their
// endings say who loads them.
void AddFolder(const std::filesystem::path& folder);
void SetLoader(const std::string& ending,
               Loaded (*load)(const std::filesystem::path& file, const std::string& address));

void Add(const std::string& address, std::function<Loaded()> load);
// The same as a file with this text.
void AddJson(const std::string& address, std::string text);

}  // namespace Assets
}  // namespace Engine
