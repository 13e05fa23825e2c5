#include "client/meta/units/requirements/RequirementModels.h"

namespace Tallow {

void RequirementModel::SetRequirementFulfilled(bool isFulfilled) {
    _isFulfilled->SetValue(isFulfilled);
    OnPropertyChanged();
}

RequirementsSetModel::RequirementsSetModel(std::string_view name,
                                           const LocalizedRequirementMessages& messages)
    : TallowModelBase(name) {
    for (const LocalizedRequirementMessage& message : messages)
        _rows->Add(NewModel<RequirementModel>(message.Message));
}

void RequirementsSetModel::SetRequirementsFulfilled(const RequirementsFulfilledStatuses& statuses) {
    const auto& results = statuses.AreIndividualRequirementsFulfilled;
    _areAllFulfilled->SetValue(statuses.AreAllRequirementsFulfilled);
    for (int i = 0; i < _rows->Count() && i < std::ssize(results); ++i)
        _rows->ItemAs<RequirementModel>(i)->SetRequirementFulfilled(results[i].IsFulfilled);
    OnPropertyChanged();
}

void RequirementsSetModel::SetAllRequirementsFulfilled(bool areFulfilled) {
    SetRequirementsFulfilled(
        {areFulfilled, std::vector(_rows->Count(), LocalizedRequirementFulfilled{0, areFulfilled})});
}

}  // namespace Tallow
