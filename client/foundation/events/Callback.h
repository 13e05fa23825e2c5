#pragma once

#include <cstddef>
#include <new>
#include <type_traits>
#include <utility>

#include "client/foundation/injection/Object.h"

namespace Larkhill {

// The part of Callback that is the same for all types of arguments. Thousands of callbacks are compiled, so
// the template does as little as possible.
class CallbackBase {
  public:
    explicit operator bool() const { return _body; }
    bool IsSilenced() const { return _body && !IfWanted(); }  // the owner is destroyed or the client is reset

  protected:
    // The owner of a callback, if it has one: an object, or its Object::ActiveHandle, which ends when a screen
    // closes or a state is left.
    struct OwnerHandle {
        OwnerHandle(const Object* object = nullptr)
            : handle(object ? object->Handle() : ObjectHandle()), isGiven(object != nullptr) {}
        OwnerHandle(ObjectHandle handle) : handle(handle), isGiven(true) {}

        ObjectHandle handle;
        bool isGiven;
    };
    struct Body {
        // The function that calls the function object. It takes a pointer to that object and the callback's
        // arguments. Its type is left out here, so that Body is the same for all callbacks.
        void (*call)();
        void (*destroy)(void*);  // null if the function object needs no destructor
        OwnerHandle owner;
        uint32_t generation;

        void* Function() { return this + 1; }
    };

    CallbackBase() = default;
    CallbackBase(CallbackBase&& other) noexcept : _body(std::exchange(other._body, nullptr)) {}
    CallbackBase& operator=(CallbackBase&& other) noexcept {
        std::swap(_body, other._body);
        return *this;
    }
    ~CallbackBase();

    static Body* Reserve(size_t functionSize);
    void Set(Body* body, OwnerHandle owner, void (*call)(), void (*destroy)(void*));
    Body* IfWanted() const;

  private:
    Body* _body = nullptr;
};

// A function that can be called once, for example with the answer to a request. The call does nothing if the
// callback is empty or was called already, if the client was reset since the callback was created, or if its
// owner is destroyed. To create a callback, a service just passes a function. An object with a shorter life,
// such as a screen, also passes itself as the owner:
//
//     _api->Load([this](const Response& response) { Show(response); });
//     _api->Load({this, [this](const Response& response) { Show(response); }});
//     _api->Load({this, &StorePanel::Show});
//     _api->Load({ActiveHandle(), [this](const Response& response) { Show(response); }});  // until the panel closes
//
// Any thread may store and destroy a callback, but only the main thread may call it.
template <class... Arguments>
class Callback : public CallbackBase {
  public:
    Callback() = default;
    Callback(std::nullptr_t) {}
    template <class Function>
    Callback(Function function) : Callback(nullptr, std::move(function)) {}
    template <class Function>
    Callback(OwnerHandle owner, Function function) {
        static_assert(alignof(Function) <= alignof(Body));
        void (*call)(void*, Arguments...) = [](void* function, Arguments... arguments) {
            (*static_cast<Function*>(function))(static_cast<Arguments&&>(arguments)...);
        };
        void (*destroy)(void*) = nullptr;
        if constexpr (!std::is_trivially_destructible_v<Function>)
            destroy = [](void* function) { static_cast<Function*>(function)->~Function(); };

        Body* body = Reserve(sizeof(Function));
        new (body->Function()) Function(std::move(function));
        Set(body, owner, reinterpret_cast<void (*)()>(call), destroy);
    }
    template <class Owner, class Class, class... Parameters>
    Callback(Owner* owner, void (Class::*method)(Parameters...))
        : Callback(owner, [owner, method](Arguments... arguments) {
              (owner->*method)(static_cast<Arguments&&>(arguments)...);
          }) {}

    void operator()(Arguments... arguments) {
        Callback last(std::move(*this));
        last.CallAndKeep(static_cast<Arguments&&>(arguments)...);
    }

  private:
    template <class...>
    friend class Action;

    void CallAndKeep(Arguments&&... arguments) {
        if (Body* body = IfWanted())
            reinterpret_cast<void (*)(void*, Arguments...)>(body->call)(
                body->Function(), static_cast<Arguments&&>(arguments)...);
    }
};

}  // namespace Larkhill
