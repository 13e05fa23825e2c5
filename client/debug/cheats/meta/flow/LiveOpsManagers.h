#pragma once

#include "client/debug/menu/DebugManager.h"
#include "client/foundation/injection/Object.h"
#include "client/ui/screens/ToastType.h"

namespace Tallow {

class EventApi;
class EventController;
class EventDataSource;
class PlantDataManager;
class RateMyAppService;
class ToastController;

// Debug commands that show a toast (a short message) of any type.
class ToastDebugManager final : public DebugManager {
    INJECTABLE();
    void SetUp() override;
    void AddToast(ToastType toastType);

    ToastController* _toastController = nullptr;
    Larkhill::Provider<PlantDataManager> _plantDataManager;
};

// Debug commands that advance the player's progress in a running live event.
class EventDebugManager final : public DebugManager {
    INJECTABLE();
    void SetUp() override;
    void RefreshEventCheats();

    EventController* _eventController = nullptr;
    const EventDataSource* _eventDataSource = nullptr;
    EventApi* _eventApi = nullptr;
    std::vector<std::string> _eventInstanceIds;  // the events that have a command
};

// A debug command that asks the player to rate the game.
class RateMyAppDebugManager final : public DebugManager {
    INJECTABLE();
    void SetUp() override;

    RateMyAppService* _rateMyAppService = nullptr;
};

}  // namespace Tallow
