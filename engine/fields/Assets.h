#pragma once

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

// Something that was loaded and is shared by all its users: a texture, a template, a table of data.
struct Asset {
    virtual ~Asset() = default;

    std::string name;  // the asset's address
};

// The content of a file whose ending has no loader.
struct RawAsset : Asset {
    std::string bytes;
};

// A field that names an asset without loading it.
struct AssetAddress {
    std::string value;

    void ReadFrom(const AuthoredValue& authored);
};

// Returns the address with its ASCII letters in lower case, because addresses are compared without
// regard to case.
inline std::string FoldAddress(std::string_view address) {
    std::string folded(address);
    for (char& letter : folded)
        if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
    return folded;
}

// Reads the files of assets. engine/content has the implementation for the game.
class AssetSource {
  public:
    struct File {
        std::string address;  // in its original letter case
        std::string ending;   // the ending of the file's name; decides which loader is used
        std::string bytes;
    };

    virtual bool Has(std::string_view address) const = 0;
    virtual File Read(std::string_view address) const = 0;  // throws a ContentError
    virtual std::vector<std::string> Addresses() const = 0;

  protected:
    ~AssetSource() = default;
};

// Finds assets by their address, and loads those that aren't loaded yet. The address of a file in
// content/assets is its path there, with dots for slashes and without its ending: prefab/pots/Clay.json is
// "prefab.pots.Clay".
namespace Assets {

// Returns the asset and, if need be, loads it within this call. The game's screens use the client's asset
// manager instead. Throws a ContentError if there is no such asset, or something in it is wrong.
std::shared_ptr<const Asset> Load(std::string_view address);
template <class A>
std::shared_ptr<const A> Load(std::string_view address) {
    auto asset = std::dynamic_pointer_cast<const A>(Load(address));
    if (!asset) throw ContentError(std::string(address) + " is no " + TypeName(typeid(A)));
    return asset;
}

bool Exists(std::string_view address);
std::vector<std::string> Addresses();

// ---- How long assets stay loaded

// Unloads the assets that nobody holds, that have no instances and that no other asset needs. Templates that
// refer to each other in a circle stay loaded.
void UnloadUnused();
bool IsLoaded(std::string_view address);
// Keeps a template loaded for as long as `copy` lives: the template that `source` comes from. Only
// Instantiate and InstantiateComponent call this.
void KeepFor(SceneObject& copy, const SceneObject& source);

// ---- Where assets come from

// What a loader returns. `finish` runs when the asset can already be found. So it may load other assets,
// even ones that need this asset.
struct Loaded {
    std::shared_ptr<Asset> asset;
    std::function<void()> finish = nullptr;
};

// From now on, assets are loaded from this source, even if they were loaded from another one before. Code
// that holds old assets keeps them.
void SetSource(const AssetSource* source);
void SetLoader(const std::string& ending, Loaded (*load)(std::string bytes, const std::string& address));

// Adds an asset that doesn't come from the AssetSource. It is never unloaded, and hides a file of the same
// address.
void Add(const std::string& address, std::function<Loaded()> load);
// Adds an asset that is loaded like a JSON file with this text.
void AddJson(const std::string& address, std::string text);
bool IsAdded(std::string_view address);

}  // namespace Assets
}  // namespace Engine
