#pragma once

#include <functional>

#include "client/meta/liveops/ads/AdController.h"
#include "client/sdkbridge/lagoon/KestrelBridge_LagoonActionProvider.h"

namespace Tallow {

class AdControllerFactory;

// Passes each action of the SDK to the ad controller for its kind, and reports the result to the SDK.
class LagoonMobileStandardActionProvider final : public KestrelBridge_LagoonActionProvider {
    INJECTABLE();

  public:
    AdStateChangedDelegate AdStateChanged;  // the callback of the current request
    // Returns false if the screen that made the current request has closed. Its video is then not played,
    // because the player would get nothing for watching it.
    std::function<bool()> IsWanted;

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
