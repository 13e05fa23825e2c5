#pragma once

#include <map>
#include <string>

namespace Tallow {

// Counts references by the id of their holder, so that no holder can end the references of another.
class IdReferenceCounter {
  public:
    using Counts = std::map<std::string, int, std::less<>>;

    void IncrementReference(std::string_view id) { ++_references[std::string(id)]; }
    void DecrementReference(std::string_view id);  // does nothing if the id has no references
    int RemoveIfReferenced(std::string_view id);   // returns how many references the id had

    bool IsReferenced() const { return !_references.empty(); }
    int TotalReferenceCount() const;
    const Counts& GetRefCounts() const { return _references; }

  private:
    Counts _references;
};

}  // namespace Tallow
