#pragma once

#include <cstddef>
#include <new>
#include <type_traits>
#include <utility>

#include "client/foundation/injection/Object.h"

namespace Larkhill {

// What callbacks of all kinds have in common. Thousands of them are compiled, so the templates do as little
// as they can.
class CallbackBase {
  public:
    explicit operator bool() const { return _body; }
    bool IsSilenced() const { return _body && !IfWanted(); }  // somebody wanted it, and is gone

  protected:
    // Nobody, an object, or only its visit.
    struct Asker {
        Asker(const Object* object = nullptr)
            : handle(object ? object->Handle() : ObjectHandle()), isGiven(object != nullptr) {}
        Asker(ObjectHandle handle) : handle(handle), isGiven(true) {}

        ObjectHandle handle;
        bool isGiven;
    };
    struct Body {
        void (*call)();          // in truth it takes the function object, and the arguments
        void (*destroy)(void*);  // none if there is nothing to do
        Asker owner;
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
    void Set(Body* body, Asker owner, void (*call)(), void (*destroy)(void*));
    Body* IfWanted() const;

  private:
    Body* _body = nullptr;
};

// An answer that is given once. It does nothing if there is nobody to hear it: if it is empty or was called
// already, if the client was reset since it was made, or if its owner is destroyed. Services just pass a
// function; whatever may go earlier than the client does, such as a screen, passes itself as well:
//
//     _api->Load([this](const Response& response) { Show(response); });
//     _api->Load({this, [this](const Response& response) { Show(response); }});
//     _api->Load({this, &StorePanel::Show});
//     _api->Load({Visit(), [this](const Response& response) { Show(response); }});  // not once it has closed
//
// Any thread may keep it and drop it, but it is to be called on the main thread.
template <class... Arguments>
class Callback : public CallbackBase {
  public:
    Callback() = default;
    Callback(std::nullptr_t) {}
    template <class Function>
    Callback(Function function) : Callback(nullptr, std::move(function)) {}
    template <class Function>
    Callback(Asker owner, Function function) {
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
