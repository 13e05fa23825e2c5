#pragma once

#include <cstddef>
#include <functional>
#include <memory>
#include <string_view>
#include <typeinfo>
#include <vector>

namespace Engine {

class AuthoredCall;
class AuthoredValue;
class CloneMap;

// The fields of a type that content files may set and clones take over, and the calls that events may make:
// what the type lists in Fields, found out once for each type.
class FieldTable {
  public:
    template <class T>
    static const FieldTable& Of();

    // Sets the fields that the value has members for, and leaves the others. A list gives them in their
    // order.
    void Read(void* record, const AuthoredValue& value) const;
    void ReadField(void* record, std::string_view name, const AuthoredValue& value) const;
    bool HasField(std::string_view name) const;
    void Clone(void* to, const void* from, const CloneMap& clones) const;

    // A call of this name on the record, as an event's entry in a content file describes it; none if the type
    // has no such call. The event may have an argument to pass on.
    std::unique_ptr<AuthoredCall> MakeCall(std::string_view name, void* record, const AuthoredValue& entry,
                                           const std::type_info* argument) const;

  private:
    template <class T>
    friend class FieldList;

    struct Field {
        std::string_view name;
        ptrdiff_t offset;
        void (*read)(void* field, const AuthoredValue& value);
        void (*clone)(void* to, const void* from, const CloneMap& clones);
    };
    struct Callable {
        std::string_view name;
        std::function<std::unique_ptr<AuthoredCall>(void*, const AuthoredValue&, const std::type_info*)> make;
    };

    std::vector<Field> _fields;
    std::vector<Callable> _calls;
};

}  // namespace Engine
