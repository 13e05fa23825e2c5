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

// A loaded asset, or an instance of a template, and the only way to give it back. Copies are the same handle.
// An empty or released one reads as none everywhere, and may be released again.
class ResourceHandle {
  public:
    static constexpr std::string_view InvalidHandleName = "<INVALID RESOURCE>";

    ResourceHandle() = default;
    ResourceHandle(std::shared_ptr<Engine::Content::Operation> operation);  // takes over its reference

    bool IsValid() const;
    explicit operator bool() const { return IsValid(); }
    std::string Name() const;  // the address

    // None if it is of another kind.
    template <class A>
    std::shared_ptr<const A> Resource() const {
        return std::dynamic_pointer_cast<const A>(Resource());
    }
    std::shared_ptr<const Engine::Asset> Resource() const;
    Engine::SceneObject* GO() const;  // the instance, where the asset is a template

    // Copies of the instance as it is now, beside it; they join the handle's collection. None without
    // instance.
    ResourceHandle Clone() const;
    std::vector<ResourceHandle> Clone(int count) const;

    // The instance is switched off, taken from its parent and kept, as it is, for the next who asks.
    void Release();

    bool operator==(const ResourceHandle&) const = default;

  private:
    friend class ResourceCollection;
    struct State;
    std::shared_ptr<State> _state;
};

// What a request brings: handles by their address, in any letter case, and in the order of the request.
// Copies are the same collection.
class ResourceCollection {
  public:
    using Entry = std::pair<std::string, std::vector<ResourceHandle>>;

    ResourceHandle GetFirst(std::string_view key) const;  // an empty one if there is none
    const std::vector<ResourceHandle>* TryGetValue(std::string_view key) const;
    const std::vector<ResourceHandle>& operator[](std::string_view key) const;  // throws if there is none
    bool ContainsKey(std::string_view key) const { return TryGetValue(key); }
    size_t Count() const { return Entries().size(); }  // of keys
    bool IsNullOrEmpty() const { return Entries().empty(); }
    const std::vector<Entry>& Entries() const;
    auto begin() const { return Entries().begin(); }
    auto end() const { return Entries().end(); }

    void Add(std::string_view key, const ResourceHandle& handle);
    void ReleaseAll();  // and forgets them

    // Both become the one that holds the handles of both.
    static ResourceCollection MergeCollections(ResourceCollection& a, ResourceCollection& b);

  private:
    friend class ResourceHandle;
    std::shared_ptr<std::vector<Entry>> _entries;
};

}  // namespace Tallow
