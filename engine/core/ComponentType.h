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

// What the engine knows about a class of components: there is one for each, made at its first use.
class ComponentType {
  public:
    // Whoever makes components includes "engine/fields/FieldList.h"; those who only use them can do without.
    template <class T>
    static const ComponentType& Of() {
        static_assert(sizeof(FieldList<T>) > 0);
        static const ComponentType type(static_cast<T*>(nullptr));
        return type;
    }

    const std::string name;  // the class's own, without namespaces
    Component* (*const make)();
    const FieldTable& (*const fields)();

    // Those that content files may name: see Authored.
    static std::map<std::string_view, const ComponentType*>& Authored() {
        static std::map<std::string_view, const ComponentType*> authored;
        return authored;
    }

    // The component as a T, or none if it is no T. Finds out once for each pair of types: look-ups are
    // frequent.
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

    const bool _hasStart, _hasFrame,
        _hasLateFrame;  // whether the class overrides the hook: nobody calls empty ones
    const int _frameOrder;
    const size_t _index;
    mutable HookList _frameList{&Component::_frameIndex}, _lateFrameList{&Component::_lateFrameIndex};
};

template <class T>
T* ComponentType::Cast(Component* component) {
    constexpr ptrdiff_t kUnknown = PTRDIFF_MAX, kNone = PTRDIFF_MIN;
    static std::vector<ptrdiff_t> offsets;  // by the component's type: where the T lies in it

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
