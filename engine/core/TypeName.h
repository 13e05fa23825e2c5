#pragma once

#include <string>
#include <typeinfo>

namespace Engine {

// As it stands in the code, without namespaces.
std::string TypeName(const std::type_info& type);

}  // namespace Engine
