#pragma once

#include <google/protobuf/generated_enum_reflection.h>

#include <string>

namespace TallowSimCoreLib::Game {

// Returns the short name of an enum value, as it is used for events, logs and sounds: in PascalCase, and
// without the name of the enum in front. Returns the number if the value has no name.
std::string EnumText(const google::protobuf::EnumDescriptor& type, int value);

template <class Enum>
std::string EnumText(Enum value) {
    return EnumText(*google::protobuf::GetEnumDescriptor<Enum>(), value);
}

}  // namespace TallowSimCoreLib::Game
