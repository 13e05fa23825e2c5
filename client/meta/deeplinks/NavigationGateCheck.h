#pragma once

#include <vector>

#include "client/foundation/injection/GameComponent.h"
#include "client/meta/progression/features/UnlockableFeature.h"
#include "client/namedvalues/INamedValueService.h"

namespace Tallow {

class DeeplinkOperation;
class FeatureUnlockDataManager;

// In a file: ["ShopEnabled", "Enabled"].
struct NvsGatePass {
    std::string ThrottleName;
    ThrottleStatus GatePassThrottleStatus = ThrottleStatus::Enabled;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("ThrottleName", &T::ThrottleName)("GatePassThrottleStatus", &T::GatePassThrottleStatus);
    }
};

// In a file: ["MetMabel"], the alias of a tutorial flag.
struct FtueGatePass {
    std::string FtueFlag;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("FtueFlag", &T::FtueFlag);
    }
};

// In a file: ["Clubs", "UnlockedAndEnabled"].
struct FeatureUnlockGatePass {
    UnlockableFeature FeatureType = UnlockableFeature::Invalid;
    FeatureUnlockStatus GatePassFeatureUnlockStatus = FeatureUnlockStatus::UnlockedAndEnabled;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("FeatureType", &T::FeatureType)("GatePassFeatureUnlockStatus", &T::GatePassFeatureUnlockStatus);
    }
};

// On a node of the navigation: what must hold for a link to lead through it.
class NavigationGateCheck final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("IsClosed", &T::_isClosed);
        f("NvsGatePasses", &T::_nvsGatePasses);
        f("FtueGatePasses", &T::_ftueGatePasses);
        f("FeatureUnlockGatePasses", &T::_featureUnlockGatePasses);
    }

    // Adds a failure for each pass that is not met; none while "NavigationGatecheckEnabled" is off.
    void EvaluateGatepass(const INamedValueService& namedValues, const FeatureUnlockDataManager& features,
                          DeeplinkOperation& operation) const;

  private:
    bool _isClosed = false;  // always: its screens need what the screen before them has prepared
    std::vector<NvsGatePass> _nvsGatePasses;
    std::vector<FtueGatePass> _ftueGatePasses;
    std::vector<FeatureUnlockGatePass> _featureUnlockGatePasses;
};

}  // namespace Tallow
