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
class IPlatformProvider;
class IUIPopupService;

// The player's browser. Where none can be opened, a message names the address, so that it can be read elsewhere. A
// double click opens a page once.
class OpenUrlHelper final : public Larkhill::Object, public IOpenUrlHelper {
    INJECTABLE();

  public:
    void OpenUrl(const std::string& url) override;

  private:
    GameEventManager* _gameEvents = nullptr;
    IUIPopupService* _popups = nullptr;
    std::string _openedUrl;
    double _openedAt = -INFINITY;
};

// Opens a web address with "$PID", "$PLATFORM", "$VERSION", "$ENVIRONMENT" and "$DATAVERSION" filled in: the
// first of each, in any letter case.
class ParameterizedURLHelper final : public Larkhill::Object {
    INJECTABLE();

  public:
    bool TryOpenURL(std::string url);  // a blank one is logged, and so is a placeholder without a value

  private:
    bool TryAddPersonalizationDataToLink(std::string& url) const;

    const IAppSettingsModel* _appSettingsModel = nullptr;
    const IIdentityProvider* _identityProvider = nullptr;
    const IPlatformProvider* _platformProvider = nullptr;
    const GameDataModelProvider* _gameData = nullptr;
    IOpenUrlHelper* _openUrlHelper = nullptr;
};

// For the links in texts and popups: a deeplink stays in the game, a web address leaves it, all else is
// refused.
class UriHelper final : public Larkhill::Object, public ILinkOpener {
    INJECTABLE();

  public:
    static bool IsValidUri(const std::string& uri);
    static bool IsValidHttpUriScheme(const std::string& uri);

    bool TryOpenUri(const std::string& uri, Larkhill::Callback<bool> onComplete);  // only deeplinks call back
    bool TryOpenLink(const std::string& uri) override { return TryOpenUri(uri, {}); }

  private:
    DeeplinkHandler* _deeplinkHandler = nullptr;
    ParameterizedURLHelper* _parameterizedUrlHelper = nullptr;
};

}  // namespace Tallow
