/*
 * Lets one model stand for another that can be exchanged at run time. Lookups and actions go down
 * to the referenced model, while its events come up through listeners that Attach adds and Detach
 * removes. Changes of the reference go through SetReferencedModel, which keeps the listeners, the
 * proxy count and "IsNull" in step with it. The proxy holds a counted reference, but drops it as
 * soon as the model is disposed.
 */
#include "client/ui/models/ProxyModel.h"

#include "client/ui/core/ModelObjectPool.h"
#include "client/ui/core/UIDataProvidingConstants.h"
#include "client/ui/models/PrimitiveModels.h"
#include "engine/core/Log.h"

namespace Tallow {

ModelRef<ProxyModel> ProxyModel::Create(std::string_view modelName, ModelBase* model) {
    auto proxy = ModelObjectPool::GetObject<ProxyModel>(modelName);
    // With a null model this returns at once, and "IsNull" keeps its initial value of true.
    proxy->SetReferencedModel(model);
    return proxy;
}

ProxyModel::ProxyModel(std::string_view modelName)
    : ModelBase(modelName), _isNull(AddModel(BoolModel::Create("IsNull", true))) {}

// Without this the model would keep listeners that point to a destroyed proxy, and its proxy count
// would stay too high. SetReferencedModel isn't suited here, as it takes a new reference to this
// proxy and notifies listeners.
ProxyModel::~ProxyModel() { Detach(); }

void ProxyModel::SetReferencedModel(ModelBase* model) {
    if (model == _referencedModel) return;
    // Follows the chain of proxies from `model` to its end. If `outer` stands for `inner`, then
    // setting `inner` to `outer` meets `inner` at the second step and is refused, with the old
    // reference kept. A circle would make lookups run forever. As none can form, this loop ends
    // too.
    for (auto* link = dynamic_cast<ProxyModel*>(model); link;
         link = dynamic_cast<ProxyModel*>(link->ReferencedModel()))
        if (link == this) return Engine::Log::Error("The proxy " + Name() + " can't stand for itself");
    // Keeps this proxy alive, because its listeners may drop the last other reference to it.
    const ModelRef<ProxyModel> self(this);
    // `model` may be a child of the previous model, which may be destroyed below. So keep `model` alive.
    ModelRef<ModelBase> next(model);
    // Must run before the assignment, because Detach finds the old model through _referencedModel.
    Detach();
    _referencedModel = std::move(next);
    if (model) {
        Attach();
        RebindRequested();
    }
    // Set before PropertyChanged, so that listeners read a matching "IsNull". It looks at
    // _referencedModel instead of `model`, which stays right even if a listener of RebindRequested
    // has set another model.
    _isNull->SetValue(!_referencedModel);
    PropertyChanged(UIDataProvidingConstants::ALL);
}

void ProxyModel::ChangeReferencedModel(ModelBase* model, bool disposeModel) {
    // Keeps the old model alive past the switch. It is disposed only afterwards, when the proxy no
    // longer listens to it and so doesn't react.
    const ModelRef<ModelBase> previous = _referencedModel;
    SetReferencedModel(model);
    if (disposeModel && previous) previous->Dispose();
}

bool ProxyModel::SetProxyToSubmodel(ModelBase& parent, std::string_view targetModelName) {
    ModelBase* target = parent.TryGetModel<ModelBase>(targetModelName);
    // If there is no such submodel, the proxy keeps its current model and the result is false.
    if (target) SetReferencedModel(target);
    return target;
}

// Needs a model in _referencedModel. The count shows that the model is in use, which keeps
// UIModelCache from disposing it. Each listener added here needs its counterpart in Detach.
void ProxyModel::Attach() {
    ModelBase& model = *_referencedModel;
    model.IncrementProxyCount();
    Subscribe<&ProxyModel::ForwardAction>(model.ActionListeners, this);
    Subscribe<&ProxyModel::ForwardChange>(model.PropertyChanged, this);
    Subscribe<&ProxyModel::ForwardImmediateChange>(model.PropertyChangedImmediate, this);
    Subscribe<&ProxyModel::OnReferencedModelDisposed>(model.ModelDisposed, this);
}

// Leaves _referencedModel set, so the caller must replace it or be destroying the proxy. A second
// call would lower the count twice.
void ProxyModel::Detach() {
    if (!_referencedModel) return;
    ModelBase& model = *_referencedModel;
    Unsubscribe<&ProxyModel::ForwardAction>(model.ActionListeners, this);
    Unsubscribe<&ProxyModel::ForwardChange>(model.PropertyChanged, this);
    Unsubscribe<&ProxyModel::ForwardImmediateChange>(model.PropertyChangedImmediate, this);
    Unsubscribe<&ProxyModel::OnReferencedModelDisposed>(model.ModelDisposed, this);
    model.DecrementProxyCount();
}

void ProxyModel::ForwardAction(ModelBase&, std::string_view actionName, ActionParams actionParams) {
    NotifyActionListeners(actionName, actionParams);
}

// Reports through the proxy's own OnPropertyChanged, so its listeners hear of the change a frame
// after those of the model. Immediate changes are passed on within the same call.
void ProxyModel::ForwardChange(std::string_view propertyName) { OnPropertyChanged(propertyName); }

void ProxyModel::ForwardImmediateChange(std::string_view propertyName) {
    PropertyChangedImmediate(propertyName);
}

void ProxyModel::OnReferencedModelDisposed(ModelBase& model) {
    const ModelRef<ProxyModel> self(this);
    // Comes before the reference is cleared, so listeners still find the model in the proxy.
    ModelDisposed(model);
    SetReferencedModel(nullptr);
}

FoundModel ProxyModel::FindModel(UIDataKey key, ModelCast cast, RebindTriggers* rebindTriggers) {
    if (_referencedModel) {
        // Added even if the search below fails, because another model set later may have the key.
        if (rebindTriggers) rebindTriggers->emplace_back(this);
        FoundModel found = _referencedModel->FindModel(key, cast, rebindTriggers);
        if (found.isFound) return found;
    }
    // The proxy's own "IsNull" comes second, so a child of that name in the referenced model hides
    // it.
    return ModelBase::FindModel(key, cast, rebindTriggers);
}

FoundModel ProxyModel::Resolve(ModelCast cast, RebindTriggers* rebindTriggers) {
    // The proxy itself comes first here, unlike in FindModel. Asking for a ProxyModel gives the
    // proxy, and asking for a BoolModel gives the referenced flag.
    FoundModel found = ModelBase::Resolve(cast, rebindTriggers);
    if (!found.isFound && _referencedModel) found = _referencedModel->Resolve(cast, rebindTriggers);
    if (found.isFound && rebindTriggers) rebindTriggers->emplace_back(this);
    return found;
}

std::vector<ModelRef<ModelBase>> ProxyModel::GetAllModels(bool includeLazyInstantiations) {
    // "IsNull" is listed only while there is no referenced model.
    return _referencedModel ? _referencedModel->GetAllModels(includeLazyInstantiations)
                            : ModelBase::GetAllModels(includeLazyInstantiations);
}

bool ProxyModel::TryDefaultActionHandling(std::string_view actionName, ActionParams actionParams) {
    // Keeps the model alive during the action, whose handlers may point the proxy elsewhere.
    const ModelRef<ModelBase> model = _referencedModel;
    return model && model->TryDefaultActionHandling(actionName, actionParams);
}

ActionContextRef ProxyModel::TryGetOwnActionContext(std::string_view actionName) {
    return _referencedModel ? _referencedModel->TryGetOwnActionContext(actionName) : nullptr;
}

void ProxyModel::OnDispose() {
    // Lets go of the model first, which still updates "IsNull" and notifies listeners before the
    // base class disposes the rest.
    SetReferencedModel(nullptr);
    ModelBase::OnDispose();
}

}  // namespace Tallow
