#include "client/meta/economy/energy/EnergyModule.h"

#include "client/meta/economy/energy/EnergyApi.h"
#include "client/meta/economy/energy/EnergyController.h"
#include "client/meta/economy/energy/EnergyDataSource.h"

namespace Tallow {

void EnergyModule::Configure() {
    BindConcreteType<EnergyStaticDataProvider>();
    BindConcreteType<EnergyDataSource>();
    BindInterfaceFromTo<IGameStateParser, EnergyGameStateParser>(Scope::SINGLETON, "EnergyGameState");
    BindInterfaceFromTo<IEnergyApi, EnergyApiV2>();
    BindConcreteType<EnergyController>();
}

}  // namespace Tallow
