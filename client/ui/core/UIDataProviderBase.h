#pragma once

#include <functional>

#include "client/ui/core/IUIDataProvider.h"

namespace Tallow {

// Owns named models and finds the rest of a key among them. The base of providers and of models alike.
class UIDataProviderBase : public CountedObject, public IUIDataProvider {
  public:
    using LazyInstantiatorDelegate = std::function<void(std::string_view name)>;

    ~UIDataProviderBase() override;

    virtual void Initialize() {}  // where a provider builds its models; its fields are injected by then

    // Of two with one name the earlier is found.
    template <class T>
    ModelRef<T> AddModel(ModelRef<T> model) {
        AddNamedModel(model);
        return model;
    }
    // These throw if it is not there.
    void RemoveModel(ModelBase* model, bool dispose = true);
    void RemoveModel(std::string_view name, bool dispose = true);
    // Either may be none.
    template <class T>
    ModelRef<T> ReplaceModel(ModelBase* modelToReplace, ModelRef<T> modelToAdd, bool dispose = true) {
        if (modelToReplace) RemoveModel(modelToReplace, dispose);
        if (modelToAdd) AddNamedModel(modelToAdd);
        return modelToAdd;
    }
    void RemoveAllModels();                           // and disposes them
    bool ContainsModel(std::string_view name) const;  // makes no lazy one

    // It is called when the name is first asked for, and adds the model.
    void AddLazyInstantiator(std::string_view name, LazyInstantiatorDelegate instantiator);
    void InstantiateAllLazyModels();

    FoundModel FindModel(UIDataKey key, ModelCast cast, RebindTriggers* rebindTriggers) override;
    std::vector<ModelRef<ModelBase>> GetAllModels(bool includeLazyInstantiations) override;
    bool HandleDataAction(UIDataKey key, ModelBase& model, std::string_view actionName,
                          ActionParams actionParams) final;

    // Its end for all who use it; once. From now on it hears nothing that it has subscribed to.
    void Dispose();
    bool IsDisposed() const { return _isDisposed; }
    Larkhill::ObjectHandle Visit() const override {
        return _isDisposed ? Larkhill::ObjectHandle() : _visit.Of(this);
    }

  protected:
    UIDataProviderBase();

    virtual ModelBase* GetModel(Vantor::Text::InternedString name);
    virtual bool HandleOwnModelDataAction(UIDataKey key, ModelBase& model, std::string_view actionName,
                                          ActionParams actionParams);
    virtual void OnDispose();  // an override calls its base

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
    mutable Larkhill::HandleSource _visit;
    bool _isDisposed = false;
};

}  // namespace Tallow
