#pragma once

#include <string>
#include <vector>

#include "client/meta/liveops/ads/AdController.h"

namespace Tallow {

namespace AdUtils {

constexpr bool IsPlatformSupportsAds() { return true; }
constexpr bool IsPlatformSupportsInterstitialAds() { return true; }
constexpr bool IsPlatformSupportsVideoAds() { return true; }

}  // namespace AdUtils

// Used to test an ad network. It lists the ad states that the network should report, but has not reported
// yet.
class ExpectedAdSequence {
  public:
    void PopulateExpectedSequence();
    void ClearExpectedSequence() { _states.clear(); }
    bool IsSequenceEmpty() const { return _states.empty(); }
    bool IsInSequence(AdState state) const;
    void RemoveAdStatesFromSequence(const std::vector<AdState>& states);

  private:
    std::vector<AdState> _states;
};

}  // namespace Tallow
