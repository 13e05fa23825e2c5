#pragma once

#include <vector>

#include "client/FakeServerPersistence.proto.h"
#include "client/meta/liveops/toasts/ToastModel.h"

namespace Tallow {

class GameDataModelProvider;

// The rewards that a toast shows. Rewards of the same kind are added up.
class GiftsToastData final : public ISpecificToastData {
  public:
    explicit GiftsToastData(const GameDataModelProvider& units) : _units(units) {}

    void Add(const RewardDefinitionNova& reward);
    bool IsEmpty() const { return _rewards.empty(); }
    ModelRef<ToastModel> CreateModel(const ToastInfo& toast) const override;

  private:
    const GameDataModelProvider& _units;
    std::vector<RewardDefinitionNova> _rewards;
};

}  // namespace Tallow
