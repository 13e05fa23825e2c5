#include "client/meta/liveops/ads/AdUtils.h"

#include <algorithm>

#include "client/foundation/util/EnumUtil.h"

namespace Tallow {

void ExpectedAdSequence::PopulateExpectedSequence() {
    _states = Larkhill::EnumUtil::GetValuesArray<AdState>();
}

bool ExpectedAdSequence::IsInSequence(AdState state) const { return std::ranges::count(_states, state) > 0; }

void ExpectedAdSequence::RemoveAdStatesFromSequence(const std::vector<AdState>& states) {
    for (AdState state : states)
        std::erase(_states, state);
}

}  // namespace Tallow
