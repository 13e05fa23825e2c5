#pragma once

#include "client/ui/models/PrimitiveModels.h"

namespace Tallow {

// Models that are each shown once, such as notices. A model first waits in a queue; the child "Count" has the
// queue's length. While the model is being consumed, it is a child of this collection, named "0", "1" and so
// on. After that it may be kept in the graveyard, a list of limited size.
class ConsumableModelCollection final : public ModelBase {
  public:
    using Models = std::vector<ModelRef<ModelBase>>;

    Listeners<ModelBase&> ModelConsumeBegan, ModelConsumeEnded, ModelTimedOut;
    // Raised when the collection drops a model by itself: if the model has timed out in the queue, if it has
    // been consumed and there is no graveyard, or if it was the oldest model in a graveyard that is full.
    Listeners<ModelBase&> ModelAutoRemoved;

    ConsumableModelCollection(std::string_view collectionName, bool autoDisposeRemovedModels,
                              int graveyardSize);

    // With a timeout of 0 or less, the models wait for ever.
    void Add(ModelRef<ModelBase> model, float timeoutSeconds = 0) { AddRange({model}, timeoutSeconds); }
    void AddRange(const Models& models, float timeoutSeconds = 0);
    // Removes a model that is queued or is being consumed. Models in the graveyard stay there.
    bool Remove(ModelBase* model, bool forceDisposeModel = false);
    int QueuedModelCount();  // first removes the models that have timed out

    // Both functions begin to consume a model and return it: BeginConsumingNextModel takes the first model of
    // the queue, ResurrectLatestModelFromGraveyard the last one of the graveyard. They return null if there
    // is no such model, or if a listener has already finished consuming it.
    ModelBase* BeginConsumingNextModel();
    ModelBase* ResurrectLatestModelFromGraveyard();
    bool FinishConsumingModel(ModelBase* model);  // the data action "Consume" calls it, too
    bool FinishConsumingModel(std::string_view name) { return FinishConsumingModel(BeingConsumed(name)); }
    bool IsModelBeingConsumed(const ModelBase* model) const;
    bool IsModelBeingConsumed(std::string_view name) const { return BeingConsumed(name); }

    bool HasModelGraveyard() const { return _modelGraveyardSize > 0; }
    int GraveyardModelCount() const { return static_cast<int>(_modelGraveyard.size()); }
    bool IsModelInGraveyard(const ModelBase* model) const;
    void AddToGraveyard(ModelRef<ModelBase> model);
    bool MoveModelBeingConsumedToGraveyard(ModelBase* model);

    // These functions remove models and return them, without raising an event or disposing a model.
    Models ExtractQueuedModels();
    Models ExtractModelsBeingConsumed();
    Models ExtractGraveyardModels() { return std::exchange(_modelGraveyard, {}); }
    Models ExtractAllModels();

    void ClearQueuedModels(bool forceDisposeModels);
    void ClearGraveyardModels(bool forceDisposeModels);
    void ClearAllModels(bool forceDisposeModels);

  private:
    struct QueuedEntry {
        ModelRef<ModelBase> Model;
        std::optional<double> ExpiryTime;
    };

    void DispatchDeferredChangeEvents() override;
    void OnDispose() override;

    ModelBase* BeingConsumed(std::string_view name) const;
    ModelBase* BeginConsuming(ModelRef<ModelBase> model);
    bool StopConsuming(ModelBase* model);
    void OnConsumedModelAction(ModelBase& model, std::string_view actionName, ActionParams);
    void ExpireQueue();
    void Bury(ModelRef<ModelBase> model);
    void MarkForDisposal(ModelBase* model, bool force = false);
    void UpdateCount() { _queuedCountModel->SetValue(static_cast<int32_t>(_queuedModels.size())); }

    ModelRef<IntModel> _queuedCountModel;
    std::vector<QueuedEntry> _queuedModels;
    Models _modelsBeingConsumed, _modelGraveyard, _modelsToDispose;
    const bool _autoDisposeRemovedModels;
    const size_t _modelGraveyardSize;
    int64_t _nextModelName = 0;
};

}  // namespace Tallow
