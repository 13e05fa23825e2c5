#pragma once

#include "client/network/calls/GameServerCallContext.h"
#include "client/ui/models/PrimitiveModels.h"

namespace Tallow {

// The latest status of the server calls with one GameServerCallApiAlias. Its children are "IsInProgress",
// "SucceededTrigger" and "FailedTrigger". A trigger changes its value whenever a call succeeds or fails.
class NetworkCallStatusModel final : public ModelBase {
  public:
    explicit NetworkCallStatusModel(std::string_view name)
        : ModelBase(name),
          _isInProgress(AddModel(BoolModel::Create("IsInProgress"))),
          _succeededTrigger(AddModel(BoolModel::Create("SucceededTrigger"))),
          _failedTrigger(AddModel(BoolModel::Create("FailedTrigger"))) {}

    void SetStatus(NetworkCallStatus status) {
        _isInProgress->SetValue(status == NetworkCallStatus::InProgress);
        if (status == NetworkCallStatus::Succeeded) _succeededTrigger->ToggleValue();
        if (status == NetworkCallStatus::Failed) _failedTrigger->ToggleValue();
    }

    int32_t InProgressBinderCount() const { return _isInProgress->BinderCount(); }

  private:
    ModelRef<BoolModel> _isInProgress, _succeededTrigger, _failedTrigger;
};

}  // namespace Tallow
