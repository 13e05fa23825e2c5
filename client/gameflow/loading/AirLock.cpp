#include "client/gameflow/loading/AirLock.h"

#include "client/content/gameassets/TallowAssetSystemContextProvider.h"
#include "client/foundation/frame/RoutineCreator.h"
#include "engine/content/Operation.h"

namespace Tallow {

INJECT_FIELDS(AirLock, Larkhill::Object, _routineCreator, _uiNavigationService, _assetContext)

void AirLock::RunAirlock(Larkhill::Callback<> callback) {
    _finishing.Stop();
    _completeCallback = std::move(callback);
    _assetContext->MajorStateChangeTriggered();
    AirlockEntered();
    _navigation.Navigate(*_uiNavigationService, "enter_empty",
                         [this] { _finishing = _routineCreator->StartRoutine(CleanUp()); });
}

void AirLock::FreeAssets() { _routineCreator->StartRoutine(Sweep()); }

// Frees assets in three frames: the previous state releases its objects in the first frame, they are
// destroyed by the second, and OpenGL frees their textures by the third.
Engine::Routine AirLock::Sweep() {
    for (int frame = 0; frame < 3; ++frame) {
        co_await Engine::EndOfFrame{};
        _assetContext->MajorStateChangeTriggered();
        Engine::Content::Operation::Sweep();
    }
}

Engine::Routine AirLock::CleanUp() {
    co_await Sweep();
    AirlockCompleted();
    _completeCallback();
}

}  // namespace Tallow
