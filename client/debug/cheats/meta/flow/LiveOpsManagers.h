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

// Adds a toast of each type.
class ToastDebugManager final : public DebugManager {
    INJECTABLE();
    void SetUp() override;
    void AddToast(ToastType toastType);

    ToastController* _toastController = nullptr;
    const GameDataModelProvider* _gameData = nullptr;
    Larkhill::Provider<PlantDataManager> _plantDataManager;
};

// Moves each running event on.
class EventDebugManager final : public DebugManager {
    INJECTABLE();
    void SetUp() override;
    void RefreshEventCheats();

    EventController* _eventController = nullptr;
    const EventDataSource* _eventDataSource = nullptr;
    EventApi* _eventApi = nullptr;
    std::vector<std::string> _eventInstanceIds;  // of those that have a command
};

// Asks the player for a rating.
class RateMyAppDebugManager final : public DebugManager {
    INJECTABLE();
    void SetUp() override;

    RateMyAppService* _rateMyAppService = nullptr;
};

}  // namespace Tallow
