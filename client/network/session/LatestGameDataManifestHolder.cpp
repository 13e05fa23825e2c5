#include "client/network/session/LatestGameDataManifestHolder.h"

#include "DeploymentManifest.proto.h"

namespace Tallow {

void LatestGameDataManifestHolder::HandleSessionGameState(const DeploymentManifest& manifest) {
    if (!_latest) _initialGameDataVersion = manifest.id();
    _latest = std::make_shared<DeploymentManifest>(manifest);
}

bool LatestGameDataManifestHolder::IsGameDataOutOfDate() const {
    return _latest && _latest->id() != _initialGameDataVersion;
}

}  // namespace Tallow
