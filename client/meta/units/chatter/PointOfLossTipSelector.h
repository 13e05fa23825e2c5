#pragma once

#include <set>

#include "client/foundation/injection/Object.h"
#include "client/meta/units/chatter/WeightedDrawBag.h"
#include "shared/meta/PointOfLossTipsConfiguration.proto.h"

namespace Tallow {

struct EndCombatConfig;

// After a lost battle, chooses a random tip: a generic tip, a tip for one of the battle's units, or none.
class PointOfLossTipSelector final : public Larkhill::Object {
  public:
    using Tip = PointOfLossTipDefinition;

    bool IsAlwaysSelectingTip = false;

    const Tip* SelectTip(const EndCombatConfig& battle);
    void SetNextSelectedTip(const Tip* tip) { _preSelectedTip = tip; }
    void ToggleAlwaysShowTip() { IsAlwaysSelectingTip = !IsAlwaysSelectingTip; }
    std::string BuildPreviousRollDetails() const { return _drawBag.BuildPreviousRollDetails(); }

  private:
    void AddIfValid(const Tip& tip, const EndCombatConfig& battle);
    void AddTipsOf(const std::set<int32_t>& unitIds, const auto& details, const EndCombatConfig& battle);

    WeightedDrawBag<Tip> _drawBag;
    const Tip* _preSelectedTip = nullptr;
};

}  // namespace Tallow
