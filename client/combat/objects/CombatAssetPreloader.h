#pragma once

#include "client/foundation/injection/Object.h"

namespace Tallow {

class IAssetManager;
class INamedValueService;

// Loads what all battles share while the player is still in the hub.
class CombatAssetPreloader final : public Larkhill::Object {
    INJECTABLE();

  public:
    void StartPreloading();

  private:
    IAssetManager* _assetManager = nullptr;
    INamedValueService* _namedValueService = nullptr;
};

}  // namespace Tallow
