#include "client/ui/overlays/IdReferenceCounter.h"

namespace Tallow {

void IdReferenceCounter::DecrementReference(std::string_view id) {
    auto found = _references.find(id);
    if (found != _references.end() && --found->second == 0) _references.erase(found);
}

int IdReferenceCounter::RemoveIfReferenced(std::string_view id) {
    auto removed = _references.extract(std::string(id));
    return removed ? removed.mapped() : 0;
}

int IdReferenceCounter::TotalReferenceCount() const {
    int total = 0;
    for (const auto& [id, count] : _references)
        total += count;
    return total;
}

}  // namespace Tallow
