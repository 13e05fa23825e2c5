#include "client/meta/navigation/SupportModule.h"

#include "client/diagnostics/crash/CrashReportConsent.h"
#include "client/meta/navigation/CustomerSupportManager.h"
#include "client/meta/navigation/PetitionReportFactory.h"
#include "client/meta/navigation/UriHelper.h"
#include "client/sdkbridge/identity/IAgeCompliance.h"

namespace Tallow {

namespace {

// Tells whether the player has accepted the licence. That happens at the age gate of the full boot.
class EulaAcceptance final : public Larkhill::Object, public IEulaAcceptance {
    INJECTABLE(Larkhill::Object, _ageCompliance);

    bool IsEulaAccepted() const override { return _ageCompliance->HasPassedAgeGate(); }

    const IAgeCompliance* _ageCompliance = nullptr;
};

}  // namespace

void SupportModule::Configure() {
    BindInterfaceFromTo<IOpenUrlHelper, OpenUrlHelper>();
    BindConcreteType<ParameterizedURLHelper>();
    BindConcreteType<UriHelper>().AndShareBindingWith<ILinkOpener>();
    BindConcreteType<CustomerSupportManager>();
    BindConcreteType<PetitionReportFactory>();
    BindInterfaceFromTo<IEulaAcceptance, EulaAcceptance>();
}

}  // namespace Tallow
