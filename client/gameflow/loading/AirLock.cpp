#include "client/gameflow/loading/AirLock.h"

#include "client/content/gameassets/TallowAssetSystemContextProvider.h"
#include "client/foundation/frame/RoutineCreator.h"
#include "engine/fields/Assets.h"

namespace Tallow {

INJECT_FIELDS(AirLock, Larkhill::Object, _routineCreator, _uiNavigationService, _assetContext)

void AirLock::RunAirlock(Larkhill::Callback<> callback) {
    _finishing.Stop();
    _completeCallback = std::move(callback);
    _assetContext->MajorStateChangeTriggered();
    AirlockEntered();
    _navigation.Navigate(*_uiNavigationService, "enter_empty", [this] {
        _finishing = _routineCreator->DelayActionEndOfFrame({this, &AirLock::Finish});
    });
}

void AirLock::Finish() {
    Engine::Assets::UnloadUnused();
    AirlockCompleted();
    _completeCallback();
}

}  // namespace Tallow
