#pragma once

#include <vector>

#include "client/ui/core/ActionContext.h"
#include "client/ui/core/ActionParams.h"
#include "client/ui/core/UIDataKey.h"

namespace Tallow {

// A model, such as a proxy, that can change which model a key leads to. When it does so, it raises
// RebindRequested, and the bound binders whose keys lead through it bind again.
class IRebindTrigger {
  public:
    Listeners<> RebindRequested;
};
using RebindTriggers = std::vector<ModelRef<IRebindTrigger>>;

// Converts a model to a certain type. Returns null if it isn't of that type.
using ModelCast = void* (*)(ModelBase*);

template <class T>
void* CastModel(ModelBase* model) {
    return dynamic_cast<T*>(model);
}

struct FoundModel {
    // True if the search must not go on: either the model was found, or the key leads to a list item of the
    // wrong type. In the second case, `typed` is null.
    bool isFound = false;
    ModelBase* model = nullptr;
    void* typed = nullptr;  // the model as the wanted type, or null
};

// Looks up models by key. Implemented by providers, by models, and by the service that asks all providers.
class IUIDataProvider {
  public:
    // Looks up the model at `key`. Unless `rebindTriggers` is null, appends to it the IRebindTriggers that
    // have led to the model.
    virtual FoundModel FindModel(UIDataKey key, ModelCast cast, RebindTriggers* rebindTriggers) = 0;
    virtual bool HandleDataAction(UIDataKey key, ModelBase& model, std::string_view actionName,
                                  ActionParams actionParams) = 0;
    virtual std::vector<ModelRef<ModelBase>> GetAllModels(bool includeLazyInstantiations) = 0;

    // Returns the model at the key, or null if there is no such model or if it isn't a T.
    template <class T>
    T* TryGetModel(UIDataKey key) {
        return static_cast<T*>(FindModel(key, &CastModel<T>, nullptr).typed);
    }
    template <class T>
    T* TryGetModel(const UIDataKeyRoot& key) {
        return TryGetModel<T>(key.GetFullKey());
    }
    template <class T>
    T* TryGetModel(std::string_view name) {  // the name of one child, not a key with dots
        const UIDataKeySegment segment(name);
        return TryGetModel<T>(UIDataKey({&segment, 1}));
    }

    ActionContextRef TryGetActionContext(UIDataKey key, std::string_view actionName);
};

}  // namespace Tallow
