#include "client/meta/economy/EconomyModule.h"

#include "client/meta/economy/CoinConfigDefinitionProvider.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "client/meta/economy/PlayerLivesDataManager.h"

namespace Tallow {

void EconomyModule::Configure() {
    BindInterfaceFromTo<ICoinConfigDefinitionProvider, CoinConfigDefinitionProvider>();
    BindInterfaceFromTo<IPlayerInventoryDataManager, PlayerInventoryDataManager>();
    BindInterfaceFromTo<IPlayerLivesDataManager, PlayerLivesDataManager>();
}

}  // namespace Tallow
