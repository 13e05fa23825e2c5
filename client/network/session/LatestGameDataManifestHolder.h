#pragma once

#include <memory>
#include <string>
#include "client/foundation/injection/Object.h"

class DeploymentManifest;

namespace Tallow {

// The game data that the server names now, and whether that is still what it named first in this boot.
class LatestGameDataManifestHolder final : public Larkhill::Object {
  public:
    const DeploymentManifest* LatestGameDataManifest() const { return _latest.get(); }  // until the next one
    void HandleSessionGameState(const DeploymentManifest& manifest);
    bool IsGameDataOutOfDate() const;

  private:
    std::shared_ptr<const DeploymentManifest> _latest;
    std::string _initialGameDataVersion;
};

}  // namespace Tallow
