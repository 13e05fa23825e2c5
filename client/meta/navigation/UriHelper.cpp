#include "client/meta/navigation/UriHelper.h"

#include <algorithm>
#include <stdexcept>

#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/content/localization/ILocalizationManager.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/text/StringUtils.h"
#include "client/foundation/util/BuildInfo.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/foundation/util/PlatformProvider.h"
#include "client/foundation/util/Uri.h"
#include "client/meta/deeplinks/DeeplinkHandler.h"
#include "client/namedvalues/AppSettingsModel.h"
#include "client/ui/popups/IUIPopupService.h"
#include "client/ui/widgets/DenyMessages.h"
#include "engine/core/Time.h"
#include "engine/platform/Clipboard.h"
#include "engine/platform/Links.h"

namespace Tallow {

INJECT_FIELDS(OpenUrlHelper, Larkhill::Object, _appSettings, _gameEvents, _localization, _popups)

// Returns `url`, or the address of the local server's help page if the host ends in ".example", because no
// page can have such an address.
std::string OpenUrlHelper::ExistingPage(const std::string& url) const {
    if (!UriHelper::IsValidHttpUriScheme(url) || !Uri(url).Host().ends_with(".example")) return url;
    return _appSettings->CdnServerBaseUrl + "/help.html#" + _localization->CurrentLocale().substr(0, 2);
}

void OpenUrlHelper::OpenUrl(const std::string& wanted) {
    const std::string url = ExistingPage(wanted);
    constexpr double kDoubleClickTime = 0.5;
    const double sinceLast = Engine::Time::Real() - std::exchange(_openedAt, Engine::Time::Real());
    if (std::exchange(_openedUrl, url) == url && sinceLast < kDoubleClickTime) return;
    if (Engine::Links::Open(url)) return;
    const auto copy = [url, events = _gameEvents] {
        Engine::Clipboard::SetText(url);
        events->Broadcast(GameEvents::Application::OnDenyMessage, {"GENERIC_ADDRESS_COPIED"});
    };
    // The popup shows the address without its query, which is long and may contain a token. The button copies
    // the whole address.
    _popups->ActivateErrorMessageBox({.LayerId = UILayerType::SystemPopupLayer,
                                      .Title = "GENERIC_NO_BROWSER_TITLE",
                                      .Message = "GENERIC_NO_BROWSER",
                                      .SubText = url.substr(0, url.find('?')),
                                      .ShouldLocalizeSubtext = false},
                                     {{"GENERIC_COPY_ADDRESS", copy}, {"GENERIC_BACK", {}, true}});
}

INJECT_FIELDS(ParameterizedURLHelper, Larkhill::Object, _appSettingsModel, _identityProvider,
              _platformProvider, _gameData, _openUrlHelper)

bool ParameterizedURLHelper::TryOpenURL(std::string url) {
    if (!TryAddPersonalizationDataToLink(url)) return false;
    _openUrlHelper->OpenUrl(url);
    return true;
}

bool ParameterizedURLHelper::TryAddPersonalizationDataToLink(std::string& url) const {
    if (StringExtensions::IsNullOrWhiteSpace(url)) {
        TallowLog::Error(LogCategory::Navigation, "Attempted to click on an empty link!");
        return false;
    }
    const std::pair<std::string, std::string> parameters[] = {
        {"PID", _identityProvider->AnonymousPlayerKey()},
        {"PLATFORM", Larkhill::EnumUtil::ToString(_platformProvider->GetPlatform())},
        {"VERSION", std::string(BuildInfo::BuildVersion)},
        {"ENVIRONMENT", _appSettingsModel->ServerEnvironment},
        {"DATAVERSION", _gameData->IsReady() ? _gameData->Model().Version : ""},
    };
    for (const auto& [name, value] : parameters) {
        const auto placeholder = std::ranges::search(
            url, '$' + name, {}, [](unsigned char letter) { return std::toupper(letter); });
        if (placeholder.empty()) continue;
        if (StringExtensions::IsNullOrWhiteSpace(value)) {
            TallowLog::Error(LogCategory::Navigation, "Failed to find replacement data for " + name +
                                                          ". Will not open url as it may be malformed.");
            return false;
        }
        url.replace(placeholder.begin(), placeholder.end(), Uri::Escape(value));
    }
    return true;
}

INJECT_FIELDS(UriHelper, Larkhill::Object, _deeplinkHandler, _parameterizedUrlHelper)

bool UriHelper::IsValidUri(const std::string& uri) {
    return DeeplinkHandler::IsValidDeeplinkSchema(uri) || IsValidHttpUriScheme(uri);
}

bool UriHelper::IsValidHttpUriScheme(const std::string& uri) {
    try {
        const std::string scheme = Uri(uri).Scheme();
        return scheme == "http" || scheme == "https";
    } catch (const std::invalid_argument&) {
        return false;
    }
}

bool UriHelper::TryOpenUri(const std::string& uri, Larkhill::Callback<bool> onComplete) {
    if (DeeplinkHandler::IsValidDeeplinkSchema(uri))
        return _deeplinkHandler->TryHandleDeeplink(uri, std::move(onComplete), DeeplinkFormat::Internal);
    return IsValidHttpUriScheme(uri) && _parameterizedUrlHelper->TryOpenURL(uri);
}

}  // namespace Tallow
