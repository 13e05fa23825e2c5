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

// Addresses are the same whatever the case of their ASCII letters: this is the form to compare.
inline std::string FoldAddress(std::string_view address) {
    std::string folded(address);
    for (char& letter : folded)
        if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
    return folded;
}

// Where the files of assets are: engine/content has the game's.
class AssetSource {
  public:
    struct File {
        std::string address;  // as it was authored
        std::string ending;   // says who loads it
        std::string bytes;
    };

    virtual bool Has(std::string_view address) const = 0;
    virtual File Read(std::string_view address) const = 0;  // throws a ContentError
    virtual std::vector<std::string> Addresses() const = 0;

  protected:
    ~AssetSource() = default;
};

// Finds assets by their address, and has each only once. A file's address is its path within the content
// folder, with dots for slashes and without its ending: prefab/pots/Clay.json is "prefab.pots.Clay".
namespace Assets {

// At once; the game's screens ask the client's asset manager instead. Throws a ContentError if there is no
// such asset, or something in it is wrong.
std::shared_ptr<const Asset> Load(std::string_view address);
template <class A>
std::shared_ptr<const A> Load(std::string_view address) {
    auto asset = std::dynamic_pointer_cast<const A>(Load(address));
    if (!asset) throw ContentError(std::string(address) + " is no " + TypeName(typeid(A)));
    return asset;
}

bool Exists(std::string_view address);
std::vector<std::string> Addresses();

// ---- How long they stay

// Drops those that nobody holds, that no instance was made of and that no other asset needs. Templates that
// name each other in a circle stay.
void UnloadUnused();
bool IsLoaded(std::string_view address);
// For Instantiate: the copy needs the template that the source is a part of, or was made of.
void KeepFor(SceneObject& copy, const SceneObject& source);

// ---- Where they come from

// What a loader gives. `finish` does what may ask for other assets, even for some that need this one.
struct Loaded {
    std::shared_ptr<Asset> asset;
    std::function<void()> finish = nullptr;
};

// From now on all are loaded anew, from there. Those who hold old ones keep them.
void SetSource(const AssetSource* source);
void SetLoader(const std::string& ending, Loaded (*load)(std::string bytes, const std::string& address));

// One that has no file, and stays for ever once it is loaded. It hides a file of this address.
void Add(const std::string& address, std::function<Loaded()> load);
// The same as a file with this text.
void AddJson(const std::string& address, std::string text);
bool IsAdded(std::string_view address);

}  // namespace Assets
}  // namespace Engine
