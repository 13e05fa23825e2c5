#pragma once

#include <cstdint>
#include <string>

#include "client/foundation/injection/TypeKey.h"

namespace Larkhill {

class Injector;
class Object;

// Refers to an object without owning it. Get returns null once the object is destroyed.
class ObjectHandle {
  public:
    Object* Get() const;
    bool operator==(const ObjectHandle&) const = default;

  private:
    friend class HandleSource;
    uint32_t _slot = 0;
    uint32_t _life = 0;
};

// Creates handles to an object. End makes these handles return null, even if the object still exists.
class HandleSource {
  public:
    HandleSource() = default;
    HandleSource(const HandleSource&) = delete;
    HandleSource& operator=(const HandleSource&) = delete;
    ~HandleSource() { End(); }

    ObjectHandle Of(const Object* object);  // returns the same handle until End is called
    void End();                             // after this, Of returns new handles

  private:
    uint32_t _slot = 0;  // 0 while there are no handles
};

// The base of everything that is injected, listens to events or waits for callbacks. To get its fields
// injected, a class only has to list them:
//
//     class TimerManager final : public Larkhill::Object, public ITimerManager {
//         INJECTABLE();
//         IServerClock* _serverClock = nullptr;
//         Larkhill::Provider<BootController> _boot;  // looked up whenever it is used
//     };
//     INJECT_FIELDS(TimerManager, Larkhill::Object, _serverClock, _boot)  // in its .cpp
//
// The constructor of a service has no arguments. In every constructor the injected fields are still empty;
// PostConstruct is called when they are filled. Use objects only on the main thread. Destructors should only
// free memory, because most of them run one reboot late.
class Object {
  public:
    Object() = default;
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    virtual ~Object();

    std::string TypeName() const;  // the name of its class, for log lines
    ObjectHandle Handle() const { return _handles.Of(this); }
    // A handle that ends earlier than Handle(): for a screen when it closes, and for a state when it is left.
    // The object's subscriptions end at the same time. Make this handle the owner of callbacks that are
    // useless after that:
    //     _api->Load({ActiveHandle(), [this] { Show(); }});
    virtual ObjectHandle ActiveHandle() const { return Handle(); }

  protected:
    virtual void InjectFields(Injector&) {}  // written by INJECTABLE and INJECT_FIELDS
    virtual void PostConstruct() {}
    virtual bool HasEnded() const { return false; }  // true for a destroyed component that is still in memory

  private:
    friend class Injector;
    friend class ObjectHandle;

    uint32_t _injectedBy = 0;  // the number of the generation that filled the fields
    mutable HandleSource _handles;
};

class ProviderBase {
  protected:
    void* Find(TypeKey type) const;
    void* Require(TypeKey type) const;

  private:
    friend class FieldFiller;
    Injector* _injector = nullptr;
    const char* _bindingName = nullptr;
};

// An injected field that looks its service up at each use. For services that are seldom needed, or that are
// created later.
template <class T>
class Provider : public ProviderBase {
  public:
    T* Get() const { return static_cast<T*>(Find(KeyOf<T>)); }
    T* operator->() const { return static_cast<T*>(Require(KeyOf<T>)); }  // throws if there is no service
};

// Wraps a field in INJECT_FIELDS to fill it from the binding with this name: Named("remote", _clock).
template <class Field>
struct Named {
    Named(const char* name, Field& field) : name(name), field(field) {}
    const char* name;
    Field& field;
};

// Fills the injected fields that one class lists. The templates in this class only pass on the types of the
// fields: hundreds of classes use them, and larger templates would take long to compile.
class FieldFiller {
  public:
    FieldFiller(Injector& injector, const Object& target, const char* fieldNames)
        : _injector(injector), _target(target), _fieldNames(fieldNames) {}

    template <class T>
    void Fill(T*& field, const char* bindingName = nullptr) {
        FillPointer(&field, KeyOf<T>, bindingName);
    }
    template <class T>
    void Fill(const T*& field, const char* bindingName = nullptr) {
        FillPointer(&field, KeyOf<T>, bindingName);
    }
    template <class T>
    void Fill(Provider<T>& field, const char* bindingName = nullptr) {
        FillProvider(field, KeyOf<T>, bindingName);
    }
    template <class Field>
    void Fill(const Named<Field>& field) {
        Fill(field.field, field.name);
    }

  private:
    void FillPointer(void* field, TypeKey type, const char* bindingName);
    void FillProvider(ProviderBase& field, TypeKey type, const char* bindingName);
    bool IsBound(TypeKey type, const char* bindingName);

    Injector& _injector;
    const Object& _target;
    const char* _fieldNames;  // as in the code, separated by commas
};

template <class... Fields>
void FillFields(Injector& injector, const Object& target, const char* fieldNames, Fields&&... fields) {
    FieldFiller filler(injector, target, fieldNames);
    (filler.Fill(fields), ...);
}

}  // namespace Larkhill

// Must come first in a class that has injected fields. If the class is declared in a header and has functions
// in a .cpp file, leave this empty, and list the fields there with INJECT_FIELDS. Otherwise, list the base
// and the fields here:
//     INJECTABLE(UIDataProvider, _wallet, _navigation);
// If the base is a template, define an alias for it.
#define INJECTABLE(...)                                                \
  protected:                                                           \
    void InjectFields([[maybe_unused]] ::Larkhill::Injector& injector) \
        override __VA_OPT__({LARKHILL_FILL_FIELDS(__VA_ARGS__)});      \
                                                                       \
  private:                                                             \
    static_assert(true)

// INJECT_FIELDS(Class, Base, _field, ...) fills the listed fields in this order, and then the fields of Base.
#define INJECT_FIELDS(Class, ...) \
    void Class::InjectFields(::Larkhill::Injector& injector) { LARKHILL_FILL_FIELDS(__VA_ARGS__) }

#define LARKHILL_FILL_FIELDS(Base, ...)                                 \
    ::Larkhill::FillFields(injector, *this, #__VA_ARGS__, __VA_ARGS__); \
    Base::InjectFields(injector);
