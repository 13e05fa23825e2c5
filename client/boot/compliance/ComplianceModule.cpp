#include "client/boot/compliance/ComplianceModule.h"

#include "client/boot/compliance/BootModel.h"
#include "client/boot/compliance/GDPRDataManager.h"
#include "client/boot/compliance/KestrelAgeComplianceWrapper.h"

namespace Tallow {

void ComplianceModule::Configure() {
    BindConcreteType<BootModel>();
    BindInterfaceFromTo<IAgeCompliance, KestrelAgeComplianceWrapper>()
        .AndShareBindingWith<IPlayerAge>()
        .AndShareBindingWith<IDeclaredAge>();
    BindConcreteType<GDPRDataManager>().AndShareBindingWith<IGDPRConsent>();
}

}  // namespace Tallow
