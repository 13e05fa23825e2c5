/*
 * Declares a UI data provider whose single boolean model mirrors the age compliance status.
 */
#pragma once

#include "client/sdkbridge/identity/IAgeCompliance.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/PrimitiveModels.h"

namespace Tallow {

class GameEventManager;

// Tells any screen whether the player is of age.
class COPPAComplianceDataProvider final : public UIDataProvider {
    INJECTABLE();

    void Initialize() override;
    void OnStatusChanged(AgeComplianceStatus status) {
        // Every status other than OfAge counts as not of age.
        _isOfAge->SetValue(status == AgeComplianceStatus::OfAge);
    }

    const IAgeCompliance* _ageCompliance = nullptr;
    GameEventManager* _gameEventManager = nullptr;
    // Created in Initialize, before the subscription to status events.
    ModelRef<BoolModel> _isOfAge;
};

}  // namespace Tallow
