#pragma once

#include "engine/fields/AuthoredCall.h"

namespace Engine {

// A type's Fields function gets a FieldList as its argument, and calls it to list the members of T by name:
// fields, and methods with at most one argument, which events may call. T may also list members of its base
// classes.
template <class T>
class FieldList {
  public:
    template <class C, class M>
    FieldList& operator()(std::string_view name, M C::* member) {
        if constexpr (std::is_function_v<M>) {
            AddCall(name, member);
        } else {
            AddField(name, Sample()->*member);
        }
        return *this;
    }

    // Lists members of a record in T as if they were T's own: f.Within(&T::_format)("size", &Format::size).
    template <class C, class R>
    auto Within(R C::* record) {
        return Inner<R>{*this, Sample()->*record};
    }

  private:
    friend class FieldTable;
    explicit FieldList(FieldTable& table) : _table(table) {}

    // A FieldTable gets a component as a void pointer to a Component, whose address can differ from that of
    // the T. Base converts a T to that pointer, and Record converts it back.
    using Known = std::conditional_t<std::derived_from<T, Component>, Component, T>;
    static void* Base(T* record) { return static_cast<Known*>(record); }
    static T* Record(void* base) { return static_cast<T*>(static_cast<Known*>(base)); }

    // An invented address. Nothing is read there; it only serves to compute the offsets of members.
    static T* Sample() { return reinterpret_cast<T*>(alignof(std::max_align_t) << 8); }

    template <class R>
    struct Inner {
        FieldList& list;
        R& record;

        template <class M>
        const Inner& operator()(std::string_view name, M R::* member) const {
            list.AddField(name, record.*member);
            return *this;
        }
    };

    template <class M>
    void AddField(std::string_view name, M& inSample) {
        _table._fields.push_back(
            {name, reinterpret_cast<char*>(&inSample) - static_cast<char*>(Base(Sample())),
             [](void* field, const AuthoredValue& value) { ReadField(*static_cast<M*>(field), value); },
             [](void* to, const void* from, const CloneMap& clones) {
                 CloneField(*static_cast<M*>(to), *static_cast<const M*>(from), clones);
             }});
    }

    template <class C, class R>
    void AddCall(std::string_view name, R (C::*method)()) {
        _table._calls.push_back({name, [method](void* target, const AuthoredValue&, const std::type_info*) {
                                     return std::make_unique<MethodCall<T, R (C::*)()>>(Record(target),
                                                                                        method);
                                 }});
    }

    template <class C, class R, class A>
    void AddCall(std::string_view name, R (C::*method)(A)) {
        using Argument = std::remove_cvref_t<A>;
        _table._calls.push_back(
            {name, [method](void* target, const AuthoredValue& entry, const std::type_info* eventArgument) {
                 std::optional<Argument> value;
                 if (entry.Has("value"))
                     ReadField(value.emplace(), entry["value"]);
                 else if (!eventArgument || *eventArgument != typeid(Argument))
                     entry.Fail("it needs a \"value\": " + TypeName(typeid(Argument)));
                 return std::make_unique<MethodCall<T, R (C::*)(A), Argument>>(Record(target), method, value);
             }});
    }

    FieldTable& _table;
};

template <class T>
const FieldTable& FieldTable::Of() {
    static const FieldTable table = [] {
        FieldTable table;
        FieldList<T> list(table);
        if constexpr (std::derived_from<T, Component>) list("SetEnabled", &T::SetEnabled);
        T::Fields(list);
        return table;
    }();
    return table;
}

}  // namespace Engine
