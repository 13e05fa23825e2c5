#include "client/foundation/injection/Module.h"

#include "client/foundation/injection/Binder.h"

namespace Larkhill {

void Module::Configure(Binder& binder) {
    _binder = &binder;
    Configure();
    _binder = nullptr;
}

void Module::Enqueue(Module* module) { _binder->Install(module); }

Binding& Module::Bind(const BindingKey& key, const BoundClass& implementation, Scope scope,
                      const char* name) {
    return _binder->Bind(key, implementation, scope, name);
}

void ShareBinding(Binder& binder, Binding& binding, const BindingKey& key) { binder.Share(key, binding); }

}  // namespace Larkhill
