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

// Holds what a type lists in Fields: the fields that content files may set and clones copy, and the methods
// that events may call. There is one table for each type, created when it is first used.
class FieldTable {
  public:
    template <class T>
    static const FieldTable& Of();

    // Sets the fields that the value names, and leaves the others as they are. The value may also be a list
    // of values, in the order of Fields.
    void Read(void* record, const AuthoredValue& value) const;
    void ReadField(void* record, std::string_view name, const AuthoredValue& value) const;
    bool HasField(std::string_view name) const;
    void Clone(void* to, const void* from, const CloneMap& clones) const;

    // Creates a call of the method `name` on `record`, for an event in a content file. `entry` is the JSON
    // of the call. It may contain the value to pass to the method; otherwise the method gets the event's
    // argument. `argument` is the type of the event's argument, or null if the event has none. Returns null
    // if Fields lists no method of this name.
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
