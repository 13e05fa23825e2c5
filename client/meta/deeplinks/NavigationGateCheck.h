#pragma once

#include <vector>

#include "client/foundation/injection/GameComponent.h"
#include "client/meta/progression/features/UnlockableFeature.h"
#include "client/namedvalues/INamedValueService.h"

namespace Tallow {

class DeeplinkOperation;
class FeatureUnlockDataManager;

// A condition: the switch ThrottleName must have this status. Written in assets as ["ShopEnabled",
// "Enabled"].
struct NvsGatePass {
    std::string ThrottleName;
    ThrottleStatus GatePassThrottleStatus = ThrottleStatus::Enabled;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("ThrottleName", &T::ThrottleName)("GatePassThrottleStatus", &T::GatePassThrottleStatus);
    }
};

// A condition: the player must have completed this tutorial. Written in assets as ["MetMabel"], which is the
// alias of the tutorial's flag.
struct FtueGatePass {
    std::string FtueFlag;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("FtueFlag", &T::FtueFlag);
    }
};

// A condition: the feature must have this status. Written in assets as ["Clubs", "UnlockedAndEnabled"].
struct FeatureUnlockGatePass {
    UnlockableFeature FeatureType = UnlockableFeature::Invalid;
    FeatureUnlockStatus GatePassFeatureUnlockStatus = FeatureUnlockStatus::UnlockedAndEnabled;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("FeatureType", &T::FeatureType)("GatePassFeatureUnlockStatus", &T::GatePassFeatureUnlockStatus);
    }
};

// A component of a node in the navigation tree. It lists the conditions under which a deeplink may lead to
// this node, or through it to another one.
class NavigationGateCheck final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("IsClosed", &T::_isClosed);
        f("NvsGatePasses", &T::_nvsGatePasses);
        f("FtueGatePasses", &T::_ftueGatePasses);
        f("FeatureUnlockGatePasses", &T::_featureUnlockGatePasses);
    }

    // Makes `operation` fail unless all conditions are met. While the switch "NavigationGatecheckEnabled" is
    // off, the only condition is that _isClosed is false.
    void EvaluateGatepass(const INamedValueService& namedValues, const FeatureUnlockDataManager& features,
                          DeeplinkOperation& operation) const;

  private:
    // If true, no deeplink may ever lead to this node, for example because its screen needs data from the
    // previous screen.
    bool _isClosed = false;
    std::vector<NvsGatePass> _nvsGatePasses;
    std::vector<FtueGatePass> _ftueGatePasses;
    std::vector<FeatureUnlockGatePass> _featureUnlockGatePasses;
};

}  // namespace Tallow
