#pragma once

#include <vector>

#include "client/ui/core/ActionContext.h"
#include "client/ui/core/ActionParams.h"
#include "client/ui/core/UIDataKey.h"

namespace Tallow {

// A model on the way of a key that may come to lead elsewhere.
class IRebindTrigger {
  public:
    Listeners<> RebindRequested;
};
using RebindTriggers = std::vector<ModelRef<IRebindTrigger>>;

// The model as the type that is wanted, or none if it is not of that type.
using ModelCast = void* (*)(ModelBase*);

template <class T>
void* CastModel(ModelBase* model) {
    return dynamic_cast<T*>(model);
}

struct FoundModel {
    bool isFound = false;  // a list says so also of an item of another type
    ModelBase* model = nullptr;
    void* typed = nullptr;  // what the cast made of it
};

// What keys are looked up in: a provider, a model, or the service that asks all providers.
class IUIDataProvider {
  public:
    // Adds the triggers that it passes, if there is a list.
    virtual FoundModel FindModel(UIDataKey key, ModelCast cast, RebindTriggers* rebindTriggers) = 0;
    virtual bool HandleDataAction(UIDataKey key, ModelBase& model, std::string_view actionName,
                                  ActionParams actionParams) = 0;
    virtual std::vector<ModelRef<ModelBase>> GetAllModels(bool includeLazyInstantiations) = 0;

    // None if there is no such model, or if it is no T.
    template <class T>
    T* TryGetModel(UIDataKey key) {
        return static_cast<T*>(FindModel(key, &CastModel<T>, nullptr).typed);
    }
    template <class T>
    T* TryGetModel(const UIDataKeyRoot& key) {
        return TryGetModel<T>(key.GetFullKey());
    }
    template <class T>
    T* TryGetModel(std::string_view name) {  // of one child: dots mean nothing here
        const UIDataKeySegment segment(name);
        return TryGetModel<T>(UIDataKey({&segment, 1}));
    }

    ActionContextRef TryGetActionContext(UIDataKey key, std::string_view actionName);
};

}  // namespace Tallow
