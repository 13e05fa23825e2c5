#pragma once

#include "client/foundation/events/Event.h"
#include "client/gameflow/loading/NavigationWait.h"
#include "engine/core/Routine.h"

namespace Tallow {

class RoutineCreator;
class TallowAssetSystemContextProvider;

// Cleans up between two game states: closes all screens, and frees the assets that are no longer used.
class AirLock final : public Larkhill::Object {
    INJECTABLE();

  public:
    Larkhill::Event<> AirlockEntered, AirlockCompleted;

    // Cleans up, and then calls back. A second call during a clean-up starts the clean-up again, and the
    // first callback is never called.
    void RunAirlock(Larkhill::Callback<> callback);

    // Frees the assets of the previous state while the next one loads.
    void FreeAssets();

  private:
    Engine::Routine Sweep();
    Engine::Routine CleanUp();

    RoutineCreator* _routineCreator = nullptr;
    INavigationService* _uiNavigationService = nullptr;
    TallowAssetSystemContextProvider* _assetContext = nullptr;

    NavigationWait _navigation;
    Engine::RoutineHandle _finishing;
    Larkhill::Callback<> _completeCallback;
};

}  // namespace Tallow
