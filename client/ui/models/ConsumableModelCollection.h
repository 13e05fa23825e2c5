#pragma once

#include "client/ui/models/PrimitiveModels.h"

namespace Tallow {

// Models that are each shown once, such as notices. They wait in a queue, whose length is the child "Count";
// are children named "0", "1" and so on while they are consumed; and may then rest in a graveyard of bounded
// size.
class ConsumableModelCollection final : public ModelBase {
  public:
    using Models = std::vector<ModelRef<ModelBase>>;

    Listeners<ModelBase&> ModelConsumeBegan, ModelConsumeEnded, ModelTimedOut;
    Listeners<ModelBase&> ModelAutoRemoved;  // it has left, and no caller has taken it out

    ConsumableModelCollection(std::string_view collectionName, bool autoDisposeRemovedModels,
                              int graveyardSize);

    // A time-out that is not above 0 is none.
    void Add(ModelRef<ModelBase> model, float timeoutSeconds = 0) { AddRange({model}, timeoutSeconds); }
    void AddRange(const Models& models, float timeoutSeconds = 0);
    bool Remove(ModelBase* model, bool forceDisposeModel = false);  // not from the graveyard
    int QueuedModelCount();  // after those that have timed out have gone

    // These two give none if there is none.
    ModelBase* BeginConsumingNextModel();
    ModelBase* ResurrectLatestModelFromGraveyard();
    bool FinishConsumingModel(ModelBase* model);  // as the data action "Consume" does
    bool FinishConsumingModel(std::string_view name) { return FinishConsumingModel(BeingConsumed(name)); }
    bool IsModelBeingConsumed(const ModelBase* model) const;
    bool IsModelBeingConsumed(std::string_view name) const { return BeingConsumed(name); }

    bool HasModelGraveyard() const { return _modelGraveyardSize > 0; }
    int GraveyardModelCount() const { return static_cast<int>(_modelGraveyard.size()); }
    bool IsModelInGraveyard(const ModelBase* model) const;
    void AddToGraveyard(ModelRef<ModelBase> model);
    bool MoveModelBeingConsumedToGraveyard(ModelBase* model);

    // These give the models away, and tell nobody.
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
