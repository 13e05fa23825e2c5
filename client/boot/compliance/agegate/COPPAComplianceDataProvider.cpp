/*
 * Publishes the player's age status to the UI as one boolean model. Initialize seeds it from the
 * compliance service, and later status events overwrite it.
 */
#include "client/boot/compliance/agegate/COPPAComplianceDataProvider.h"

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(COPPAComplianceDataProvider, UIDataProviderBase);
INJECT_FIELDS(COPPAComplianceDataProvider, UIDataProvider, _ageCompliance, _gameEventManager)

void COPPAComplianceDataProvider::Initialize() {
    _isOfAge = AddModel(BoolModel::Create("IsOfAge", _ageCompliance->IsOfAge()));
    // Subscribes only after the model exists, because the handler writes to it.
    Subscribe<&COPPAComplianceDataProvider::OnStatusChanged>(
        _gameEventManager, GameEvents::AgeCompliance::AgeComplianceStatusChanged, this);
}

}  // namespace Tallow
