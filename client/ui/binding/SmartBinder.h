#pragma once

#include <span>

#include "client/foundation/injection/GameComponent.h"
#include "client/ui/core/ModelBase.h"
#include "client/ui/core/WeakRef.h"

namespace Tallow {

class BindingContainerImpl;
class IUIDataProvidingService;

// A component that shows the models at its keys. It binds when it starts, stays bound while it is inactive,
// and follows the container around it, proxies on the way of its keys, and the end of its models. Derive from
// UIBinderBase<Model> and write Refresh; overrides of OnStart, OnEnabled and OnDestroyed call their base.
class SmartBinderBase : public Larkhill::GameComponent {
    INJECTABLE();

  public:
    UIDataKeyRoot DataKey;
    std::vector<UIDataKeyRoot> DataKeyList;
    bool UseMultipleDataKeys = false;         // the list in place of the one
    IUIDataProvider* DataProvider = nullptr;  // where it looks, if not in the service

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("DataKey", &T::DataKey)("DataKeyList", &T::DataKeyList);
        f("UseMultipleDataKeys", &T::UseMultipleDataKeys)("SetBindingEnabled", &T::SetBindingEnabled);
    }

    ~SmartBinderBase() override;

    std::span<UIDataKeyRoot> GetDataKeys();
    std::span<const UIDataKeyRoot> GetDataKeys() const {
        return const_cast<SmartBinderBase*>(this)->GetDataKeys();
    }
    std::string BinderDescription() const;  // its class, keys and place, for log lines

    bool IsBound() const;  // it has a model for each key
    bool IsBindingEnabled() const { return _isBindingEnabled; }
    void SetBindingEnabled(bool isEnabled);
    bool IsBindingPermitted() const;
    BindingContainerImpl* ParentBindingContainer() const { return _container; }
    // While true, the panel around it stays invisible.
    virtual bool IsPreparingForDisplay() const { return false; }

    virtual bool Bind(bool supressErrors);
    virtual void Unbind();  // it goes on showing its last value
    bool Rebind();          // nothing if it is not bound
    void Reorient();        // finds its container and prefix anew

    void OnStart() override;
    void OnEnabled() override;
    void OnDestroyed() override;

  protected:
    explicit SmartBinderBase(ModelCast cast) : _cast(cast) {}

    // Shows the models. Where binding and a change differ, override the next two instead.
    virtual void Refresh() {}
    virtual void OnDataContextSet() { Refresh(); }
    virtual void PropertyChanged([[maybe_unused]] std::string_view propertyName) { Refresh(); }
    // Every change of a model that it holds, also while it lacks others.
    virtual void ItemPropertyChanged(std::string_view propertyName);

    int BindableCount() const;  // one for each key, and at least one
    void* TypedModel(int index) const {
        return static_cast<size_t>(index) < _bindables.size() ? _bindables[index].typed : nullptr;
    }

    IUIDataProvidingService* _dataProvidingService = nullptr;

  private:
    struct Bindable {
        ModelRef<ModelBase> model;
        void* typed = nullptr;
    };

    void UpdateBinding(bool supressErrors);
    bool BindKey(const UIDataKeyRoot& key, Bindable& bindable, bool supressErrors);
    void ReleaseModels();
    void LeaveContainer();
    bool TakePrefix();

    void OnModelChanged(std::string_view propertyName) { ItemPropertyChanged(propertyName); }
    void OnModelDisposed();
    void OnRebindRequested() { Rebind(); }
    void OnRelativeKeyChanged();
    void OnBindingPermissionChanged() { UpdateBinding(false); }
    Engine::Routine RebindNextFrame();

    const ModelCast _cast;
    std::vector<Bindable> _bindables;
    RebindTriggers _rebindTriggers;
    WeakRef<BindingContainerImpl> _container;
    bool _isBindingEnabled = true;
    bool _hasStarted = false;
    bool _isOriented = false;
};

// A binder of models of the class or interface T.
template <class T>
class SmartBinder : public SmartBinderBase {
  public:
    SmartBinder() : SmartBinderBase(&CastModel<T>) {}

    // The model of that key; none while it has none.
    T* DataContext(int index = 0) const { return static_cast<T*>(TypedModel(index)); }
    std::vector<T*> DataContexts() const {
        std::vector<T*> models;
        for (int index = 0; index < BindableCount(); ++index)
            models.push_back(DataContext(index));
        return models;
    }
};

// The base of the game's binders. See client/ui/README.md.
template <class T>
class UIBinderBase : public SmartBinder<T> {};

// A binder whose keys have names, by which it asks for their models.
template <class T>
class NamedDataKeyUIBinder : public UIBinderBase<T> {
  public:
    T* GetDataContext(std::string_view keyName) const {
        for (int index = 0; index < this->BindableCount(); ++index)
            if (keyName == (index < std::ssize(_keyNames) ? _keyNames[index] : ""))
                return this->DataContext(index);
        return nullptr;
    }

  protected:
    // The names are a constant array of the binder's class.
    explicit NamedDataKeyUIBinder(std::span<const std::string_view> keyNames) : _keyNames(keyNames) {}

  private:
    std::span<const std::string_view> _keyNames;
};

}  // namespace Tallow
