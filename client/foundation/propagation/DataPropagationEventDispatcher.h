#pragma once

#include "client/foundation/events/Event.h"
#include "client/foundation/injection/ILifecycleAware.h"
#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

class IFrameEventNotifierSystem;

// The three phases of each OnLateUpdate. First, data sources announce the latest data of the server. Then
// data managers announce what they have derived from it, and last, controllers react.
class IDataPropagationEventDispatcher {
  public:
    Larkhill::Event<> DataSourcePropagateDataEvents;
    Larkhill::Event<> DataManagerPropagateDataEvents;
    Larkhill::Event<> ControllerPropagateDataEvents;
};

class DataPropagationEventDispatcher final : public Larkhill::Object,
                                             public IDataPropagationEventDispatcher,
                                             public IInitializable,
                                             public Larkhill::ILifecycleAware {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
    void OnAppReset() override;

  private:
    void OnLateUpdate();

    IFrameEventNotifierSystem* _eventNotifier = nullptr;
};

}  // namespace Tallow
