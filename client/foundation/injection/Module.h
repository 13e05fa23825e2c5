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
    SINGLETON,        // created when it is first requested
    PROTOTYPE,        // a new instance for each request
    EAGER_SINGLETON,  // created while the injector is built
};

struct Binding;

// The type by which a service is requested.
struct BindingKey {
    TypeKey type;
    void* (*cast)(Object*);
};

// The class that implements a service.
struct BoundClass {
    TypeKey type;
    Object* (*make)(const Binding&);
};

// Says how to create a service, and keeps the instance of a singleton. Several types can share one binding,
// for example two interfaces of the same class.
struct Binding {
    TypeKey interface;  // the first type that the service was bound to
    BoundClass implementation;
    Scope scope = Scope::SINGLETON;
    int rank = 0;                // eager singletons of lower rank are created first
    Object* instance = nullptr;  // the singleton, once there is one
};

Object* MakeComponent(const Binding& binding, const Engine::ComponentType& type);

// Creates a service. A module that binds components must include "engine/fields/FieldList.h".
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

// The Bind functions of a Module return this, to let the caller add details to the new binding:
// BindConcreteType<TimerManager>().Rank(1).
template <class Implementation>
class BindingBuilder {
  public:
    BindingBuilder(Binder& binder, Binding& binding) : _binder(binder), _binding(binding) {}

    BindingBuilder& Rank(int rank) {
        _binding.rank = rank;
        return *this;
    }

    // Binds the same instance to another type, too.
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

// Defines which class implements which interface:
//
//     void SystemModule::Configure() {
//         BindInterfaceFromTo<ITimerManager, TimerManager>(Scope::SINGLETON);
//         BindConcreteType<ActionDelayer>(Scope::SINGLETON);
//         Install<ErrorHandlerModule>();
//     }
//
// An installed module is configured after all modules that were already waiting to be configured. If several
// modules bind the same type, the last one wins. A binding with a name is found only by that name.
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

    // Binds an object that exists already. The injector does not own it.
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

    Binder* _binder = nullptr;  // null except during Configure
};

}  // namespace Larkhill
