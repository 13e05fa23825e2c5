#include "client/foundation/propagation/DataPropagator.h"

#include <utility>

namespace Tallow {

INJECT_FIELDS(DataPropagator, Larkhill::Object, _dataPropagationEventDispatcher)

void DataPropagator::Initialize(Larkhill::Callback<> onInitialized) {
    if (!std::exchange(_isInitialized, true))
        Subscribe<&DataPropagator::OnPhase>(_dataPropagationEventDispatcher->*_phase, this);
    OnInitialize();
    onInitialized();
}

void DataPropagator::Uninitialize() {
    if (std::exchange(_isInitialized, false))
        Unsubscribe<&DataPropagator::OnPhase>(_dataPropagationEventDispatcher->*_phase, this);
}

void DataPropagator::OnPhase() {
    if (_isInitialized && std::exchange(_isDirty, false)) PropagateUpdateData();
}

}  // namespace Tallow
