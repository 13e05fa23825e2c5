#pragma once

#include "client/foundation/injection/ILifecycleAware.h"
#include "client/foundation/propagation/DataPropagationEventDispatcher.h"
#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

// What all data sources, data managers and controllers have in common: they collect their changes, and
// announce them in their phase of the late frame. What changes later waits for the next one.
class DataPropagator : public Larkhill::Object, public IInitializable, public Larkhill::ILifecycleAware {
    INJECTABLE();

  public:
    using Phase = Larkhill::Event<> IDataPropagationEventDispatcher::*;

    void Initialize(Larkhill::Callback<> onInitialized) override;
    // Leaves its phase: changes are kept, and announced once it has been initialized again.
    void Uninitialize();

  protected:
    explicit DataPropagator(Phase phase) : _phase(phase) {}

    virtual void OnInitialize() {}
    virtual void PropagateUpdateData() = 0;  // announces the changes

    void MarkDirty() { _isDirty = true; }
    bool IsInitialized() const { return _isInitialized; }

  private:
    void OnPhase();

    IDataPropagationEventDispatcher* _dataPropagationEventDispatcher = nullptr;
    const Phase _phase;
    bool _isInitialized = false;
    bool _isDirty = false;
};

constexpr DataPropagator::Phase kDataSourcePhase =
    &IDataPropagationEventDispatcher::DataSourcePropagateDataEvents;
constexpr DataPropagator::Phase kDataManagerPhase =
    &IDataPropagationEventDispatcher::DataManagerPropagateDataEvents;
constexpr DataPropagator::Phase kControllerPhase =
    &IDataPropagationEventDispatcher::ControllerPropagateDataEvents;

}  // namespace Tallow
