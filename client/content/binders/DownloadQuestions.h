#pragma once

#include <functional>
#include <vector>

#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

class IAssetManager;
class ILocalizationManager;
class INamedValueService;
class IUIPopupService;
class NetworkConnectivityMonitor;
class RoutineCreator;

// A step of the boot, just before AssetInitialization. From then on, if the client's settings say so,
// downloads over a cellular network wait until the player agrees. The player's answer is valid for this boot.
class ConnectionTypeChangeHandler final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    void CheckIfNotWifiAndGetPermissionToDownload(std::function<void()> start);
    void Ask();
    void OnGranted();
    void OnDenied();

    Larkhill::Provider<NetworkConnectivityMonitor> _connectivity;
    Larkhill::Provider<IUIPopupService> _popups;
    RoutineCreator* _routineCreator = nullptr;
    INamedValueService* _namedValueService = nullptr;
    std::vector<std::function<void()>> _waiting;  // downloads that wait for the player's answer
    bool _isPermissionGranted = false;
};

// A step of the full boot. If there is a lot to download, and the client's settings ask for a warning, the
// step only ends when the player agrees. Later boots of the same process don't ask again.
class DownloadWarningDisplayer final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    static inline bool DownloadPermissionGranted = false;

    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    void Warn();
    void OnDenied();
    void PermissionGranted();

    IAssetManager* _assetManager = nullptr;
    ILocalizationManager* _localizationManager = nullptr;
    INamedValueService* _namedValueService = nullptr;
    RoutineCreator* _routineCreator = nullptr;
    Larkhill::Provider<IUIPopupService> _popups;
    Larkhill::Callback<> _onInitialized;
    int64_t _size = 0;
};

}  // namespace Tallow
