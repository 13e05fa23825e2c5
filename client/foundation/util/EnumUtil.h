#pragma once

#include <optional>

#include "client/foundation/util/EnumNames.h"

// Declares only what is needed of protobuf, because its headers take longer to compile than most files that
// use EnumUtil.
namespace google::protobuf {
template <class Type>
struct is_proto_enum;
template <class Enum>
const EnumDescriptor* GetEnumDescriptor();
}  // namespace google::protobuf

// Converts between enumerations and texts. Works for enumerations with ENUM_NAMES, and for protobuf
// enumerations, for which it uses the short names of sim/logging/EnumText.h.
namespace Larkhill::EnumUtil {

template <class Enum>
const EnumNames& Names() {
    if constexpr (requires { requires google::protobuf::is_proto_enum<Enum>::value; }) {
        static const EnumNames names(*google::protobuf::GetEnumDescriptor<Enum>());
        return names;
    } else {
        return NamesOf(Enum());
    }
}

template <class Enum>
std::string ToString(Enum value) {
    return Names<Enum>().NameOf(static_cast<int64_t>(value));
}

// Returns the value with this name, or nullopt if no value has the name. The letter case must match, too.
template <class Enum>
std::optional<Enum> TryParse(std::string_view name) {
    const EnumNames::Entry* entry = Names<Enum>().Find(name);
    return entry ? std::optional(static_cast<Enum>(entry->value)) : std::nullopt;
}
template <class Enum>
Enum Parse(std::string_view name, Enum fallback) {
    return TryParse<Enum>(name).value_or(fallback);
}

// Takes a name in any letter case, or a number. Throws if the text is neither.
template <class Enum>
Enum Parse(std::string_view text) {
    return static_cast<Enum>(Names<Enum>().Parse(text));
}

template <class Enum>
std::vector<Enum> GetValuesArray() {
    std::vector<Enum> values;
    for (const EnumNames::Entry& entry : Names<Enum>().Entries())
        values.push_back(static_cast<Enum>(entry.value));
    return values;
}

// ---- For enumerations whose values are bits

// Combines the values of all names, in any letter case. Ignores unknown names.
template <class Enum>
Enum ToBitFieldEnum(const std::vector<std::string>& names) {
    return static_cast<Enum>(Names<Enum>().ToBits(names));
}

// Returns the names of all values whose bits are set in `value`, with "|" between them.
template <class Enum>
std::string FromBitFieldEnumVal(Enum value) {
    return Names<Enum>().FromBits(static_cast<int64_t>(value));
}

}  // namespace Larkhill::EnumUtil
