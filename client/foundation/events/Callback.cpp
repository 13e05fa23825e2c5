/*
 * Owns the memory block in which a callback keeps its function, and decides by client generation
 * and owner whether the function may still be called.
 */
#include "client/foundation/events/Callback.h"

#include "client/foundation/injection/Generation.h"

namespace Larkhill {

CallbackBase::~CallbackBase() {
    if (!_body) return;
    if (_body->destroy) _body->destroy(_body->Function());
    ::operator delete(_body);
}

CallbackBase::Body* CallbackBase::Reserve(size_t functionSize) {
    // The function object lies directly behind the Body, so one allocation holds both.
    return new (::operator new(sizeof(Body) + functionSize)) Body{};
}

void CallbackBase::Set(Body* body, OwnerHandle owner, void (*call)(), void (*destroy)(void*)) {
    *body = {call, destroy, owner, Generation::Number()};
    _body = body;
}

CallbackBase::Body* CallbackBase::IfWanted() const {
    bool isWanted = _body && _body->generation == Generation::Number() &&
                    (!_body->owner.isGiven || _body->owner.handle.Get());
    return isWanted ? _body : nullptr;
}

}  // namespace Larkhill
