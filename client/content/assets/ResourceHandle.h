#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Engine {
struct Asset;
class SceneObject;
namespace Content {
class Operation;
struct Location;
}  // namespace Content
}  // namespace Engine

namespace Tallow {

enum class ResourcePriority : int32_t { Low = 0, Medium = 1, High = 2, VeryHigh = INT32_MAX };

// Why a request has failed for good.
struct ResourceError {
    static constexpr int32_t InvalidResourceName = 0;

    int32_t ErrorCode = InvalidResourceName;
    std::string ResourceName;
    std::string ErrorMessage;
};

// A handle to a loaded asset or to an instance of a template. Call Release when you no longer need it,
// because the destructor does not. A release also empties all copies of the handle. Releasing an empty handle
// does nothing.
class ResourceHandle {
  public:
    static constexpr std::string_view InvalidHandleName = "<INVALID RESOURCE>";

    ResourceHandle() = default;
    // Takes over the operation, so the caller must not release it.
    ResourceHandle(std::shared_ptr<Engine::Content::Operation> operation);

    bool IsValid() const;
    explicit operator bool() const { return IsValid(); }
    std::string Name() const;  // the asset's address

    // Null if the asset is of another type.
    template <class A>
    std::shared_ptr<const A> Resource() const {
        return std::dynamic_pointer_cast<const A>(Resource());
    }
    std::shared_ptr<const Engine::Asset> Resource() const;
    Engine::SceneObject* GO() const;  // the instance if the asset is a template, or else null

    // Copies the instance as it is now. The copies get the same parent, and are added to the collection that
    // contains this handle. If there is no instance, nothing is copied.
    ResourceHandle Clone() const;
    std::vector<ResourceHandle> Clone(int count) const;

    // Gives the asset back. If the asset is a template, its instance is deactivated, removed from its parent,
    // and kept as it is for the next request. A clone is destroyed instead.
    void Release();

    bool operator==(const ResourceHandle&) const = default;

  private:
    friend class ResourceCollection;
    struct State;
    std::shared_ptr<State> _state;
};

// The result of a request. Maps the address of each asset to the handles of that asset, in the order of the
// request. The letter case of an address does not matter. Copies share their contents.
class ResourceCollection {
  public:
    using Entry = std::pair<std::string, std::vector<ResourceHandle>>;

    ResourceHandle GetFirst(std::string_view key) const;  // an empty handle for an unknown key
    const std::vector<ResourceHandle>* TryGetValue(std::string_view key) const;
    const std::vector<ResourceHandle>& operator[](std::string_view key) const;  // throws for an unknown key
    bool ContainsKey(std::string_view key) const { return TryGetValue(key); }
    size_t Count() const { return Entries().size(); }  // the number of addresses
    bool IsNullOrEmpty() const { return Entries().empty(); }
    const std::vector<Entry>& Entries() const;
    auto begin() const { return Entries().begin(); }
    auto end() const { return Entries().end(); }

    void Add(std::string_view key, const ResourceHandle& handle);
    void ReleaseAll();  // also empties the collection

    // Moves the handles of `a` and `b` into one collection, which `a` and `b` then share.
    static ResourceCollection MergeCollections(ResourceCollection& a, ResourceCollection& b);

  private:
    friend class ResourceHandle;
    std::shared_ptr<std::vector<Entry>> _entries;
};

}  // namespace Tallow
