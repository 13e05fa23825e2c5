#pragma once

#include <string>

#include "client/foundation/events/Callback.h"

namespace Tallow {

class INavigationService;

struct EventPopupData {
    std::string TitleText, DescriptionText;
};

// Opens the event popups, and holds the texts that their data providers show.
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
