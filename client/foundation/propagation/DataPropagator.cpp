#include "client/foundation/propagation/DataPropagator.h"

#include <utility>

namespace Tallow {

INJECT_FIELDS(DataPropagator, Larkhill::Object, _dataPropagationEventDispatcher)

void DataPropagator::Initialize(Larkhill::Callback<> onInitialized) {
    Subscribe<&DataPropagator::OnPhase>(_dataPropagationEventDispatcher->*_phase, this);
    _isInitialized = true;
    OnInitialize();
    onInitialized();
}

void DataPropagator::OnPhase() {
    if (std::exchange(_isDirty, false)) PropagateUpdateData();
}

}  // namespace Tallow
