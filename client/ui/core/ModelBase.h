#pragma once

#include <optional>

#include "client/ui/core/UIDataProviderBase.h"

namespace Tallow {

// A named value for screens to show, which may have named children. It reports each change twice: at once by
// PropertyChangedImmediate, and later by PropertyChanged, which is raised once in each frame. Binders listen
// to PropertyChanged.
class ModelBase : public UIDataProviderBase {
  public:
    Listeners<std::string_view> PropertyChangedImmediate;  // passes a property's name; "" is the model itself
    Listeners<std::string_view> PropertyChanged;  // raised once in each frame for each changed property
    Listeners<ModelBase&> ModelDisposed;
    OrderedListeners<> OnBind;    // raised when the model gets its first binder or proxy
    OrderedListeners<> OnUnbind;  // raised when the model loses its last binder or proxy
    // Raised each time a provider is offered a data action on this model. An action is offered to one
    // provider after another until one handles it, so it may raise this event several times.
    OrderedListeners<ModelBase&, std::string_view, ActionParams> ActionListeners;

    explicit ModelBase(std::string_view name = {});
    ~ModelBase() override;

    const std::string& Name() const { return _name.ToString(); }
    Vantor::Text::InternedString InternedName() const { return _name; }
    void SetName(std::string_view name) { _name = Vantor::Text::InternedString(name); }
    int32_t UniqueId() const { return _uniqueId; }
    std::string ToString() const;

    // Returns this model as a T, or null if it isn't a T. A proxy returns the model that it stands for.
    template <class T>
    T* Cast() {
        return static_cast<T*>(Resolve(&CastModel<T>, nullptr).typed);
    }
    // Returns what a binder gets if its key leads to this model: the model itself, or, for a proxy, the model
    // that it stands for.
    virtual FoundModel Resolve(ModelCast cast, RebindTriggers* rebindTriggers);
    // Returns true if `other` has the same class, name and children as this model. The models of texts,
    // numbers and bools also compare their values.
    virtual bool CompareValue(ModelBase* other);

    // ---- Changes

    virtual void OnPropertyChanged(std::string_view propertyName = {});  // call it after setting the value
    bool IsModelDirty() const { return _dirtyProperty.has_value(); }

    // ---- Actions

    virtual bool TryDefaultActionHandling(std::string_view actionName, ActionParams actionParams);
    virtual ActionContextRef TryGetOwnActionContext(std::string_view actionName);  // creates it if needed
    ActionContextRef SetActionContextValue(std::string_view actionName, ActionContextValue value);
    void CopyActionContextsFrom(const ModelBase& other);
    void NotifyActionListeners(std::string_view actionName, ActionParams actionParams);

    // ---- Binders and proxies that use this model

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
    // The changed properties: the first one is in _dirtyProperty, and any others are in _dirtyProperties.
    // Usually only one property changes, so the vector stays empty.
    std::optional<Vantor::Text::InternedString> _dirtyProperty;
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

// A model that creates its children when one of them is first looked up.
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

// Collects the models that have changed, and reports their changes once in each frame.
class UIDataProviderDispatcher {
  public:
    // Reports the changes of all queued models: first those of the first model in the queue, then those of
    // the other models, from the last to the second. If a listener changes a model whose turn is still to
    // come, this call reports that change, too. If the model's turn is over, the next call reports it.
    static void Update();
    static void Clear();  // empties the queue without notifying the listeners

  private:
    friend class ModelBase;
    static void AddPostUpdate(ModelBase& model);
};

}  // namespace Tallow
