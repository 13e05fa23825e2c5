#pragma once

#include <cstdint>

#include "client/foundation/injection/Object.h"

namespace grovenova {
class CoinsConfig;
}

namespace Tallow {

class GameDataModelProvider;

// Prices that are paid in coins, and the coins that a win earns.
class ICoinConfigDefinitionProvider {
  public:
    virtual int32_t RefillLivesCost() const = 0;
    virtual int32_t PointOfLossContinueCost() const = 0;
    virtual int32_t BaseEarnedForBattleWin() const = 0;
};

// Reads the values from the game data at each call.
class CoinConfigDefinitionProvider final : public Larkhill::Object, public ICoinConfigDefinitionProvider {
    INJECTABLE();

  public:
    int32_t RefillLivesCost() const override;
    int32_t PointOfLossContinueCost() const override;
    int32_t BaseEarnedForBattleWin() const override;

  private:
    const grovenova::CoinsConfig& Config() const;

    const GameDataModelProvider* _gameDataModelProvider = nullptr;
};

}  // namespace Tallow
