#pragma once

#include <string>

#include "client/foundation/events/Callback.h"
#include "client/foundation/time/DateTime.h"

namespace Tallow {

class INavigationService;

struct EventPopupData {
    std::string TitleText, DescriptionText;
    DateTime EndTime = {};  // for the start popup
};

// Opens the popups of events, and keeps their words for the providers behind them.
class EventPopupManager final : public Larkhill::Object {
    INJECTABLE();

  public:
    const EventPopupData& EventStartPopupData() const { return _startData; }
    void ShowEventStartPopup(EventPopupData data, Larkhill::Callback<> onClose);
    void HideEventStartPopup() { _onStartClosed(); }

    const EventPopupData& EventEndPopupData() const { return _endData; }
    void ShowEventEndPopup(EventPopupData data);

    void ShowEventInfo(Larkhill::Callback<> onClose);
    void HideEventInfo() { _onInfoClosed(); }

  private:
    INavigationService* _navigationService = nullptr;
    EventPopupData _startData, _endData;
    Larkhill::Callback<> _onStartClosed, _onInfoClosed;
};

}  // namespace Tallow
