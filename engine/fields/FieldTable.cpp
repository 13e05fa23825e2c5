/*
 * Reads, clones and calls members of a record through a void pointer: the functions stored in the
 * table know the member types, and a field lies at the record's address plus its offset, which for
 * a component counts from its Component base.
 */
#include "engine/fields/FieldTable.h"

#include <algorithm>

#include "engine/fields/AuthoredCall.h"
#include "engine/fields/AuthoredValue.h"

namespace Engine {

void FieldTable::Read(void* record, const AuthoredValue& value) const {
    if (value.IsList()) {
        if (value.Count() > _fields.size())
            value.Fail("expected at most " + std::to_string(_fields.size()) + " entries");
        // Two entries for a type with three fields set the first two and leave the third as it is.
        for (size_t i = 0; i < value.Count(); ++i)
            _fields[i].read(static_cast<char*>(record) + _fields[i].offset, value[i]);
        return;
    }
    value.ForEachMember(
        [&](std::string_view name, const AuthoredValue& member) { ReadField(record, name, member); });
}

void FieldTable::ReadField(void* record, std::string_view name, const AuthoredValue& value) const {
    // If a name is listed twice, the first listing wins here, while Clone copies both.
    for (const Field& field : _fields)
        if (field.name == name) return field.read(static_cast<char*>(record) + field.offset, value);
    value.Fail("there is no such field");
}

bool FieldTable::HasField(std::string_view name) const {
    return std::ranges::find(_fields, name, &Field::name) != _fields.end();
}

void FieldTable::Clone(void* to, const void* from, const CloneMap& clones) const {
    for (const Field& field : _fields)
        field.clone(static_cast<char*>(to) + field.offset, static_cast<const char*>(from) + field.offset,
                    clones);
}

std::unique_ptr<AuthoredCall> FieldTable::MakeCall(std::string_view name, void* record,
                                                   const AuthoredValue& entry,
                                                   const std::type_info* argument) const {
    for (const Callable& callable : _calls)
        if (callable.name == name) return callable.make(record, entry, argument);
    // ReadCall relies on this null to try the next component.
    return nullptr;
}

}  // namespace Engine
