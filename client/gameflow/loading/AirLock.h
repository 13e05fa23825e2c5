#pragma once

#include "client/foundation/events/Event.h"
#include "client/gameflow/loading/NavigationWait.h"
#include "engine/core/Routine.h"

namespace Tallow {

class RoutineCreator;
class TallowAssetSystemContextProvider;

// The clean-up between two game states: empties the screen, and frees the assets that nobody holds.
class AirLock final : public Larkhill::Object {
    INJECTABLE();

  public:
    Larkhill::Event<> AirlockEntered, AirlockCompleted;

    // Of two that overlap, only the later one calls back.
    void RunAirlock(Larkhill::Callback<> callback);

  private:
    Engine::Routine CleanUp();

    RoutineCreator* _routineCreator = nullptr;
    INavigationService* _uiNavigationService = nullptr;
    TallowAssetSystemContextProvider* _assetContext = nullptr;

    NavigationWait _navigation;
    Engine::RoutineHandle _finishing;
    Larkhill::Callback<> _completeCallback;
};

}  // namespace Tallow
