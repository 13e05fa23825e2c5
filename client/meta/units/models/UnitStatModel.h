#pragma once

#include "client/meta/units/info/IUnitInfo.h"
#include "client/ui/core/ModelBase.h"

namespace Tallow {

class GameDataModelProvider;
class ListModelCollection;
class ThreatVectorCollectionModel;

// The model of one stat: "DisplayName", "Value", "UpgradeDelta", "Icon" and "StatGrowthDependsOn".
class UnitStatModel final : public TallowModelBase {
  public:
    explicit UnitStatModel(const UnitStatInfo& stat);
};

// Functions that fill the lists that PlantModel and ZombieModel have in common. Each call replaces the
// contents of its list.
namespace UnitModelLists {
void UpdateStats(ListModelCollection& list, const UnitStatInfoList& stats);
void UpdateThreatVectors(ThreatVectorCollectionModel& list, const IUnitInfo& unit,
                         const GameDataModelProvider& gameData);
}  // namespace UnitModelLists

}  // namespace Tallow
