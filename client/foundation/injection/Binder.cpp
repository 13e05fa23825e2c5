#include "client/foundation/injection/Binder.h"

#include <algorithm>
#include <stdexcept>

namespace Larkhill {

void Binder::Configure(const std::vector<Module*>& modules) {
    _modules = modules;
    for (size_t i = 0; i < _modules.size(); ++i)  // it grows meanwhile
        _modules[i]->Configure(*this);
    _modules.clear();
    _installed.clear();
}

void Binder::Install(Module* module) {
    _installed.emplace_back(module);
    _modules.push_back(module);
}

Binding& Binder::Bind(const BindingKey& key, const char* name, const Binding& binding) {
    Entry& entry = name ? _names[name] : _types[key.type];
    if (!entry.binding) {
        entry.binding = &_bindings.emplace_back(binding);
    } else {
        int rank = entry.binding->rank;
        *entry.binding = binding;
        entry.binding->rank = rank;
    }
    entry.key = key;
    return *entry.binding;
}

void Binder::Share(const BindingKey& key, Binding& binding) {
    if (!_types.emplace(key.type, Entry{key, &binding}).second)
        throw std::invalid_argument(NameOf(binding.implementation) + " cannot be shared with " +
                                    NameOf(key.type) + ", which is bound already");
}

const Binder::Entry* Binder::Find(TypeKey type, const char* name) const {
    if (name) {
        auto found = _names.find(name);
        return found == _names.end() ? nullptr : &found->second;
    }
    auto found = _types.find(type);
    return found == _types.end() ? nullptr : &found->second;
}

std::vector<Binding*> Binder::EagerSingletons() const {
    std::vector<Binding*> eager;
    for (const Binding& binding : _bindings)
        if (binding.scope == Scope::EAGER_SINGLETON) eager.push_back(const_cast<Binding*>(&binding));
    std::ranges::stable_sort(eager, {}, &Binding::rank);
    return eager;
}

void Binder::Clear() {
    _types.clear();
    _names.clear();
    _bindings.clear();
}

}  // namespace Larkhill
