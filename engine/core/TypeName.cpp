#include "engine/core/TypeName.h"

#include <cxxabi.h>

#include <cstdlib>

namespace Engine {

std::string TypeName(const std::type_info& type) {
    char* demangled = abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr);
    std::string name;
    for (const char* c = demangled; *c; ++c) {
        if (c[0] == ':' && c[1] == ':') {
            size_t scope = name.find_last_of("<, ");
            name.erase(scope == std::string::npos ? 0 : scope + 1);
            ++c;
        } else {
            name += *c;
        }
    }
    std::free(demangled);
    return name;
}

}  // namespace Engine
