#include "client/meta/units/chatter/PointOfLossTipSelector.h"

#include "client/combat/definition/EndCombatConfig.h"
#include "client/foundation/log/TallowLog.h"
#include "content/meta/MetaContent.h"
#include "shared/dto/SharedGameData.proto.h"
#include "shared/meta/PlantDetailDefinition.proto.h"
#include "shared/meta/ZombieDetailDefinition.proto.h"

namespace Tallow {

namespace {

// Returns the tip with this id, or null. If several tips have this id, returns the last one.
const PointOfLossTipDefinition* FindTip(int32_t id) {
    const PointOfLossTipsConfiguration& config = MetaContent::Get().PointOfLossTipsConfiguration();
    const PointOfLossTipDefinition* found = nullptr;
    for (const auto* tips : {&config.GenericTips(), &config.UnitSpecificTips()})
        for (const PointOfLossTipDefinition& tip : *tips)
            if (tip.Id() == id) found = &tip;
    return found;
}

}  // namespace

auto PointOfLossTipSelector::SelectTip(const EndCombatConfig& battle) -> const Tip* {
    if (!MetaContent::Get().HasPointOfLossTipsConfiguration()) {
        TallowLog::Error(LogCategory::Gameplay, "PointOfLossTipsConfiguration is missing");
        return nullptr;
    }
    if (_preSelectedTip) return std::exchange(_preSelectedTip, nullptr);

    const PointOfLossTipsConfiguration& config = MetaContent::Get().PointOfLossTipsConfiguration();
    _drawBag.Reset(IsAlwaysSelectingTip ? 0 : config.ShowNoTipWeight());
    for (const Tip& tip : config.GenericTips())
        AddIfValid(tip, battle);
    // Read the units' details from the content, because only the full boot fills the ZombieDataManager.
    AddTipsOf(battle.AllPlantsInGame, MetaContent::Get().PlantDetailDatabase().PlantDetails(), battle);
    AddTipsOf(battle.SpawnedZombies, MetaContent::Get().ZombieDetailDatabase().ZombieDetails(), battle);
    return _drawBag.Draw();
}

void PointOfLossTipSelector::AddTipsOf(const std::set<int32_t>& unitIds, const auto& details,
                                       const EndCombatConfig& battle) {
    for (int32_t unitId : unitIds)
        for (const auto& detail : details) {
            if (detail.Id() != unitId) continue;
            for (int32_t tipId : detail.PointOfLossTipIds())
                if (const Tip* tip = FindTip(tipId)) AddIfValid(*tip, battle);
        }
}

void PointOfLossTipSelector::AddIfValid(const Tip& tip, const EndCombatConfig& battle) {
    if (battle.TownLevel < tip.MinimumPlayerLevel() || battle.TownLevel > tip.MaximumPlayerLevel()) return;
    for (const auto& constraint : tip.UnitConstraints())
        if (battle.AllUnitsInGame.contains(constraint.UnitId()) != constraint.IsInStage()) return;
    _drawBag.Add(tip);
}

}  // namespace Tallow
