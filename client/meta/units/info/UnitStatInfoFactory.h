#pragma once

#include "client/foundation/injection/Object.h"
#include "client/meta/units/info/IUnitInfo.h"
#include "shared/meta/PlantStatDefinition.proto.h"

namespace Tallow {

class CompactNumberFormatManager;
struct StatValues;

namespace UnitStatDefinitionProvider {
// From the shared game data; one without a title for an alias that is not there.
const PlantStatDefinition& GetStatDefinition(std::string_view statAlias);
}  // namespace UnitStatDefinitionProvider

// Puts a unit's numbers into the words of the player's language.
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
