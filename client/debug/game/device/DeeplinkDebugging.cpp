#include "client/debug/game/device/DeeplinkDebugging.h"

#include "client/boot/accounts/login/VantorLoginUris.h"
#include "client/debug/paths/DebugMenuPaths.h"
#include "client/foundation/frame/RoutineCreator.h"
#include "client/foundation/injection/Injector.h"
#include "client/meta/deeplinks/DeeplinkHandler.h"
#include "client/meta/deeplinks/format/DeeplinkNavigationUris.h"
#include "client/meta/store/screen/StoreNavigationUris.h"
#include "client/namedvalues/INamedValueService.h"

namespace Tallow {

namespace {

void FollowLink(const std::string& uri) {
    Larkhill::Service<DeeplinkHandler>().TryHandleDeeplink(uri, {}, DeeplinkFormat::Internal);
}

}  // namespace

void DeeplinkWrapperEditor::ConsumeLaunchURIFromNative(bool hasFocus) {
    DeeplinkNativeWrapper::ConsumeLaunchURIFromNative(hasFocus);
    const std::string& url =
        Larkhill::Service<INamedValueService>().StringValue(NamedStrings::DebugDeeplinkLaunchURL);
    if (url == _lastTriggeredUrl) return;
    _lastTriggeredUrl = url;
    Larkhill::Service<RoutineCreator>().DelayActionOneFrame(
        [this] { HandleURIMessageFromNative(_lastTriggeredUrl); });
}

void DeeplinkDebugMenu::SetUp() {
    using namespace TallowDebugMenuPaths::Deeplink::Navigation;
    using namespace DeeplinkNavigationUris;
    using namespace StoreNavigationUris;
    const std::pair<DebugPath, std::string> links[] = {
        {ToStore, GoToStore()},
        {ToStoreSectionDailyDeals, GetGoToStoreSectionAction(StoreSection::DailyDeals)},
        {ToStoreSectionClub, GetGoToStoreSectionAction(StoreSection::Club)},
        {ToStoreSectionCoins, GetGoToStoreSectionAction(StoreSection::Coins)},
        {ToStoreSectionGems, GetGoToStoreSectionAction(StoreSection::Gems)},
        {ToStoreSectionPinata, GetGoToStoreSectionAction(StoreSection::Pinata)},
        {ToStoreSectionLto, GetGoToStoreSectionAction(StoreSection::Lto)},
        {ToStoreSectionDudiVevedor, GetGoToStoreSectionAction(StoreSection::DudiVevedor)},
        {ToMap, GoToMap},
        {ToTeamManager, GoToTeamManager},
        {ToSocial, GoToSocial},
        {ToInbox, GoToInbox},
        {ToSettings, GoToSettings},
        {ToVantorLogin, VantorLoginUris::GoToVantorLogin()},
        {ToDailyTasks, GoToDailyTasks},
        {ToLoginCalendar, GoToLoginCalendar},
        {ToDudiVevedor, GoToDudiVevedor},
        {ToEvents, GoToEvents},
        {ToBossmawTower, GoToBossmawTower},
        {ToDefaultBlockStreetView, GoToFirstBuildingStreetView},
    };
    for (const auto& [path, uri] : links)
        Register(this, path, [uri = uri] { FollowLink(uri); });
    Register(this, TallowDebugMenuPaths::Deeplink::EventBroadcast::VantorLoginAutoVerify, [] {
        const int32_t code =
            Larkhill::Service<INamedValueService>().IntValue(NamedInts::DebugVantorPRVerificationCode);
        FollowLink(VantorLoginUris::CreateBackToGameWithCodeNavigationAction(code));
    });
}

}  // namespace Tallow
