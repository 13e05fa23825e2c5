#pragma once

#include <cstddef>
#include <cstdint>
#include <map>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/HookList.h"
#include "engine/core/TypeName.h"
#include "engine/fields/FieldTable.h"

namespace Engine {

// Describes a class of components. There is one ComponentType for each class, created when it is first used.
class ComponentType {
  public:
    // Returns the ComponentType of T. Add<T> calls this, so a file that adds components must include
    // "engine/fields/FieldList.h". Files that only use components need not.
    template <class T>
    static const ComponentType& Of() {
        static_assert(sizeof(FieldList<T>) > 0);
        static const ComponentType type(static_cast<T*>(nullptr));
        return type;
    }

    const std::string name;  // of the class, without namespaces
    Component* (*const make)();
    const FieldTable& (*const fields)();

    // Maps the names that content files use to component types. AUTHORED adds a type.
    static std::map<std::string_view, const ComponentType*>& Authored() {
        static std::map<std::string_view, const ComponentType*> authored;
        return authored;
    }

    // Returns the component as a T, or null if it is no T. Does a dynamic_cast only once for each pair of
    // types, because look-ups are frequent.
    template <class T>
    static T* Cast(Component* component);

  private:
    friend class Lifecycle;

    template <class T>
    explicit ComponentType(T*)
        : name(TypeName(typeid(T))),
          make([]() -> Component* { return new T; }),
          fields(&FieldTable::Of<T>),
          _hasStart(!std::is_same_v<decltype(&T::OnStart), void (Component::*)()>),
          _hasFrame(!std::is_same_v<decltype(&T::OnFrame), void (Component::*)(float)>),
          _hasLateFrame(!std::is_same_v<decltype(&T::OnLateFrame), void (Component::*)()>),
          _frameOrder(T::FrameOrder),
          _index(_all.size()) {
        _all.push_back(this);
    }

    static inline std::vector<const ComponentType*> _all;

    // Whether the class overrides OnStart, OnFrame and OnLateFrame.
    const bool _hasStart, _hasFrame, _hasLateFrame;
    const int _frameOrder;
    const size_t _index;
    mutable HookList _frameList{&Component::_frameIndex}, _lateFrameList{&Component::_lateFrameIndex};
};

template <class T>
T* ComponentType::Cast(Component* component) {
    constexpr ptrdiff_t kUnknown = PTRDIFF_MAX, kNone = PTRDIFF_MIN;
    // The distance in bytes from a component to the T in it, indexed by the component's type.
    static std::vector<ptrdiff_t> offsets;

    size_t type = component->Type()._index;
    if (type >= offsets.size()) offsets.resize(_all.size(), kUnknown);
    if (offsets[type] == kUnknown) {
        T* cast = dynamic_cast<T*>(component);
        offsets[type] = cast ? reinterpret_cast<char*>(cast) - reinterpret_cast<char*>(component) : kNone;
    }
    if (offsets[type] == kNone) return nullptr;
    return reinterpret_cast<T*>(reinterpret_cast<char*>(component) + offsets[type]);
}

}  // namespace Engine
