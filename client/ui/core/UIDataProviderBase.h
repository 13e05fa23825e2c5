#pragma once

#include <functional>

#include "client/ui/core/IUIDataProvider.h"

namespace Tallow {

// The base of providers and of models. It owns named models, and looks up keys among them.
class UIDataProviderBase : public CountedObject, public IUIDataProvider {
  public:
    using LazyInstantiatorDelegate = std::function<void(std::string_view name)>;

    ~UIDataProviderBase() override;

    virtual void Initialize() {}  // where a provider builds its models; its fields are injected by then

    // Adds a model, which keys then find by its name. If two models have the same name, keys find the one
    // that was added first.
    template <class T>
    ModelRef<T> AddModel(ModelRef<T> model) {
        AddNamedModel(model);
        return model;
    }
    // Removes the model, and also disposes it if `dispose` is true. Throws if there is no such model.
    void RemoveModel(ModelBase* model, bool dispose = true);
    void RemoveModel(std::string_view name, bool dispose = true);
    // Removes `modelToReplace` and adds `modelToAdd`. Either model may be null.
    template <class T>
    ModelRef<T> ReplaceModel(ModelBase* modelToReplace, ModelRef<T> modelToAdd, bool dispose = true) {
        if (modelToReplace) RemoveModel(modelToReplace, dispose);
        if (modelToAdd) AddNamedModel(modelToAdd);
        return modelToAdd;
    }
    void RemoveAllModels();                           // also disposes the models
    bool ContainsModel(std::string_view name) const;  // doesn't create a lazy model

    // The instantiator is called when the name is first looked up, and must add the model.
    void AddLazyInstantiator(std::string_view name, LazyInstantiatorDelegate instantiator);
    void InstantiateAllLazyModels();

    FoundModel FindModel(UIDataKey key, ModelCast cast, RebindTriggers* rebindTriggers) override;
    std::vector<ModelRef<ModelBase>> GetAllModels(bool includeLazyInstantiations) override;
    bool HandleDataAction(UIDataKey key, ModelBase& model, std::string_view actionName,
                          ActionParams actionParams) final;

    // Disposes the models of this object, and ends its subscriptions. The memory stays until the last
    // reference ends. A second call does nothing.
    void Dispose();
    bool IsDisposed() const { return _isDisposed; }
    Larkhill::ObjectHandle ActiveHandle() const override {
        return _isDisposed ? Larkhill::ObjectHandle() : _activeHandle.Of(this);
    }

  protected:
    UIDataProviderBase();

    virtual ModelBase* GetModel(Vantor::Text::InternedString name);
    virtual bool HandleOwnModelDataAction(UIDataKey key, ModelBase& model, std::string_view actionName,
                                          ActionParams actionParams);
    virtual void OnDispose();  // overrides must call their base

    int NamedModelCount() const { return static_cast<int>(_namedModels.size()); }

  private:
    struct LazyInstantiator {
        Vantor::Text::InternedString name;
        LazyInstantiatorDelegate instantiate;
    };

    void AddNamedModel(ModelRef<ModelBase> model);
    ModelBase* FindNamedModel(Vantor::Text::InternedString name) const;

    std::vector<ModelRef<ModelBase>> _namedModels;
    std::vector<LazyInstantiator> _lazyInstantiators;
    mutable Larkhill::HandleSource _activeHandle;
    bool _isDisposed = false;
};

}  // namespace Tallow
