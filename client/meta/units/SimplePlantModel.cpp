#include "client/meta/units/SimplePlantModel.h"

#include "client/meta/units/info/IUnitInfo.h"
#include "client/ui/binders/ImageModels.h"
#include "client/ui/tooltips/TooltipContentModel.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"

namespace Tallow {

SimplePlantModel::SimplePlantModel(std::string_view modelName, const UnitDefinition& definition)
    : TallowModelBase(modelName), _definition(definition) {
    AddModel(IntModel::Create("PlantId", PlantId()));
    AddModel(IntModel::Create("SunCost", SunCost()));
    AddModel(StringModel::Create("Alias", Alias()));
    AddModel(SimpleImageModel::Create("PlantPortrait", UnitInfoUtils::GetPortrait(Alias())));
    AddModel(NewModel<TooltipContentModel>("Tooltip", UnitInfoUtils::GetUnitNameLocId(Alias()),
                                           UnitInfoUtils::LocIdOf("UNIT_TOOLTIP_", Alias())));
}

const std::string& SimplePlantModel::Alias() const { return _definition.Alias(); }
const std::string& SimplePlantModel::PlantName() const { return _definition.Name(); }
int32_t SimplePlantModel::PlantId() const { return _definition.Id(); }
int32_t SimplePlantModel::SunCost() const {
    return static_cast<int32_t>(_definition.UnitProperties().Plant().SunCost());
}

}  // namespace Tallow
