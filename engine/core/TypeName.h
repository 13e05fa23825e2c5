#pragma once

#include <string>
#include <typeinfo>

namespace Engine {

// Returns the type's name as it is written in the code, without namespaces and enclosing classes.
std::string TypeName(const std::type_info& type);

}  // namespace Engine
