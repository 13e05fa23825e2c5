#pragma once

#include "client/meta/liveops/events/EventController.h"
#include "client/ui/binders/TimeModels.h"
#include "client/ui/models/ListModelCollection.h"

namespace Tallow {

class GameDataModelProvider;

// The model of an event for the screens: its progress, times and texts, and "Milestones" with "Rewards".
class EventModel final : public TallowModelBase {
    INJECTABLE();

  public:
    explicit EventModel(std::string_view name);

    void SetValue(const std::optional<FullEventInfo>& info);
    bool IsActive() const { return _isEventActive->AsBool(); }

  private:
    void SetMilestones(const FullEventInfo& info);

    const GameDataModelProvider* _gameData = nullptr;

    ModelRef<BoolModel> _isEventActive;
    ModelRef<DateTimeModel> _startTime, _endTime;
    ModelRef<IntModel> _progress, _maxProgress, _milestonesCompleted;
    ModelRef<FloatModel> _progressPercent;
    ModelRef<ListModelCollection> _milestones;
    ModelRef<StringModel> _titleText, _descriptionText;
};

}  // namespace Tallow
