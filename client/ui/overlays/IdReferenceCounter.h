#pragma once

#include <map>
#include <string>

namespace Tallow {

// Counts who holds something, by id, so that each gives back only what it took.
class IdReferenceCounter {
  public:
    using Counts = std::map<std::string, int, std::less<>>;

    void IncrementReference(std::string_view id) { ++_references[std::string(id)]; }
    void DecrementReference(std::string_view id);  // nothing if it holds none
    int RemoveIfReferenced(std::string_view id);   // gives how many it held

    bool IsReferenced() const { return !_references.empty(); }
    int TotalReferenceCount() const;
    const Counts& GetRefCounts() const { return _references; }

  private:
    Counts _references;
};

}  // namespace Tallow
