#include "client/meta/liveops/eventscreens/EventPopupManager.h"

#include "client/ui/stately/INavigationService.h"

namespace Tallow {

INJECT_FIELDS(EventPopupManager, Larkhill::Object, _navigationService)

void EventPopupManager::ShowEventStartPopup(EventPopupData data, Larkhill::Callback<> onClose) {
    _startData = std::move(data);
    _onStartClosed = std::move(onClose);
    _navigationService->HandleNavigationRequest("show_event_start_popup");
}

void EventPopupManager::ShowEventEndPopup(EventPopupData data) {
    _endData = std::move(data);
    _navigationService->HandleNavigationRequest("show_event_end_popup");
}

void EventPopupManager::ShowEventInfo(Larkhill::Callback<> onClose) {
    _onInfoClosed = std::move(onClose);
    _navigationService->HandleNavigationRequest("open_event_info");
}

}  // namespace Tallow
