#include "client/meta/economy/CoinConfigDefinitionProvider.h"

#include "client/config/gamedata/GameDataModelProvider.h"
#include "playerInventory/schemas/shared/CoinsConfig.proto.h"

namespace Tallow {

INJECT_FIELDS(CoinConfigDefinitionProvider, Larkhill::Object, _gameDataModelProvider)

int32_t CoinConfigDefinitionProvider::RefillLivesCost() const { return Config().RefillLivesCost(); }
int32_t CoinConfigDefinitionProvider::PointOfLossContinueCost() const {
    return Config().PointOfLossContinueCost();
}
int32_t CoinConfigDefinitionProvider::BaseEarnedForBattleWin() const {
    return Config().BaseEarnedForBattleWin();
}

const grovenova::CoinsConfig& CoinConfigDefinitionProvider::Config() const {
    const auto& config = _gameDataModelProvider->Model().CoinsConfig;
    return config ? *config : grovenova::CoinsConfig::default_instance();
}

}  // namespace Tallow
