#pragma once

#include "client/foundation/injection/ILifecycleAware.h"
#include "client/foundation/propagation/DataPropagationEventDispatcher.h"
#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

// The base of data sources, data managers and controllers that announce changes. Each of them collects its
// changes, and announces them in its phase of OnLateUpdate. Changes after that phase are announced in the
// next frame.
class DataPropagator : public Larkhill::Object, public IInitializable, public Larkhill::ILifecycleAware {
    INJECTABLE();

  public:
    using Phase = Larkhill::Event<> IDataPropagationEventDispatcher::*;

    void Initialize(Larkhill::Callback<> onInitialized) override;
    // Stops the announcements until the next Initialize. Changes are kept, and announced then.
    void Uninitialize();

  protected:
    explicit DataPropagator(Phase phase) : _phase(phase) {}

    virtual void OnInitialize() {}
    // Announces the changes. Called in the propagator's phase of the frame, but only after a call of
    // MarkDirty.
    virtual void PropagateUpdateData() = 0;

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
