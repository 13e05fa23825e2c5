#include "engine/core/TypeName.h"

#include <cxxabi.h>

#include <cstdlib>
#include <regex>

namespace Engine {

std::string TypeName(const std::type_info& type) {
    static const std::regex scope(R"((\w+|\(anonymous namespace\)|\w+\([^)]*\))::)");
    char* demangled = abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr);
    std::string name = std::regex_replace(demangled, scope, "");
    std::free(demangled);
    return name;
}

}  // namespace Engine
