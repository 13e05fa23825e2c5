#pragma once

#include "client/foundation/time/DateTime.h"
#include "client/foundation/util/EnumUtil.h"
#include "engine/core/TypeName.h"
#include "shared/meta/InventoryResource.proto.h"

namespace Tallow {

using AttributeList = google::protobuf::RepeatedPtrField<::Attribute>;

// Reads the attributes of the server's items and offers. A missing or malformed attribute is logged, and
// reads as zero.
namespace InventoryAttributeParser {

// Returns the first attribute with this key, or null. Logs nothing.
const std::string* FindAttributeValue(const AttributeList& list, std::string_view key);
std::string GetAttributeValue(const AttributeList& list, std::string_view key);

bool SafeParseBool(std::string_view text);
int32_t SafeParseInt(std::string_view text);
int64_t SafeParseLong(std::string_view text);
float SafeParseFloat(std::string_view text);
DateTime SafeParseDateTime(std::string_view text);  // reads seconds since 1970

void LogParseError(std::string_view text, std::string_view typeName);

// Returns the enum's value for `text`, which is a name in any letter case, or a number. Returns 0 if the enum
// has no such value.
int64_t SafeParseEnumValue(std::string_view text, const Larkhill::EnumNames& names,
                           std::string_view typeName);
template <class Enum>
Enum SafeParseEnumIgnoreCase(std::string_view text) {
    return static_cast<Enum>(
        SafeParseEnumValue(text, Larkhill::EnumUtil::Names<Enum>(), Engine::TypeName(typeid(Enum))));
}

inline int32_t IntAt(const AttributeList& list, std::string_view key) {
    return SafeParseInt(GetAttributeValue(list, key));
}
template <class Enum>
Enum EnumAt(const AttributeList& list, std::string_view key) {
    return SafeParseEnumIgnoreCase<Enum>(GetAttributeValue(list, key));
}

}  // namespace InventoryAttributeParser
}  // namespace Tallow
