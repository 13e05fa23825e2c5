#include "client/meta/liveops/eventscreens/EventModel.h"

#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/meta/liveops/events/EventMilestones.h"
#include "client/meta/liveops/rewards/SimpleRewardModel.h"
#include "event/schemas/shared/EventConfig.proto.h"
#include "store/schemas/shared/StoreConfig.proto.h"

namespace Tallow {

namespace {

// The model of a milestone on the event's progress bar.
class EventMilestoneMarkerModel final : public TallowModelBase {
  public:
    EventMilestoneMarkerModel(const grovenova::EventMilestoneReward& milestone, const FullEventInfo& info,
                              const GameDataModelProvider& units)
        : TallowModelBase("") {
        const auto number = static_cast<float>(milestone.Progress());
        const bool isCompleted = info.Progress >= milestone.Progress();
        AddModel(FloatModel::Create("Number", number));
        AddModel(FloatModel::Create("Position", number / static_cast<float>(info.MaxProgress())));
        AddModel(BoolModel::Create("IsCompleted", isCompleted));
        AddModel(BoolModel::Create("RewardClaimed", isCompleted && !info.HasUnclaimedRewards));
        auto lines = AddModel(ListModelCollection::Create("Rewards"));
        for (const grovenova::Reward& reward : milestone.Rewards())
            if (const auto paid = EventMilestones::CreateRewardDboFromRewardConfig(reward))
                lines->Add(SimpleRewardModel::Of(*paid, units));
    }
};

}  // namespace

INJECT_FIELDS(EventModel, TallowModelBase, _gameData)

EventModel::EventModel(std::string_view name) : TallowModelBase(name) {
    _isEventActive = AddModel(BoolModel::Create("IsEventActive"));
    _startTime = AddModel(DateTimeModel::Create("StartTime", TimeConversion::SafeInvalidTime));
    _endTime = AddModel(DateTimeModel::Create("EndTime", TimeConversion::SafeInvalidTime));
    _progress = AddModel(IntModel::Create("Progress"));
    _maxProgress = AddModel(IntModel::Create("MaxProgress"));
    _progressPercent = AddModel(FloatModel::Create("ProgressPercent"));
    _milestones = AddModel(ListModelCollection::Create("Milestones"));
    _milestonesCompleted = AddModel(IntModel::Create("MilestonesCompleted"));
    _titleText = AddModel(StringModel::Create("TitleText"));
    _descriptionText = AddModel(StringModel::Create("DescriptionText"));
}

void EventModel::SetValue(const std::optional<FullEventInfo>& info) {
    _isEventActive->SetValue(info && info->HasSeenStartPopup && !info->HasCompletedEvent());
    _startTime->SetValue(info ? info->StartTime : TimeConversion::SafeInvalidTime);
    _endTime->SetValue(info ? info->EndTime : TimeConversion::SafeInvalidTime);
    _progress->SetValue(info ? info->Progress : 0);
    _maxProgress->SetValue(info ? info->MaxProgress() : 0);
    _progressPercent->SetValue(info ? _progress->AsFloat() / _maxProgress->AsFloat() : 0);
    _titleText->SetValue(info ? info->EventDefinition->Presentation().EventTitle() : "");
    _descriptionText->SetValue(info ? info->EventDefinition->Presentation().EventDescription() : "");
    _milestones->Clear();
    if (info)
        SetMilestones(*info);
    else
        _milestonesCompleted->SetValue(0);
}

void EventModel::SetMilestones(const FullEventInfo& info) {
    int32_t completed = 0;
    for (const grovenova::EventMilestoneReward& milestone : info.EventDefinition->Contents().Rewards()) {
        _milestones->Add(NewModel<EventMilestoneMarkerModel>(milestone, info, *_gameData));
        if (info.Progress >= milestone.Progress()) ++completed;
    }
    _milestonesCompleted->SetValue(completed);
}

}  // namespace Tallow
