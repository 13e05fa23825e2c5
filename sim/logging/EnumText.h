#pragma once

#include <google/protobuf/generated_enum_reflection.h>

#include <string>

namespace TallowSimCoreLib::Game {

// The short form in which events, logs and sounds name the value of an enumeration: without the enumeration's
// name in front, and in PascalCase. A value that has no name gives its number.
std::string EnumText(const google::protobuf::EnumDescriptor& type, int value);

template <class Enum>
std::string EnumText(Enum value) {
    return EnumText(*google::protobuf::GetEnumDescriptor<Enum>(), value);
}

}  // namespace TallowSimCoreLib::Game
