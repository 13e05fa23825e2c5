#pragma once

#include <span>

#include "client/foundation/injection/GameComponent.h"
#include "client/ui/core/ModelBase.h"
#include "client/ui/core/WeakRef.h"

namespace Tallow {

class BindingContainerImpl;
class IUIDataProvidingService;

// A component that shows the models at its keys. It binds when it starts, and stays bound while it is
// inactive. It binds again when its prefix changes, when a proxy in its keys gets another model, and when one
// of its models is disposed. Derive from UIBinderBase<Model> and override Refresh. Overrides of OnStart,
// OnEnabled and OnDestroyed must call their base.
class SmartBinderBase : public Larkhill::GameComponent {
    INJECTABLE();

  public:
    UIDataKeyRoot DataKey;
    std::vector<UIDataKeyRoot> DataKeyList;
    bool UseMultipleDataKeys = false;         // true: uses DataKeyList, not DataKey
    IUIDataProvider* DataProvider = nullptr;  // looks up the models; if null, _dataProvidingService does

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
    std::string BinderDescription() const;  // returns the binder's class, keys and path, for log lines

    bool IsBound() const;  // true if it has a model for each key
    bool IsBindingEnabled() const { return _isBindingEnabled; }
    void SetBindingEnabled(bool isEnabled);
    bool IsBindingPermitted() const;
    BindingContainerImpl* ParentBindingContainer() const { return _container; }
    // While this is true, a panel that is about to be shown waits for the binder, see DataBoundPanelBase.
    virtual bool IsPreparingForDisplay() const { return false; }

    virtual bool Bind(bool supressErrors);
    virtual void Unbind();  // the object usually still shows the last value
    bool Rebind();          // does nothing if the binder isn't bound
    void Reorient();        // looks up its container and prefix again

    void OnStart() override;
    void OnEnabled() override;
    void OnDestroyed() override;

  protected:
    explicit SmartBinderBase(ModelCast cast) : _cast(cast) {}

    // Shows the models. It is called after binding and after each change. If binding and changes need
    // different code, override OnDataContextSet and PropertyChanged instead.
    virtual void Refresh() {}
    virtual void OnDataContextSet() { Refresh(); }
    virtual void PropertyChanged([[maybe_unused]] std::string_view propertyName) { Refresh(); }
    // Called for every change of a bound model, even while another key has no model yet.
    virtual void ItemPropertyChanged(std::string_view propertyName);

    int BindableCount() const;  // the number of keys; 1 if DataKeyList is in use and empty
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

// The base of binders whose models are of the class or interface T.
template <class T>
class SmartBinder : public SmartBinderBase {
  public:
    SmartBinder() : SmartBinderBase(&CastModel<T>) {}

    // Returns the model of the key with this index, or null if that key isn't bound.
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

// A binder whose keys have names. GetDataContext finds the model of a key by that name.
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
    // `keyNames` must be a constant array of the derived class, because the binder doesn't copy it.
    explicit NamedDataKeyUIBinder(std::span<const std::string_view> keyNames) : _keyNames(keyNames) {}

  private:
    std::span<const std::string_view> _keyNames;
};

}  // namespace Tallow
