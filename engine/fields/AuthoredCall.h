#pragma once

#include <memory>
#include <optional>

#include "engine/fields/FieldKinds.h"

namespace Engine {

// A method call that a content file lists for an event. It runs whenever the event is raised.
class AuthoredCall {
  public:
    virtual ~AuthoredCall() = default;
    // `eventArgument` points to the event's argument, and is null if the event has none. The method gets
    // this argument if the content file gives no value for the call. The argument must then have exactly the
    // right type.
    virtual void Run(const void* eventArgument) const = 0;
    virtual std::unique_ptr<AuthoredCall> Clone(const CloneMap& clones) const = 0;
};

// An AuthoredCall that calls a method of a T. If the method takes an argument, it gets the value that the
// content file gives the call or, if there is none, the argument that the event passes on.
template <class T, class Method, class Argument = void>
class MethodCall;

template <class T, class Method>
class MethodCall<T, Method, void> final : public AuthoredCall {
  public:
    MethodCall(Ref<T> target, Method method) : _target(target), _method(method) {}

    void Run(const void*) const override {
        if (T* target = _target) (target->*_method)();
    }
    std::unique_ptr<AuthoredCall> Clone(const CloneMap& clones) const override {
        return std::make_unique<MethodCall>(clones(_target), _method);
    }

  private:
    Ref<T> _target;
    Method _method;
};

template <class T, class Method, class Argument>
class MethodCall final : public AuthoredCall {
  public:
    MethodCall(Ref<T> target, Method method, std::optional<Argument> value)
        : _target(target), _method(method), _value(std::move(value)) {}

    void Run(const void* eventArgument) const override {
        if (T* target = _target)
            (target->*_method)(_value ? *_value : *static_cast<const Argument*>(eventArgument));
    }
    std::unique_ptr<AuthoredCall> Clone(const CloneMap& clones) const override {
        std::optional<Argument> value;
        if (_value) CloneField(value.emplace(), *_value, clones);
        return std::make_unique<MethodCall>(clones(_target), _method, std::move(value));
    }

  private:
    Ref<T> _target;
    Method _method;
    std::optional<Argument> _value;
};

}  // namespace Engine
