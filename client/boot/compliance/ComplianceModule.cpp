#include "client/boot/compliance/ComplianceModule.h"

#include "client/boot/compliance/BootModel.h"
#include "client/boot/compliance/GDPRDataManager.h"
#include "client/boot/compliance/KestrelAgeComplianceWrapper.h"
#include "client/boot/compliance/PlayerBanManager.h"

namespace Tallow {

void ComplianceModule::Configure() {
    BindConcreteType<BootModel>();
    BindInterfaceFromTo<IAgeCompliance, KestrelAgeComplianceWrapper>()
        .AndShareBindingWith<IPlayerAge>()
        .AndShareBindingWith<IDeclaredAge>();
    BindConcreteType<GDPRDataManager>().AndShareBindingWith<IGDPRConsent>();
    BindInterfaceFromTo<IGameStateParser, PlayerBanManager>(Scope::SINGLETON, "TosGameState")
        .AndShareBindingWith<PlayerBanManager>()
        .AndShareBindingWith<IBanEnforcement>();
}

}  // namespace Tallow
