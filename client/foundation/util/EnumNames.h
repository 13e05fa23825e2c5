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

// The values of an enumeration with their names, in ascending order; those below 0 come last.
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
    std::string NameOf(int64_t value) const;     // the number if it has none
    int64_t Parse(std::string_view text) const;  // the name in any letter case, or the number; throws

    // For values made of bits: those of all that are named, in any letter case, and back, with "|" between
    // the names of all that are contained.
    int64_t ToBits(const std::vector<std::string>& names) const;
    std::string FromBits(int64_t bits) const;

  private:
    static std::string_view TakeName(std::string_view& names);
    void Add(std::string_view name, int64_t value);

    std::vector<Entry> _entries;
};

}  // namespace Larkhill

// Gives an enumeration its names, for logs, keys and texts. Stands below it, in the same namespace:
//
//     enum class ErrorDomain { None, Http, AssetDownload };
//     ENUM_NAMES(ErrorDomain, None, Http, AssetDownload)
//
// Enumerations of messages need none. EnumUtil makes use of them.
#define ENUM_NAMES(Enum, ...)                                                                             \
    inline const ::Larkhill::EnumNames& NamesOf(Enum) {                                                   \
        using enum Enum;                                                                                  \
        static const ::Larkhill::EnumNames names(#__VA_ARGS__, std::initializer_list<Enum>{__VA_ARGS__}); \
        return names;                                                                                     \
    }
