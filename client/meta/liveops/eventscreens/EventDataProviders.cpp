#include "client/meta/liveops/eventscreens/EventModel.h"
#include "client/meta/liveops/eventscreens/EventPopupManager.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Provides the first running event as "SunflowerEvent".
class EventDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _eventController);

    void Initialize() override {
        _event = AddModel(NewModel<EventModel>("SunflowerEvent"));
        Subscribe<&EventDataProvider::UpdateEventInfo>(_eventController->EventInfoUpdated, this);
        UpdateEventInfo();
    }

    void UpdateEventInfo() { _event->SetValue(_eventController->FindEvent(EventType::Sunflower)); }

    EventController* _eventController = nullptr;
    ModelRef<EventModel> _event;
};
AUTHORED(EventDataProvider, UIDataProviderBase);

// Provides the texts of the popup that appears when an event has begun. Tells the EventPopupManager when the
// popup closes.
class EventStartDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _popups, _navigationService);

    void Initialize() override {
        Subscribe<&EventStartDataProvider::OnTransition>(_navigationService->NavTransitionBegin, this);
        const EventPopupData& data = _popups->EventStartPopupData();
        AddModel(StringModel::Create("EventStartTitleText", data.TitleText));
        AddModel(StringModel::Create("EventStartDescriptionText", data.DescriptionText));
    }

    void OnTransition(std::string_view transitionName) {
        if (transitionName == "hide_event_start_popup") _popups->HideEventStartPopup();
    }

    EventPopupManager* _popups = nullptr;
    INavigationService* _navigationService = nullptr;
};
AUTHORED(EventStartDataProvider, UIDataProviderBase);

// Provides the texts of the popup that appears when an event has ended.
class EventEndDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _popups);

    void Initialize() override {
        AddModel(StringModel::Create("EventEndTitleText", _popups->EventEndPopupData().TitleText));
        AddModel(
            StringModel::Create("EventEndDescriptionText", _popups->EventEndPopupData().DescriptionText));
    }

    const EventPopupManager* _popups = nullptr;
};
AUTHORED(EventEndDataProvider, UIDataProviderBase);

// Closes an event's details when the event ends. Tells the EventPopupManager whenever the details are closed.
class EventInfoDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _popups, _navigationService);

    void Initialize() override {
        AddActionListener<&EventInfoDataProvider::OnEventEnded>("EventHasEnded", this);
        AddActionListener<&EventInfoDataProvider::OnClose>("close_event_info", this);
    }

    void OnEventEnded() { _navigationService->HandleNavigationRequest("hide_event_info"); }
    void OnClose() { _popups->HideEventInfo(); }

    EventPopupManager* _popups = nullptr;
    INavigationService* _navigationService = nullptr;
};
AUTHORED(EventInfoDataProvider, UIDataProviderBase);

}  // namespace Tallow
