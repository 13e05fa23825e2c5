#pragma once

#include <cstdint>
#include <string>

#include "client/foundation/injection/TypeKey.h"

namespace Larkhill {

class Injector;
class Object;

// Names an object without keeping it: reads as none once the object is destroyed.
class ObjectHandle {
  public:
    Object* Get() const;
    bool operator==(const ObjectHandle&) const = default;

  private:
    friend class HandleSource;
    uint32_t _slot = 0;
    uint32_t _life = 0;
};

// Gives out handles to an object. They all read as none once it has ended, which may be before the object does.
class HandleSource {
  public:
    HandleSource() = default;
    HandleSource(const HandleSource&) = delete;
    HandleSource& operator=(const HandleSource&) = delete;
    ~HandleSource() { End(); }

    ObjectHandle Of(const Object* object);  // always the same one
    void End();                             // the next handle begins anew

  private:
    uint32_t _slot = 0;  // 0 until the first handle
};

// The base of everything that is injected, listens to events or waits for callbacks. A class lists its
// injected fields once, and nothing else is to be written for it:
//
//     class TimerManager final : public Larkhill::Object, public ITimerManager {
//         INJECTABLE();
//         IServerClock* _serverClock = nullptr;
//         Larkhill::Provider<BootController> _boot;  // looked up whenever it is used
//     };
//     INJECT_FIELDS(TimerManager, Larkhill::Object, _serverClock, _boot)  // in its .cpp
//
// Its constructor takes no arguments and finds the fields empty; PostConstruct finds them filled. What the
// injector made stays in memory until the second reboot after, and goes in reverse order then: destructors
// free memory, nothing more. Objects are for the main thread.
class Object {
  public:
    Object() = default;
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    virtual ~Object();

    std::string TypeName() const;  // of its class, for log lines
    ObjectHandle Handle() const { return _handles.Of(this); }
    // By this it listens to events. A screen that closes and a state that is left end it, and with it all that
    // they have subscribed to. It also serves for callbacks that are of no use then.
    virtual ObjectHandle Visit() const { return Handle(); }

  protected:
    virtual void InjectFields(Injector&) {}  // written by INJECTABLE and INJECT_FIELDS
    virtual void PostConstruct() {}
    virtual bool HasEnded() const { return false; }  // components end some time before their memory goes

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

// A service that is looked up whenever it is used: for those that are seldom needed, or that come into being
// later.
template <class T>
class Provider : public ProviderBase {
  public:
    T* Get() const { return static_cast<T*>(Find(KeyOf<T>)); }
    T* operator->() const { return static_cast<T*>(Require(KeyOf<T>)); }  // throws where there is none
};

// In a list of fields: one that takes the binding of this name, as in Named("remote", _clock).
template <class Field>
struct Named {
    Named(const char* name, Field& field) : name(name), field(field) {}
    const char* name;
    Field& field;
};

// Fills the fields that one class of an object lists. It is compiled for hundreds of classes, so its
// templates only name the types.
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
    const char* _fieldNames;  // as they stand in the code, between commas
};

template <class... Fields>
void FillFields(Injector& injector, const Object& target, const char* fieldNames, Fields&&... fields) {
    FieldFiller filler(injector, target, fieldNames);
    (filler.Fill(fields), ...);
}

}  // namespace Larkhill

// Stands first in a class that has injected fields. Class templates have no .cpp, so they list their base and
// their fields right here. A base that is a template itself goes in through an alias.
#define INJECTABLE(...)                                                \
  protected:                                                           \
    void InjectFields([[maybe_unused]] ::Larkhill::Injector& injector) \
        override __VA_OPT__({LARKHILL_FILL_FIELDS(__VA_ARGS__)});      \
                                                                       \
  private:                                                             \
    static_assert(true)

// The class, its base, and its own fields in the order in which they are filled; those of the base come after
// them.
#define INJECT_FIELDS(Class, ...) \
    void Class::InjectFields(::Larkhill::Injector& injector) { LARKHILL_FILL_FIELDS(__VA_ARGS__) }

#define LARKHILL_FILL_FIELDS(Base, ...)                                 \
    ::Larkhill::FillFields(injector, *this, #__VA_ARGS__, __VA_ARGS__); \
    Base::InjectFields(injector);
