#pragma once

#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

namespace google::protobuf {
class EnumDescriptor;
}

namespace Larkhill {

// The values of an enumeration with their names. The values are sorted as unsigned numbers, so negative
// values come last.
class EnumNames {
  public:
    struct Entry {
        std::string name;
        int64_t value;
    };

    template <class Enum>
    EnumNames(std::string_view names, std::initializer_list<Enum> values) {
        for (Enum value : values)
            Add(TakeName(names), static_cast<int64_t>(value));
    }
    explicit EnumNames(const google::protobuf::EnumDescriptor& type);

    const std::vector<Entry>& Entries() const { return _entries; }
    const Entry* Find(std::string_view name) const;
    std::string NameOf(int64_t value) const;     // returns the number if the value has no name
    int64_t Parse(std::string_view text) const;  // takes a name in any letter case, or a number; else throws

    // For enumerations whose values are bits. ToBits combines the values of all names, in any letter case.
    // FromBits returns the names of all values that are contained in `bits`, with "|" between them.
    int64_t ToBits(const std::vector<std::string>& names) const;
    std::string FromBits(int64_t bits) const;

  private:
    static std::string_view TakeName(std::string_view& names);
    void Add(std::string_view name, int64_t value);

    std::vector<Entry> _entries;
};

}  // namespace Larkhill

// Gives an enumeration its names, for logs, keys and texts. Put it below the enumeration, in the same
// namespace:
//
//     enum class ErrorDomain { None, Http, AssetDownload };
//     ENUM_NAMES(ErrorDomain, None, Http, AssetDownload)
//
// Protobuf enumerations don't need this. Read the names with EnumUtil.
#define ENUM_NAMES(Enum, ...)                                                                             \
    inline const ::Larkhill::EnumNames& NamesOf(Enum) {                                                   \
        using enum Enum;                                                                                  \
        static const ::Larkhill::EnumNames names(#__VA_ARGS__, std::initializer_list<Enum>{__VA_ARGS__}); \
        return names;                                                                                     \
    }
