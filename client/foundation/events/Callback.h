#pragma once

#include <utility>

#include "client/foundation/injection/Object.h"

namespace Larkhill {

// What a callback does, and who wants it.
struct CallbackBody {
    explicit CallbackBody(const Object* owner);
    virtual ~CallbackBody() = default;
    bool IsWanted() const;

  private:
    uint32_t _generation;
    bool _hasOwner;
    ObjectHandle _owner;
};

// An answer that is given once. It does nothing if there is nobody to hear it: if it is empty or was called
// already, if the client was reset since it was made, or if its owner is destroyed. Services pass a function;
// whatever may go earlier than the client does, such as a screen, passes itself as the owner:
//
//     _api->Load([this](const Response& response) { Show(response); });
//     _api->Load({this, [this](const Response& response) { Show(response); }});
//     _api->Load({this, &StorePanel::Show});
//
// It may be kept and dropped by any thread, but is to be called on the main thread.
template <class... Arguments>
class Callback {
  public:
    Callback() = default;
    Callback(std::nullptr_t) {}
    template <class Function>
    Callback(Function function) : Callback(nullptr, std::move(function)) {}
    template <class Function>
    Callback(const Object* owner, Function function)
        : _body(new BodyOf<Function>(owner, std::move(function))) {}
    template <class Owner, class... Parameters>
    Callback(Owner* owner, void (Owner::*method)(Parameters...))
        : Callback(owner, [owner, method](Arguments... arguments) {
              (owner->*method)(static_cast<Arguments&&>(arguments)...);
          }) {}

    Callback(Callback&& other) noexcept : _body(std::exchange(other._body, nullptr)) {}
    Callback& operator=(Callback other) noexcept {
        std::swap(_body, other._body);
        return *this;
    }
    ~Callback() { delete _body; }

    explicit operator bool() const { return _body; }

    void operator()(Arguments... arguments) {
        Callback last(std::move(*this));
        if (last._body && last._body->IsWanted()) last._body->Call(static_cast<Arguments&&>(arguments)...);
    }

  private:
    struct Body : CallbackBody {
        using CallbackBody::CallbackBody;
        virtual void Call(Arguments... arguments) = 0;
    };
    template <class Function>
    struct BodyOf final : Body {
        BodyOf(const Object* owner, Function function) : Body(owner), _function(std::move(function)) {}
        void Call(Arguments... arguments) override { _function(static_cast<Arguments&&>(arguments)...); }
        Function _function;
    };

    Body* _body = nullptr;
};

}  // namespace Larkhill
