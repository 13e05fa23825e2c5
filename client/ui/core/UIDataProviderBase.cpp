/*
 * Keeps named models in a list and creates lazy ones when a key first asks for them. FindModel
 * passes the name in a key to GetModel, which searches the list and then the lazy instantiators,
 * and hands the rest of the key to the model that was found. Data actions go to the model's
 * default handling first and then to its listeners. Instantiators and disposals may lead back into
 * the provider, so the methods that call them work on copies or empty the list beforehand.
 */
#include "client/ui/core/UIDataProviderBase.h"

#include <algorithm>
#include <stdexcept>

#include "client/ui/core/ModelBase.h"

namespace Tallow {

using Vantor::Text::InternedString;

ActionContextRef IUIDataProvider::TryGetActionContext(UIDataKey key, std::string_view actionName) {
    ModelBase* model = TryGetModel<ModelBase>(key);
    return model ? model->TryGetOwnActionContext(actionName) : nullptr;
}

UIDataProviderBase::UIDataProviderBase() = default;
UIDataProviderBase::~UIDataProviderBase() = default;

void UIDataProviderBase::AddNamedModel(ModelRef<ModelBase> model) {
    // The other methods use the entries without a null check, so a null model must be refused
    // here.
    if (!model) throw std::invalid_argument(TypeName() + " was given no model to add");
    _namedModels.push_back(std::move(model));
}

void UIDataProviderBase::RemoveModel(ModelBase* model, bool dispose) {
    auto found = std::find(_namedModels.begin(), _namedModels.end(), model);
    if (found == _namedModels.end())
        throw std::logic_error("Trying to remove model named \"" + (model ? model->ToString() : "") +
                               "\", but could not find it in provider");
    // The model leaves the list before Dispose runs, so code that Dispose calls can't find it here
    // by name. This reference keeps it alive after the erase.
    ModelRef<ModelBase> removed = std::move(*found);
    _namedModels.erase(found);
    if (dispose) removed->Dispose();
}

// A lazy model that hasn't been looked up yet isn't in the list, so removing it by name throws.
void UIDataProviderBase::RemoveModel(std::string_view name, bool dispose) {
    ModelBase* model = FindNamedModel(InternedString(name));
    if (!model)
        throw std::logic_error("Trying to remove model by name (" + std::string(name) +
                               "), but could not find it in provider");
    RemoveModel(model, dispose);
}

void UIDataProviderBase::RemoveAllModels() {
    // The member list is already empty when the first model is disposed, so a change to it during
    // a Dispose can't disturb this loop.
    for (const ModelRef<ModelBase>& model : std::exchange(_namedModels, {}))
        model->Dispose();
}

bool UIDataProviderBase::ContainsModel(std::string_view name) const {
    return FindNamedModel(InternedString(name));
}

// Replaces the instantiator if the name is known already. A model that the old one has created
// stays as it is.
void UIDataProviderBase::AddLazyInstantiator(std::string_view name, LazyInstantiatorDelegate instantiator) {
    const InternedString interned(name);
    auto known = std::ranges::find(_lazyInstantiators, interned, &LazyInstantiator::name);
    if (known != _lazyInstantiators.end())
        known->instantiate = std::move(instantiator);
    else
        _lazyInstantiators.push_back({interned, std::move(instantiator)});
}

void UIDataProviderBase::InstantiateAllLazyModels() {
    // The list is cleared only after the loop, because an instantiator may look up a model that still has to
    // be created from it.
    for (const LazyInstantiator& lazy : std::vector(_lazyInstantiators))
        if (!FindNamedModel(lazy.name)) lazy.instantiate(lazy.name);
    _lazyInstantiators.clear();
}

ModelBase* UIDataProviderBase::FindNamedModel(InternedString name) const {
    for (const ModelRef<ModelBase>& model : _namedModels)
        if (model->InternedName() == name) return model;
    return nullptr;
}

ModelBase* UIDataProviderBase::GetModel(InternedString name) {
    if (ModelBase* model = FindNamedModel(name)) return model;
    auto lazy = std::ranges::find(_lazyInstantiators, name, &LazyInstantiator::name);
    if (lazy == _lazyInstantiators.end()) return nullptr;
    // The entry stays in the list, so a model that is removed later is created again at its next
    // lookup.
    LazyInstantiatorDelegate instantiate = lazy->instantiate;  // a copy, since the call may change the list
    instantiate(name);
    // Gives null if the instantiator added no model with this name.
    return FindNamedModel(name);
}

FoundModel UIDataProviderBase::FindModel(UIDataKey key, ModelCast cast, RebindTriggers* rebindTriggers) {
    ModelBase* model = key.Index() ? nullptr : GetModel(key.Name());
    if (!model) return {};
    return key.HasSubKey() ? model->FindModel(key.SubKey(), cast, rebindTriggers)
                           : model->Resolve(cast, rebindTriggers);
}

std::vector<ModelRef<ModelBase>> UIDataProviderBase::GetAllModels(bool includeLazyInstantiations) {
    if (includeLazyInstantiations) InstantiateAllLazyModels();
    return _namedModels;
}

bool UIDataProviderBase::HandleDataAction(UIDataKey key, ModelBase& model, std::string_view actionName,
                                          ActionParams actionParams) {
    // The listeners hear of the action even if it wasn't handled. The result tells only about the
    // handling.
    const bool isHandled = HandleOwnModelDataAction(key, model, actionName, actionParams);
    model.NotifyActionListeners(actionName, actionParams);
    return isHandled;
}

bool UIDataProviderBase::HandleOwnModelDataAction(UIDataKey, ModelBase& model, std::string_view actionName,
                                                  ActionParams actionParams) {
    return model.TryDefaultActionHandling(actionName, actionParams);
}

void UIDataProviderBase::Dispose() {
    // The flag is set first, so a nested Dispose returns at once and ActiveHandle gives out no
    // more handles.
    if (std::exchange(_isDisposed, true)) return;
    _activeHandle.End();
    // Keeps this object alive, because its listeners may drop the last other reference to it.
    const ModelRef<UIDataProviderBase> self(this);
    OnDispose();
}

void UIDataProviderBase::OnDispose() {
    // The instantiators go first, so that a lookup during the disposal of the models can't create
    // a new one from them.
    _lazyInstantiators.clear();
    RemoveAllModels();
}

}  // namespace Tallow
