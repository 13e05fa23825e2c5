#pragma once

#include <string>
#include <typeinfo>

namespace Larkhill {

// Identifies a type, which need only be declared. Two keys are equal only if their types are the same.
using TypeKey = const std::type_info* const*;

template <class T>
inline constexpr const std::type_info* kTypeOfPointer = &typeid(T*);

template <class T>
inline constexpr TypeKey KeyOf = &kTypeOfPointer<T>;

// Returns the type's name as it is written in the code, without namespaces.
std::string NameOf(TypeKey type);

}  // namespace Larkhill
