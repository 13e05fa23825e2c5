#pragma once

#include <optional>

#include "client/ui/core/UIDataProviderBase.h"

namespace Tallow {

// A named piece of what screens show, with named children of its own. It tells of its changes twice: at once,
// and in the change pass of the frame, where binders listen.
class ModelBase : public UIDataProviderBase {
  public:
    Listeners<std::string_view> PropertyChangedImmediate;  // the property's name; mostly empty
    Listeners<std::string_view> PropertyChanged;           // once for each property and pass
    Listeners<ModelBase&> ModelDisposed;
    OrderedListeners<> OnBind;    // the first binder or proxy has come
    OrderedListeners<> OnUnbind;  // the last has gone
    // Of every data action on it, once for each provider that it is offered to.
    OrderedListeners<ModelBase&, std::string_view, ActionParams> ActionListeners;

    explicit ModelBase(std::string_view name = {});
    ~ModelBase() override;

    const std::string& Name() const { return _name.ToString(); }
    Vantor::Text::InternedString InternedName() const { return _name; }
    void SetName(std::string_view name) { _name = Vantor::Text::InternedString(name); }
    int32_t UniqueId() const { return _uniqueId; }
    std::string ToString() const;

    // This model as a T, or none. A proxy gives what it stands for.
    template <class T>
    T* Cast() {
        return static_cast<T*>(Resolve(&CastModel<T>, nullptr).typed);
    }
    // What a key that ends here finds.
    virtual FoundModel Resolve(ModelCast cast, RebindTriggers* rebindTriggers);
    // The same class, name, value and children.
    virtual bool CompareValue(ModelBase* other);

    // ---- Changes

    virtual void OnPropertyChanged(std::string_view propertyName = {});  // after the new value is stored
    bool IsModelDirty() const { return _dirtyProperty.has_value(); }

    // ---- Actions

    virtual bool TryDefaultActionHandling(std::string_view actionName, ActionParams actionParams);
    virtual ActionContextRef TryGetOwnActionContext(std::string_view actionName);  // made on first need
    ActionContextRef SetActionContextValue(std::string_view actionName, ActionContextValue value);
    void CopyActionContextsFrom(const ModelBase& other);
    void NotifyActionListeners(std::string_view actionName, ActionParams actionParams);

    // ---- Who shows it

    void IncrementBinderCount() { ChangeCount(_binderCount, 1); }
    void DecrementBinderCount() { ChangeCount(_binderCount, -1); }
    void IncrementProxyCount() { ChangeCount(_proxyCount, 1); }
    void DecrementProxyCount() { ChangeCount(_proxyCount, -1); }
    int32_t BinderCount() const { return _binderCount; }
    int32_t ProxyCount() const { return _proxyCount; }
    bool IsUnreferenced() const { return _binderCount < 1 && _proxyCount < 1; }
    int64_t UnreferencedFrame() const { return _unreferencedFrame; }

  protected:
    virtual void DispatchDeferredChangeEvents();
    void QueueForPostUpdate();
    void OnDispose() override;

  private:
    friend class UIDataProviderDispatcher;

    struct NamedContext {
        std::string actionName;
        ActionContextRef context;
    };

    void ChangeCount(int32_t& count, int32_t by);

    Vantor::Text::InternedString _name;
    std::optional<Vantor::Text::InternedString> _dirtyProperty;  // the first needs no list
    std::vector<Vantor::Text::InternedString> _dirtyProperties;
    std::vector<NamedContext> _actionContexts;
    int64_t _unreferencedFrame = 0;
    int32_t _binderCount = 0;
    int32_t _proxyCount = 0;
    const int32_t _uniqueId;
    bool _isQueuedForPostUpdate = false;
};

// The base of the game's own models.
class TallowModelBase : public ModelBase {
  public:
    using ModelBase::ModelBase;
};

// A model that makes its children when the first of them is asked for.
class LazilyInitializedModelBase : public ModelBase {
  public:
    using ModelBase::ModelBase;

    bool HasBeenLazilyInitialized() const { return _hasBeenInitialized; }
    void RequestLazyInitialization();
    void SkipLazyInitialization() { _hasBeenInitialized = false; }  // the next access initializes again
    std::vector<ModelRef<ModelBase>> GetAllModels(bool includeLazyInstantiations) override;

  protected:
    virtual void LazyInitialize() = 0;
    ModelBase* GetModel(Vantor::Text::InternedString name) override;

  private:
    bool _hasBeenInitialized = false;
};

// The models that have changed and wait for the frame's change pass.
class UIDataProviderDispatcher {
  public:
    // The first that was queued, then the others from the last backwards. What changes meanwhile waits for
    // the next pass, unless its model has not had its turn yet.
    static void Update();
    static void Clear();  // without telling anybody

  private:
    friend class ModelBase;
    static void AddPostUpdate(ModelBase& model);
};

}  // namespace Tallow
