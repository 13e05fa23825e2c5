#pragma once

#include "client/foundation/injection/Object.h"
#include "client/meta/units/info/IUnitInfo.h"
#include "shared/meta/PlantStatDefinition.proto.h"

namespace Tallow {

class CompactNumberFormatManager;
struct StatValues;

namespace UnitStatDefinitionProvider {
// Returns the definition of a stat in the shared game data. For an unknown alias, returns a definition
// without a title.
const PlantStatDefinition& GetStatDefinition(std::string_view statAlias);
}  // namespace UnitStatDefinitionProvider

// Formats the stats of a unit as texts in the player's language.
class UnitStatInfoFactory final : public Larkhill::Object {
    INJECTABLE();

  public:
    using Aliases = google::protobuf::RepeatedPtrField<std::string>;

    UnitStatInfo Create(const std::string& statAlias, const IUnitInfo& unit, int32_t level) const;
    UnitStatInfoList CreateList(const Aliases& statAliases, const IUnitInfo& unit, int32_t level) const;

  private:
    std::string Format(const std::string& locId, const StatValues& values) const;
    std::string FormatChange(const std::string& locId, const StatValues& change) const;

    const ILocalizationManager* _localization = nullptr;
    const CompactNumberFormatManager* _numbers = nullptr;
};

}  // namespace Tallow
