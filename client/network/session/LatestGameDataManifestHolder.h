#pragma once

#include <memory>
#include <string>
#include "client/foundation/injection/Object.h"

class DeploymentManifest;

namespace Tallow {

// Keeps the latest manifest of the game data that the server has sent. Also knows whether the game data has
// changed since the first manifest of this boot.
class LatestGameDataManifestHolder final : public Larkhill::Object {
  public:
    // The pointer is valid until the server sends a manifest again.
    const DeploymentManifest* LatestGameDataManifest() const { return _latest.get(); }
    void HandleSessionGameState(const DeploymentManifest& manifest);
    bool IsGameDataOutOfDate() const;

  private:
    std::shared_ptr<const DeploymentManifest> _latest;
    std::string _initialGameDataVersion;
};

}  // namespace Tallow
