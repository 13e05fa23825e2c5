#pragma once

#include "client/foundation/injection/ILifecycleAware.h"
#include "client/foundation/injection/Object.h"

namespace Larkhill {

class Binder;
class Generation;
struct Binding;

// Makes the services that the modules have bound, when they are first asked for, and fills the fields of all
// who want them. Where services want each other in a circle, one of them finds another in its PostConstruct
// whose fields are not all filled yet.
class Injector final : public Object, public ILifecycleAware {
  public:
    // None before the first boot, and from a reset to the next boot.
    static Injector* Instance();

    // Throws if nothing is bound. None for what was not made in time before a reset, or cannot be.
    template <class T>
    T* Get(const char* bindingName = nullptr) {
        return static_cast<T*>(Get(KeyOf<T>, bindingName));
    }

    bool IsBound(TypeKey type, const char* bindingName = nullptr) const;

    // For objects that were made elsewhere. To do it again changes nothing.
    void Inject(Object& object);

    void OnAppReset() override;

  private:
    friend class FieldFiller;
    friend class Generation;
    friend class ProviderBase;

    Injector(Generation& generation, Binder& binder) : _generation(generation), _binder(binder) {}

    void* Get(TypeKey type, const char* bindingName);
    Object* Get(Binding& binding);
    Object* Make(const Binding& binding);

    Generation& _generation;
    Binder& _binder;
    bool _isReset = false;
};

// For objects that are many and small, and need a service seldom. Throws if nothing is bound.
template <class T>
T& Service() {
    return *Injector::Instance()->Get<T>();
}

// For a service that a program may do without: none where nothing is bound, or where there is no injector.
template <class T>
T* FindService(const char* bindingName = nullptr) {
    Injector* injector = Injector::Instance();
    return injector && injector->IsBound(KeyOf<T>, bindingName) ? injector->Get<T>(bindingName) : nullptr;
}

}  // namespace Larkhill
