#include "client/ui/models/ConsumableModelCollection.h"

#include <algorithm>

#include "client/ui/core/UIDataProvidingConstants.h"
#include "engine/core/Time.h"

namespace Tallow {

using Consumables = ConsumableModelCollection;

ConsumableModelCollection::ConsumableModelCollection(std::string_view collectionName,
                                                     bool autoDisposeRemovedModels, int graveyardSize)
    : ModelBase(collectionName),
      _queuedCountModel(AddModel(IntModel::Create(UIDataProvidingConstants::COUNT))),
      _autoDisposeRemovedModels(autoDisposeRemovedModels),
      _modelGraveyardSize(std::max(graveyardSize, 0)) {}

// ---- The queue

void Consumables::AddRange(const Models& models, float timeoutSeconds) {
    for (const ModelRef<ModelBase>& model : models)
        _queuedModels.push_back(
            {model, timeoutSeconds > 0 ? std::optional(Engine::Time::Now() + timeoutSeconds) : std::nullopt});
    UpdateCount();
    OnPropertyChanged();
}

bool Consumables::Remove(ModelBase* model, bool forceDisposeModel) {
    const ModelRef<ModelBase> kept(model);
    auto queued =
        std::ranges::find(_queuedModels, model, [](const QueuedEntry& entry) { return entry.Model.Get(); });
    if (queued != _queuedModels.end())
        _queuedModels.erase(queued);
    else if (!StopConsuming(model))
        return false;
    MarkForDisposal(model, forceDisposeModel);
    UpdateCount();
    OnPropertyChanged();
    return true;
}

int Consumables::QueuedModelCount() {
    ExpireQueue();
    return static_cast<int>(_queuedModels.size());
}

void Consumables::ExpireQueue() {
    Models expired;  // the model that was queued last comes first
    std::erase_if(_queuedModels, [&](const QueuedEntry& entry) {
        const bool isOver = entry.ExpiryTime && *entry.ExpiryTime < Engine::Time::Now();
        if (isOver) expired.insert(expired.begin(), entry.Model);
        return isOver;
    });
    for (ModelBase* model : expired) {
        ModelTimedOut(*model);
        MarkForDisposal(model);
        ModelAutoRemoved(*model);
    }
    UpdateCount();
}

// ---- Consuming

ModelBase* Consumables::BeginConsumingNextModel() {
    if (QueuedModelCount() == 0) return nullptr;
    ModelRef<ModelBase> model = _queuedModels.front().Model;
    _queuedModels.erase(_queuedModels.begin());
    UpdateCount();
    return BeginConsuming(model);
}

ModelBase* Consumables::ResurrectLatestModelFromGraveyard() {
    if (_modelGraveyard.empty()) return nullptr;
    ModelRef<ModelBase> model = _modelGraveyard.back();
    _modelGraveyard.pop_back();
    return BeginConsuming(model);
}

ModelBase* Consumables::BeginConsuming(ModelRef<ModelBase> model) {
    model->SetName(std::to_string(_nextModelName++));
    _modelsBeingConsumed.push_back(AddModel(model));
    Subscribe<&Consumables::OnConsumedModelAction>(model->ActionListeners, this);
    ModelConsumeBegan(*model);
    return IsModelBeingConsumed(model) ? model.Get() : nullptr;  // a listener may have finished the model
}

// The collection has to listen to each model that is being consumed, because a data action on a model is
// passed to the data providers, but not to the model's parent.
void Consumables::OnConsumedModelAction(ModelBase& model, std::string_view actionName, ActionParams) {
    if (actionName == UIDataProvidingConstants::CONSUME) FinishConsumingModel(&model);
}

bool Consumables::StopConsuming(ModelBase* model) {
    if (!IsModelBeingConsumed(model)) return false;
    Unsubscribe<&Consumables::OnConsumedModelAction>(model->ActionListeners, this);
    RemoveModel(model, false);
    std::erase(_modelsBeingConsumed, model);
    return true;
}

bool Consumables::FinishConsumingModel(ModelBase* model) {
    const ModelRef<ModelBase> kept(model);
    if (!StopConsuming(model)) return false;
    if (HasModelGraveyard())
        Bury(kept);
    else
        MarkForDisposal(model);
    OnPropertyChanged();
    ModelConsumeEnded(*model);
    if (!HasModelGraveyard()) ModelAutoRemoved(*model);
    return true;
}

bool Consumables::IsModelBeingConsumed(const ModelBase* model) const {
    return std::count(_modelsBeingConsumed.begin(), _modelsBeingConsumed.end(), model) > 0;
}

ModelBase* Consumables::BeingConsumed(std::string_view name) const {
    auto found = std::ranges::find(_modelsBeingConsumed, name, &ModelBase::Name);
    return found == _modelsBeingConsumed.end() ? nullptr : found->Get();
}

// ---- The graveyard

bool Consumables::IsModelInGraveyard(const ModelBase* model) const {
    return std::count(_modelGraveyard.begin(), _modelGraveyard.end(), model) > 0;
}

void Consumables::AddToGraveyard(ModelRef<ModelBase> model) {
    Bury(std::move(model));
    OnPropertyChanged();
}

bool Consumables::MoveModelBeingConsumedToGraveyard(ModelBase* model) {
    const ModelRef<ModelBase> kept(model);
    if (!HasModelGraveyard() || !StopConsuming(model)) return false;
    Bury(kept);
    return true;
}

void Consumables::Bury(ModelRef<ModelBase> model) {
    _modelGraveyard.push_back(std::move(model));
    while (_modelGraveyard.size() > _modelGraveyardSize) {
        const ModelRef<ModelBase> oldest = _modelGraveyard.front();
        _modelGraveyard.erase(_modelGraveyard.begin());
        MarkForDisposal(oldest);
        ModelAutoRemoved(*oldest);
    }
}

// ---- Emptying

Consumables::Models Consumables::ExtractQueuedModels() {
    Models models;
    for (const QueuedEntry& entry : std::exchange(_queuedModels, {}))
        models.push_back(entry.Model);
    UpdateCount();
    return models;
}

Consumables::Models Consumables::ExtractModelsBeingConsumed() {
    const Models models = _modelsBeingConsumed;
    for (ModelBase* model : models)
        StopConsuming(model);
    return models;
}

Consumables::Models Consumables::ExtractAllModels() {
    Models models = ExtractQueuedModels();
    std::ranges::move(ExtractModelsBeingConsumed(), std::back_inserter(models));
    std::ranges::move(ExtractGraveyardModels(), std::back_inserter(models));
    return models;
}

void Consumables::ClearQueuedModels(bool forceDisposeModels) {
    for (ModelBase* model : ExtractQueuedModels())
        MarkForDisposal(model, forceDisposeModels);
}

void Consumables::ClearGraveyardModels(bool forceDisposeModels) {
    for (ModelBase* model : ExtractGraveyardModels())
        if (forceDisposeModels || _autoDisposeRemovedModels) model->Dispose();
}

void Consumables::ClearAllModels(bool forceDisposeModels) {
    ClearQueuedModels(forceDisposeModels);
    for (ModelBase* model : ExtractModelsBeingConsumed())
        MarkForDisposal(model, forceDisposeModels);
    ClearGraveyardModels(forceDisposeModels);
}

void Consumables::MarkForDisposal(ModelBase* model, bool force) {
    if (force || _autoDisposeRemovedModels) _modelsToDispose.emplace_back(model);
}

void Consumables::DispatchDeferredChangeEvents() {
    ModelBase::DispatchDeferredChangeEvents();
    for (ModelBase* model : std::exchange(_modelsToDispose, {}))
        model->Dispose();
}

void Consumables::OnDispose() {
    for (ModelBase* model : std::exchange(_modelsToDispose, {}))
        model->Dispose();
    _modelsBeingConsumed.clear();
    ModelBase::OnDispose();
}

}  // namespace Tallow
