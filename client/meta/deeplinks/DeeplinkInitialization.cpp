#include "client/meta/deeplinks/DeeplinkInitialization.h"

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/frame/IFrameEventNotifierSystem.h"
#include "client/foundation/frame/RoutineCreator.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/steps/Initializer.h"
#include "client/foundation/text/StringUtils.h"
#include "client/gameflow/machine/GameStateController.h"
#include "client/meta/deeplinks/DeeplinkHandler.h"
#include "client/meta/deeplinks/hooks/DeeplinkUiDataManager.h"
#include "client/meta/liveops/notifications/LocalNotifications.h"
#include "client/meta/liveops/notifications/PushNotifications.h"
#include "engine/platform/Links.h"

namespace Tallow {

INJECT_FIELDS(DeeplinkNativeWrapper, Larkhill::Object, _deeplinkHandler, _frames, _gameEvents, _routines)

void DeeplinkNativeWrapper::Initialize(Larkhill::Callback<> onInitialized) {
    Subscribe<&DeeplinkNativeWrapper::ConsumeLaunchURIFromNative>(_frames->OnApplicationFocused, this);
    Subscribe<&DeeplinkNativeWrapper::OnHubEntry>(_gameEvents,
                                                  GameEvents::InterstitialPlacement::GameHubEntry, this);
    onInitialized();
}

// Handles GameHubEntry. The level preview's close button sends this event before it navigates to the hub, and
// that navigation would cancel the deeplink's. So follow the deeplink one frame later.
void DeeplinkNativeWrapper::OnHubEntry() {
    _routines->DelayActionOneFrame({this, [this] { ConsumeLaunchURIFromNative(true); }});
}

// Follows the deeplink only in the hub, because it must not interrupt a battle, and because no screen can be
// opened while the game is loading. Otherwise the deeplink is kept until this is called again in the hub.
void DeeplinkNativeWrapper::ConsumeLaunchURIFromNative(bool) {
    const GameStateController* game = Larkhill::FindService<GameStateController>();
    if (!game || game->IsInTransition() || !game->IsStateActive(TallowGameStateId::GameHub)) return;
    HandleURIMessageFromNative(Engine::Links::TakeLaunchLink());
}

void DeeplinkNativeWrapper::HandleURIMessageFromNative(const std::string& uriFromNative) {
    if (StringExtensions::IsNullOrWhiteSpace(uriFromNative)) return;
    if (DeeplinkHandler::IsValidDeeplinkSchema(uriFromNative)) {
        _deeplinkHandler->TryHandleDeeplink(uriFromNative, {}, DeeplinkFormat::External);
        return;
    }
    TallowLog::Error(LogCategory::Deeplink,
                     "IDeeplinkNativeWrapper Tried to HandleURIMessageFromNative with an invalid schema! " +
                         DeeplinkParser::WithoutSecrets(uriFromNative));
}

void DeeplinkInitialization::Initialize(Larkhill::Callback<> onInitialized) {
    Initializer::Parallel(
        {
            &Larkhill::Service<DeeplinkNativeWrapper>(),
            &Larkhill::Service<KestrelLocalNotificationManager>(),
            &Larkhill::Service<KestrelPushNotificationManager>(),
            &Larkhill::Service<DeeplinkUiScrollDataManager>(),
            &Larkhill::Service<DeeplinkRoamlyMapsNavigationDataManager>(),
        },
        std::move(onInitialized));
}

}  // namespace Tallow
