#pragma once

#include "client/debug/menu/DebugManager.h"
#include "client/foundation/injection/Object.h"
#include "client/ui/screens/ToastType.h"

namespace Tallow {

class EventApi;
class EventController;
class EventDataSource;
class GameDataModelProvider;
class PlantDataManager;
class RateMyAppService;
class ToastController;

// Shows a toast of any type.
class ToastDebugManager final : public DebugManager {
    INJECTABLE();
    void SetUp() override;
    void AddToast(ToastType toastType);

    ToastController* _toastController = nullptr;
    const GameDataModelProvider* _gameData = nullptr;
    Larkhill::Provider<PlantDataManager> _plantDataManager;
};

// Advances the progress of any running event.
class EventDebugManager final : public DebugManager {
    INJECTABLE();
    void SetUp() override;
    void RefreshEventCheats();

    EventController* _eventController = nullptr;
    const EventDataSource* _eventDataSource = nullptr;
    EventApi* _eventApi = nullptr;
    std::vector<std::string> _eventInstanceIds;  // the events that have a command
};

// Asks the player for a rating.
class RateMyAppDebugManager final : public DebugManager {
    INJECTABLE();
    void SetUp() override;

    RateMyAppService* _rateMyAppService = nullptr;
};

}  // namespace Tallow
