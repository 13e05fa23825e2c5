#pragma once

#include <google/protobuf/generated_enum_util.h>

#include <algorithm>
#include <cstdint>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace google::protobuf {
class EnumDescriptor;
template <typename E>
const EnumDescriptor* GetEnumDescriptor();
}  // namespace google::protobuf

namespace Larkhill {

// The values of an enumeration and their names, in ascending order; negative ones come last.
class EnumNames {
  public:
    struct Entry {
        std::string name;
        int64_t value;
    };

    EnumNames(std::string_view names, std::initializer_list<int64_t> values);  // names between commas
    explicit EnumNames(const google::protobuf::EnumDescriptor& type);

    const std::vector<Entry>& Entries() const { return _entries; }
    const Entry* Find(std::string_view name, bool ignoresCase = false) const;
    std::string NameOf(int64_t value) const;  // the number if it has none
    std::string Join(std::string_view separator) const;

  private:
    void Sort();

    std::vector<Entry> _entries;
};

// Gives an enumeration its names, for logs, keys and texts. It stands below the enumeration:
//
//     enum class ErrorDomain { None, Http, AssetDownload };
//     ENUM_NAMES(ErrorDomain, None, Http, AssetDownload)
//
// Those of the messages have theirs already: the short ones that the simulation uses too.
#define ENUM_NAMES(Enum, ...)                                                                   \
    inline const ::Larkhill::EnumNames& NamesOf(Enum) {                                         \
        using enum Enum;                                                                        \
        static const ::Larkhill::EnumNames names(#__VA_ARGS__, ::Larkhill::Numbers({__VA_ARGS__})); \
        return names;                                                                           \
    }

}  // namespace Larkhill
