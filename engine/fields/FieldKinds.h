#pragma once

#include <algorithm>
#include <concepts>
#include <limits>
#include <memory>
#include <vector>

#include "engine/core/ComponentType.h"
#include "engine/fields/AuthoredValue.h"
#include "engine/fields/CloneMap.h"
#include "engine/fields/EnumNames.h"
#include "engine/fields/FieldTable.h"

// How fields of each kind are read from content files, and cloned. A type of your own may be a field if it
// lists its own fields (as components do), or has `void ReadFrom(const AuthoredValue&)`. A type that lists no
// fields is cloned by a plain copy, unless it has `void CloneFrom(const ItsType&, const CloneMap&)`.
namespace Engine {

template <class T>
class FieldList;

template <class M>
constexpr bool IsRef = false;
template <class T>
constexpr bool IsRef<Ref<T>> = true;

template <class M>
constexpr bool IsList = false;
template <class E>
constexpr bool IsList<std::vector<E>> = true;

template <class M>
constexpr bool IsAsset = false;
template <class A>
constexpr bool IsAsset<std::shared_ptr<const A>> = true;

template <class M>
concept ListsFields = requires(FieldList<M>& fields) { M::Fields(fields); };

// The types whose fields are emptied by a null in the file: references, assets, and types that have a
// ReadFrom, such as AssetAddress.
template <class M>
concept CanBeEmptied = IsRef<M> || IsAsset<M> || requires(M& field, const AuthoredValue& value) {
    field.ReadFrom(value);
    field = M();
};

template <class T>
Ref<T> ReadRef(const AuthoredValue& value) {
    if constexpr (std::same_as<T, SceneObject>) {
        return value.Object();
    } else {
        auto fits = [](Component& component) { return ComponentType::Cast<T>(&component) != nullptr; };
        return ComponentType::Cast<T>(&value.FindComponent(fits, TypeName(typeid(T))));
    }
}

template <class A>
std::shared_ptr<const A> ReadAsset(const AuthoredValue& value) {
    auto asset = std::dynamic_pointer_cast<const A>(value.LoadAsset());
    if (!asset) value.Fail(value.Text() + " is no " + TypeName(typeid(A)));
    return asset;
}

template <class M>
void ReadField(M& field, const AuthoredValue& value) {
    if constexpr (CanBeEmptied<M>) {
        if (value.IsNull()) {
            field = M();
            return;
        }
    }
    if constexpr (requires { field.ReadFrom(value); }) {
        field.ReadFrom(value);
    } else if constexpr (requires { value.Read(field); }) {
        value.Read(field);
    } else if constexpr (std::is_enum_v<M>) {
        auto named = EnumNames::Find<M>(value.Text());
        if (!named) value.Fail(value.Text() + " is no " + TypeName(typeid(M)));
        field = *named;
    } else if constexpr (std::integral<M>) {
        constexpr auto kMax = std::numeric_limits<M>::max();
        field =
            static_cast<M>(value.Integer(std::numeric_limits<M>::min(), std::min<uint64_t>(kMax, INT64_MAX)));
    } else if constexpr (IsRef<M>) {
        field = ReadRef<std::remove_reference_t<decltype(*field)>>(value);
    } else if constexpr (IsAsset<M>) {
        field = ReadAsset<std::remove_const_t<typename M::element_type>>(value);
    } else if constexpr (IsList<M>) {
        field.clear();
        for (size_t i = 0; i < value.Count(); ++i) {
            typename M::value_type element{};
            ReadField(element, value[i]);
            field.push_back(std::move(element));
        }
    } else {
        static_assert(ListsFields<M>, "This type cannot be a field: see above");
        FieldTable::Of<M>().Read(&field, value);
    }
}

template <class M>
void CloneField(M& to, const M& from, const CloneMap& clones) {
    if constexpr (requires { to.CloneFrom(from, clones); }) {
        to.CloneFrom(from, clones);
    } else if constexpr (IsRef<M>) {
        to = clones(from);
    } else if constexpr (IsList<M>) {
        to.clear();
        to.reserve(from.size());
        for (const auto& element : from) {
            typename M::value_type copy{};
            CloneField<typename M::value_type>(copy, element, clones);
            to.push_back(std::move(copy));
        }
    } else if constexpr (ListsFields<M>) {
        FieldTable::Of<M>().Clone(&to, &from, clones);
    } else {
        to = from;
    }
}

}  // namespace Engine
