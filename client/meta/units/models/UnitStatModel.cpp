#include "client/meta/units/models/UnitStatModel.h"

#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/meta/units/traits/ThreatVectors.h"
#include "client/ui/binders/ImageModels.h"
#include "client/ui/models/EnumModel.h"
#include "combat/schemas/shared/ThreatVectorDefinition.proto.h"

namespace Tallow {

UnitStatModel::UnitStatModel(const UnitStatInfo& stat) {
    AddModel(StringModel::Create("DisplayName", stat.DisplayName, true));
    AddModel(StringModel::Create("Value", stat.ValueDisplay));
    AddModel(StringModel::Create("UpgradeDelta", stat.ValueDeltaDisplay));
    AddModel(SimpleImageModel::Create("Icon", stat.Icon));
    AddModel(EnumModel<StatGrowthDependsOn>::Create("StatGrowthDependsOn", stat.StatGrowthDependsOn));
}

void UnitModelLists::UpdateStats(ListModelCollection& list, const UnitStatInfoList& stats) {
    list.Clear();
    for (const UnitStatInfo& stat : stats)
        list.Add(NewModel<UnitStatModel>(stat));
}

void UnitModelLists::UpdateThreatVectors(ThreatVectorCollectionModel& list, const IUnitInfo& unit,
                                         const GameDataModelProvider& gameData) {
    list.Clear();
    for (int32_t id : unit.ThreatVectorIds())
        if (const ThreatVectorDefinition* threat = gameData.GetThreatVectorDefinition(id))
            list.AddThreatVector(NewModel<ThreatVectorModel>(threat->Alias()));
}

}  // namespace Tallow
