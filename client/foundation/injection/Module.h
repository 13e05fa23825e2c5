#pragma once

#include <type_traits>

#include "client/foundation/injection/Object.h"

namespace Engine {
class Component;
class ComponentType;
template <class T>
class FieldList;
}  // namespace Engine

namespace Larkhill {

class Binder;

enum class Scope {
    SINGLETON,        // made when it is first asked for
    PROTOTYPE,        // a new one for whoever asks
    EAGER_SINGLETON,  // made while the injector is built
};

struct Binding;

// The type by which a service is asked for.
struct BindingKey {
    TypeKey type;
    void* (*cast)(Object*);
};

// The class that stands behind it.
struct BoundClass {
    TypeKey type;
    Object* (*make)(const Binding&);
};

// What answers to a key, or to several.
struct Binding {
    TypeKey interface;  // the type of its first key
    BoundClass implementation;
    Scope scope = Scope::SINGLETON;
    int rank = 0;                // eager singletons of lower rank are made first
    Object* instance = nullptr;  // the singleton, once there is one
};

Object* MakeComponent(const Binding& binding, const Engine::ComponentType& type);

// Modules that bind components include "engine/fields/FieldList.h"; the others can do without.
template <class T, class ComponentType = Engine::ComponentType>
Object* Make([[maybe_unused]] const Binding& binding) {
    if constexpr (std::is_base_of_v<Engine::Component, T>) {
        return MakeComponent(binding, ComponentType::template Of<T>());
    } else {
        return new T;
    }
}

template <class Interface>
void* CastTo(Object* object) {
    return dynamic_cast<Interface*>(object);
}

template <class Interface>
constexpr BindingKey kBindingKey{KeyOf<Interface>, &CastTo<Interface>};
template <class Implementation>
constexpr BoundClass kBoundClass{KeyOf<Implementation>, &Make<Implementation>};

// Says more about a binding that was just made.
template <class Implementation>
class BindingBuilder {
  public:
    BindingBuilder(Binder& binder, Binding& binding) : _binder(binder), _binding(binding) {}

    BindingBuilder& Rank(int rank) {
        _binding.rank = rank;
        return *this;
    }

    // The same instance answers to one more type.
    template <class Interface>
    BindingBuilder& AndShareBindingWith() {
        static_assert(std::is_base_of_v<Interface, Implementation>,
                      "The class does not implement the interface");
        ShareBinding(_binder, _binding, kBindingKey<Interface>);
        return *this;
    }

  private:
    Binder& _binder;
    Binding& _binding;
};

void ShareBinding(Binder& binder, Binding& binding, const BindingKey& key);

// Says which class stands behind which interface:
//
//     void SystemModule::Configure() {
//         BindInterfaceFromTo<ITimerManager, TimerManager>(Scope::SINGLETON);
//         BindConcreteType<ActionDelayer>(Scope::SINGLETON);
//         Install<ErrorHandlerModule>();
//     }
//
// An installed module is configured after all those that are known by then. Where several bind the same type,
// the last one decides. A binding with a name is found by that alone.
class Module {
  public:
    virtual ~Module() = default;
    void Configure(Binder& binder);

  protected:
    using Scope = Larkhill::Scope;

    virtual void Configure() = 0;

    template <class T>
    void Install() {
        Enqueue(new T);
    }

    template <class Interface, class Implementation>
    BindingBuilder<Implementation> BindInterfaceFromTo(Scope scope = Scope::SINGLETON,
                                                       const char* name = nullptr) {
        static_assert(std::is_base_of_v<Interface, Implementation>,
                      "The class does not implement the interface");
        return {*_binder, Bind(kBindingKey<Interface>, kBoundClass<Implementation>, scope, name)};
    }

    template <class T>
    BindingBuilder<T> BindConcreteType(Scope scope = Scope::SINGLETON, const char* name = nullptr) {
        return BindInterfaceFromTo<T, T>(scope, name);
    }

    // Something that exists already, and belongs to whoever made it.
    template <class Interface, class Implementation>
    BindingBuilder<Implementation> BindInterfaceToInstance(Implementation& instance,
                                                           const char* name = nullptr) {
        static_assert(std::is_base_of_v<Interface, Implementation>,
                      "The class does not implement the interface");
        Binding& binding =
            Bind(kBindingKey<Interface>, {KeyOf<Implementation>, nullptr}, Scope::SINGLETON, name);
        binding.instance = &dynamic_cast<Object&>(instance);
        return {*_binder, binding};
    }

  private:
    void Enqueue(Module* module);
    Binding& Bind(const BindingKey& key, const BoundClass& implementation, Scope scope, const char* name);

    Binder* _binder = nullptr;  // only while it is being configured
};

}  // namespace Larkhill
