#pragma once

#include <deque>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "client/foundation/injection/Module.h"

namespace Larkhill {

// Holds the bindings of one boot, and the modules that are still to be configured.
class Binder {
  public:
    struct Entry {
        BindingKey key;
        Binding* binding;
    };

    // Configures the modules, and all modules that they install.
    void Configure(const std::vector<Module*>& modules);
    void Install(Module* module);

    // Binds a key. If the key is bound already, changes its binding, also for all other keys that share it.
    // The binding keeps its rank, which decides when EagerSingletons returns it.
    Binding& Bind(const BindingKey& key, const BoundClass& implementation, Scope scope, const char* name);
    void Share(const BindingKey& key, Binding& binding);

    const Entry* Find(TypeKey type, const char* name) const;  // ignores `type` if there is a name
    std::vector<Binding*> EagerSingletons();                  // in the order in which they are to be created
    void Clear();

  private:
    std::vector<Module*> _modules;
    std::vector<std::unique_ptr<Module>> _installed;
    std::deque<Binding> _bindings;  // a deque, so that pointers to the bindings stay valid
    std::unordered_map<TypeKey, Entry> _types;
    std::unordered_map<std::string, Entry> _names;
};

}  // namespace Larkhill
