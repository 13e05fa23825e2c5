#pragma once

#include "client/meta/liveops/ads/AdController.h"
#include "client/sdkbridge/lagoon/KestrelBridge_LagoonActionProvider.h"

namespace Tallow {

class AdControllerFactory;

// Serves the SDK's actions with the ad controller of their kind, and tells the SDK what came of it.
class LagoonMobileStandardActionProvider final : public KestrelBridge_LagoonActionProvider {
    INJECTABLE();

  public:
    AdStateChangedDelegate AdStateChanged;  // of whoever has made the request that runs

    void Load(const LagoonActionHandle& action, LoadCallback loadCallback) override;
    void Run(const LagoonActionHandle& action, RunCallback runCallback) override;

  private:
    KestrelErrorHandle TranslateLoadResult(const LagoonActionHandle& action, LagoonActionType type,
                                           LagoonError error);
    void ReportRunStep(const LagoonActionHandle& action, const RunCallback& runCallback,
                       LagoonActionType type, LagoonError error);

    const AdControllerFactory* _adControllerFactory = nullptr;
};

}  // namespace Tallow
