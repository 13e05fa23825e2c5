#pragma once

#include <string>
#include <typeinfo>

namespace Larkhill {

// Stands for a type, which need not be defined yet: equal only for the same type.
using TypeKey = const std::type_info* const*;

template <class T>
inline constexpr const std::type_info* kTypeOfPointer = &typeid(T*);

template <class T>
inline constexpr TypeKey KeyOf = &kTypeOfPointer<T>;

// As the type stands in the code, without namespaces.
std::string NameOf(TypeKey type);

}  // namespace Larkhill
