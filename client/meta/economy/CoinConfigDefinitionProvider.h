#pragma once

#include <cstdint>

#include "client/foundation/injection/Object.h"

namespace grovenova {
class CoinsConfig;
}

namespace Tallow {

class GameDataModelProvider;

// What things cost in coins, and what a win earns.
class ICoinConfigDefinitionProvider {
  public:
    virtual int32_t RefillLivesCost() const = 0;
    virtual int32_t PointOfLossContinueCost() const = 0;
    virtual int32_t BaseEarnedForBattleWin() const = 0;
};

// Reads them from the game data at each question.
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
