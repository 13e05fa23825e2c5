#include "client/foundation/propagation/DataPropagationEventDispatcher.h"

#include "client/foundation/frame/IFrameEventNotifierSystem.h"

namespace Tallow {

INJECT_FIELDS(DataPropagationEventDispatcher, Larkhill::Object, _eventNotifier)

void DataPropagationEventDispatcher::Initialize(Larkhill::Callback<> onInitialized) {
    Subscribe<&DataPropagationEventDispatcher::OnLateUpdate>(_eventNotifier->OnLateUpdate, this);
    onInitialized();
}

void DataPropagationEventDispatcher::OnAppReset() {
    DataSourcePropagateDataEvents.Clear();
    DataManagerPropagateDataEvents.Clear();
    ControllerPropagateDataEvents.Clear();
}

void DataPropagationEventDispatcher::OnLateUpdate() {
    DataSourcePropagateDataEvents.RaiseForEach();
    DataManagerPropagateDataEvents.RaiseForEach();
    ControllerPropagateDataEvents.RaiseForEach();
}

}  // namespace Tallow
