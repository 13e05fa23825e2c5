#pragma once

#include "client/sdkbridge/core/KestrelValue.h"
#include "client/sdkbridge/lagoon/KestrelBridge_LagoonActionProvider.h"
#include "sdk/kestrel_api.h"

// Asks the live-ops service which messages, offers and ads the player should see.
namespace Tallow::KestrelBridge_LagoonService {

using AssetResolution = KestrelAssetResolution;
using RequestCallback = Larkhill::Action<const LagoonTriggerHandle&, const KestrelErrorHandle&>;

void setEnvironment(const std::string& environment);
void SetGovernanceId(const std::string& governanceId);
// The provider stays registered until it is destroyed or the client is reset.
void RegisterProvider(const std::string& actionType, const OptionalText& actionSubType,
                      KestrelBridge_LagoonActionProvider& provider);

// Asks the live-ops service which actions (messages, offers and ads) it has chosen for each trigger. Calls
// `callback` once for each trigger.
void RequestTriggers(const std::vector<std::string>& triggerIds, const KestrelTextMap& gameVariables,
                     const std::vector<AssetResolution>& assetResolutions, RequestCallback callback);
void RequestTrigger(const std::string& triggerId, const KestrelTextMap& gameVariables,
                    AssetResolution assetResolution, RequestCallback callback);

}  // namespace Tallow::KestrelBridge_LagoonService
