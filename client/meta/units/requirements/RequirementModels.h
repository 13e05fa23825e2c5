#pragma once

#include "client/meta/units/requirements/RequirementStatuses.h"
#include "client/ui/models/ListModelCollection.h"
#include "client/ui/models/PrimitiveModels.h"

namespace Tallow {

// One row of a RequirementsSetModel: "RequirementMessage" and "RequirementFulfilled".
class RequirementModel final : public TallowModelBase {
  public:
    explicit RequirementModel(const std::string& message) {
        AddModel(StringModel::Create("RequirementMessage", message));
    }

    void SetRequirementFulfilled(bool isFulfilled);

  private:
    ModelRef<BoolModel> _isFulfilled = AddModel(BoolModel::Create("RequirementFulfilled"));
};

// A set of requirements: its rows as "Requirements", and "AllRequirementsFulfilled". SetRequirementsFulfilled
// expects the statuses in the order of the rows.
class RequirementsSetModel final : public TallowModelBase {
  public:
    RequirementsSetModel(std::string_view name, const LocalizedRequirementMessages& messages);

    bool AllRequirementsFulfilled() const { return _areAllFulfilled->AsBool(); }
    void SetRequirementsFulfilled(const RequirementsFulfilledStatuses& statuses);
    void SetAllRequirementsFulfilled(bool areFulfilled);

  private:
    ModelRef<BoolModel> _areAllFulfilled = AddModel(BoolModel::Create("AllRequirementsFulfilled"));
    ModelRef<ListModelCollection> _rows = AddModel(ListModelCollection::Create("Requirements"));
};

}  // namespace Tallow
