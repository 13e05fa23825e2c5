#pragma once

#include <cstdint>

#include "client/foundation/injection/Object.h"

namespace grovenova {
class Offer;
class StoreConfig;
}  // namespace grovenova
namespace Tallow {
class GameDataModelProvider;
}

namespace GroveNova {

// Finds the offers for coins in the game data. If several offers have the same id, or several mappings the
// same unit, the first one counts.
class OfferDatabase final : public Larkhill::Object {
    INJECTABLE();

  public:
    const grovenova::Offer* TryGetOfferForBoost(int32_t unitId) const;
    const grovenova::Offer* TryGetOffer(int32_t offerId) const;

  private:
    const grovenova::StoreConfig& Config() const;

    const Tallow::GameDataModelProvider* _gameData = nullptr;
};

}  // namespace GroveNova
