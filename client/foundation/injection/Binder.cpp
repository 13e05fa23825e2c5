#include "client/foundation/injection/Binder.h"

#include <algorithm>

#include "client/foundation/util/StackTrace.h"

namespace Larkhill {

void Binder::Configure(const std::vector<Module*>& modules) {
    _modules = modules;
    for (size_t i = 0; i < _modules.size(); ++i)  // by index, because modules may install others
        _modules[i]->Configure(*this);
    _modules.clear();
    _installed.clear();
}

void Binder::Install(Module* module) {
    _installed.emplace_back(module);
    _modules.push_back(module);
}

Binding& Binder::Bind(const BindingKey& key, const BoundClass& implementation, Scope scope,
                      const char* name) {
    Entry& entry = name ? _names[name] : _types[key.type];
    int rank = entry.binding ? entry.binding->rank : 0;
    if (!entry.binding) entry.binding = &_bindings.emplace_back();
    entry.key = key;
    *entry.binding = {key.type, implementation, scope, rank};
    return *entry.binding;
}

void Binder::Share(const BindingKey& key, Binding& binding) {
    if (!_types.emplace(key.type, Entry{key, &binding}).second)
        throw Exception(NameOf(binding.implementation.type) + " cannot be shared with " + NameOf(key.type) +
                        ", which is bound already");
}

const Binder::Entry* Binder::Find(TypeKey type, const char* name) const {
    if (name) {
        auto found = _names.find(name);
        return found == _names.end() ? nullptr : &found->second;
    }
    auto found = _types.find(type);
    return found == _types.end() ? nullptr : &found->second;
}

std::vector<Binding*> Binder::EagerSingletons() {
    std::vector<Binding*> eager;
    for (Binding& binding : _bindings)
        if (binding.scope == Scope::EAGER_SINGLETON) eager.push_back(&binding);
    std::ranges::stable_sort(eager, {}, &Binding::rank);
    return eager;
}

void Binder::Clear() {
    _types.clear();
    _names.clear();
    _bindings.clear();
}

}  // namespace Larkhill
