#include "engine/core/TypeName.h"

#include <cxxabi.h>

#include <cstdlib>

namespace Engine {

std::string TypeName(const std::type_info& type) {
    char* demangled = abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr);
    std::string name;
    // The index in `name` at which the identifier that is being copied begins. Each argument of a template
    // begins a new identifier.
    size_t begin = 0;
    int parentheses = 0;
    for (const char* c = demangled; *c; ++c) {
        parentheses += (*c == '(') - (*c == ')');
        if (parentheses == 0 && c[0] == ':' && c[1] == ':') {
            name.erase(begin);
            ++c;
            continue;
        }
        name += *c;
        if (parentheses == 0 && (*c == '<' || *c == ',' || *c == ' ')) begin = name.size();
    }
    std::free(demangled);
    return name;
}

}  // namespace Engine
