#pragma once

#include "client/foundation/injection/ILifecycleAware.h"
#include "client/foundation/injection/Object.h"

namespace Larkhill {

class Binder;
class Generation;
struct Binding;

// Creates the services that the modules have bound, usually when they are first needed, and fills the
// injected fields of objects. Two services may need each other. Then the PostConstruct of one of them runs
// while some fields of the other are still empty.
class Injector final : public Object, public ILifecycleAware {
  public:
    // Null before the first boot, and between a reset and the next boot.
    static Injector* Instance();

    // Throws if nothing is bound, or if the service's PostConstruct throws. Returns null if its constructor
    // throws, or if a reset has begun before it was created.
    template <class T>
    T* Get(const char* bindingName = nullptr) {
        return static_cast<T*>(Get(KeyOf<T>, bindingName));
    }

    bool IsBound(TypeKey type, const char* bindingName = nullptr) const;

    // Fills the fields of an object that was created elsewhere. A second call in the same boot has no effect.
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

// Returns a service. Use this in small, numerous objects that seldom need the service, instead of an injected
// field. Throws if nothing is bound.
template <class T>
T& Service() {
    return *Injector::Instance()->Get<T>();
}

// Returns an optional service: null if nothing is bound, or if there is no injector.
template <class T>
T* FindService(const char* bindingName = nullptr) {
    Injector* injector = Injector::Instance();
    return injector && injector->IsBound(KeyOf<T>, bindingName) ? injector->Get<T>(bindingName) : nullptr;
}

}  // namespace Larkhill
