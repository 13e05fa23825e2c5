#include "engine/core/ComponentType.h"

#include <map>

namespace Engine {

const ComponentType* ComponentType::Find(std::string_view name) {
    static std::map<std::string_view, const ComponentType*> byName;
    static size_t count = 0;
    for (; count < _all.size(); ++count)
        byName.emplace(_all[count]->name, _all[count]);
    auto found = byName.find(name);
    return found == byName.end() ? nullptr : found->second;
}

}  // namespace Engine
