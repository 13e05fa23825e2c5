#pragma once

#include <cmath>
#include <optional>

#include "client/diagnostics/routing/ErrorServices.h"
#include "client/foundation/events/Callback.h"
#include "client/ui/widgets/ILinkOpener.h"

namespace Tallow {

class DeeplinkHandler;
class GameDataModelProvider;
class GameEventManager;
class IAppSettingsModel;
class IIdentityProvider;
class ILocalizationManager;
class IPlatformProvider;
class IUIPopupService;

// Opens web pages in the player's browser. If no browser can be opened, a popup shows the address, so that
// the player can open it elsewhere. A double click opens a page only once. Links to pages that don't exist
// yet, such as the agreements, open the local server's help page.
class OpenUrlHelper final : public Larkhill::Object, public IOpenUrlHelper {
    INJECTABLE();

  public:
    void OpenUrl(const std::string& wanted) override;

  private:
    std::string ExistingPage(const std::string& url) const;

    const IAppSettingsModel* _appSettings = nullptr;
    GameEventManager* _gameEvents = nullptr;
    const ILocalizationManager* _localization = nullptr;
    IUIPopupService* _popups = nullptr;
    std::string _openedUrl;
    double _openedAt = -INFINITY;
};

// Opens a web address with "$PID", "$PLATFORM", "$VERSION", "$ENVIRONMENT" and "$DATAVERSION" filled in.
// Letter case doesn't matter. Only the first occurrence of each is replaced.
class ParameterizedURLHelper final : public Larkhill::Object {
    INJECTABLE();

  public:
    // Logs an error and returns false if the address is blank, or if it contains a placeholder without a
    // value.
    bool TryOpenURL(std::string url);

  private:
    bool TryAddPersonalizationDataToLink(std::string& url) const;

    const IAppSettingsModel* _appSettingsModel = nullptr;
    const IIdentityProvider* _identityProvider = nullptr;
    const IPlatformProvider* _platformProvider = nullptr;
    const GameDataModelProvider* _gameData = nullptr;
    IOpenUrlHelper* _openUrlHelper = nullptr;
};

// Opens links in texts and popups: deeplinks within the game, and web addresses in the browser. Refuses all
// other links.
class UriHelper final : public Larkhill::Object, public ILinkOpener {
    INJECTABLE();

  public:
    static bool IsValidUri(const std::string& uri);
    static bool IsValidHttpUriScheme(const std::string& uri);

    // `onComplete` is called only for deeplinks.
    bool TryOpenUri(const std::string& uri, Larkhill::Callback<bool> onComplete);
    bool TryOpenLink(const std::string& uri) override { return TryOpenUri(uri, {}); }

  private:
    DeeplinkHandler* _deeplinkHandler = nullptr;
    ParameterizedURLHelper* _parameterizedUrlHelper = nullptr;
};

}  // namespace Tallow
