#pragma once

#include "client/meta/units/plants/PlantInfo.h"
#include "client/meta/units/requirements/RequirementStatuses.h"
#include "client/meta/units/showcase/UnitAnimationModel.h"
#include "engine/math/Color.h"

namespace Tallow {

enum class PlantUpgradableStatus : int32_t { CanUpgrade, NeedsSeeds, NeedsCoins };
ENUM_NAMES(PlantUpgradableStatus, CanUpgrade, NeedsSeeds, NeedsCoins)

// The model of a plant's card. Most of its children are the rows of the table in PlantModel.cpp. Each of
// these is created when it is first asked for, and keeps its default value while the card has no PlantInfo.
class PlantModel final : public IUnitAnimationModel {
  public:
    PlantModel(std::string_view name, const PlantInfo* info, bool inTeam);

    const PlantInfo* Info() const { return _info; }
    void SetValue(const PlantInfo* info);  // null: changes nothing
    void ResetUnit();                      // removes the unit's puppet from the screen

    int32_t PlantId() const { return _info ? _info->UnitId() : 0; }
    std::string Alias() const { return _info ? _info->Alias() : ""; }
    bool InTeam() const { return _inTeam; }
    bool IsHighlighted() const { return _isHighlighted; }
    void SetHighlighted(bool isHighlighted);
    bool IsLoaner() const { return _isLoaner; }
    void SetAsLoanerPlant(bool isLoaner);
    void SetColor(Engine::Color color);

    RequirementFulfillmentStatus PreBattleRequirementsStatus() const { return _fulfillment->Get(); }
    RequirementSuggestionStatus SuggestionStatus() const { return _suggestion->Get(); }
    int32_t SuggestionPriority() const { return _suggestionPriority->AsInt(); }
    void SetRequirementStatuses(const PlantRequirementStatus& status);

    // Both functions make the card show other levels than the plant's own, until the next SetValue.
    // SetLevelOverrides doesn't change a level whose argument is 0.
    void SetLevelOverrides(int32_t plantLevel, int32_t tacobilityLevel, int32_t plantFoodLevel);
    void SetLevels(int32_t plantLevel, int32_t tacobilityLevel, int32_t plantFoodLevel);

  private:
    template <class Model>
    Model& Child(std::string_view key);  // creates the child if necessary

    const PlantInfo* _info;
    const bool _inTeam;
    bool _isHighlighted = false, _isLoaner = false;
    std::vector<std::pair<size_t, ModelRef<ModelBase>>> _madeChildren;  // each with its row in PlantKeys()

    ModelRef<EnumModel<RequirementFulfillmentStatus>> _fulfillment;
    ModelRef<EnumModel<RequirementSuggestionStatus>> _suggestion;
    ModelRef<IntModel> _suggestionPriority;
};

}  // namespace Tallow
