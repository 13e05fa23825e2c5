#include "client/boot/compliance/ComplianceModule.h"

#include "client/boot/compliance/agegate/AgeGateSteps.h"
#include "client/boot/compliance/agegate/AgeGateUiData.h"
#include "client/boot/compliance/BootModel.h"
#include "client/boot/compliance/BootScreenOpener.h"
#include "client/boot/compliance/GDPRDataManager.h"
#include "client/boot/compliance/KestrelAgeComplianceWrapper.h"
#include "client/boot/compliance/PlayerBanManager.h"
#include "client/boot/compliance/ShowGDPRPromptInitializable.h"

namespace Tallow {

void ComplianceModule::Configure() {
    BindConcreteType<BootModel>();
    BindInterfaceFromTo<IAgeCompliance, KestrelAgeComplianceWrapper>()
        .AndShareBindingWith<IPlayerAge>()
        .AndShareBindingWith<IDeclaredAge>();
    BindConcreteType<BootScreenOpener>();
    BindConcreteType<BlockUntilCorvaneEnvironmentReadyInitializable>();
    BindConcreteType<BlockUntilAgeComplianceStatusIsAvailable>();
    BindConcreteType<LoadAgeGateUiDataIntializable>();
    BindConcreteType<ShowAgeGateInitializable>();
    BindConcreteType<ShowAgeNonComplianceErrorInitializable>();
    BindConcreteType<AgeGateUiDataProvider>();
    BindConcreteType<ShowGDPRPromptInitializable>();
    BindConcreteType<GDPRDataManager>().AndShareBindingWith<IGDPRConsent>();
    BindInterfaceFromTo<IGameStateParser, PlayerBanManager>(Scope::SINGLETON, "TosGameState")
        .AndShareBindingWith<PlayerBanManager>()
        .AndShareBindingWith<IBanEnforcement>();
}

}  // namespace Tallow
