#pragma once

#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

class CrashVersionInfo;
class GlobalNamedValueOverridesApi;
class IConfigModel;
class MinClientVersionChecker;
class ServerAvailabilityChecker;
class ServerNamedValueLayer;

// The step of the boot that fetches the server's overrides of named values early, while other steps run. It
// calls back even if the fetch fails.
class GlobalNamedValueOverridesPrefetch final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    GlobalNamedValueOverridesApi* _api = nullptr;
};

// Asks the player to restart the game, in a dialog that only its button closes. The texts are not localized.
// NetworkStatusModule binds the implementation.
class IRestartPrompt {
  public:
    virtual void ShowRestartPrompt(const std::string& title, const std::string& text,
                                   const std::string& button, Larkhill::Callback<> onPressed) = 0;
};

// The step of the boot that applies the server's overrides of named values. If the prefetch has failed, the
// step fetches the overrides first. Some overrides stop the boot (see BootChecks.h). If overrides change
// later, the player is asked to restart, because new overrides take effect only with the next boot.
class GlobalNamedValueOverridesInitialization final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    void ApplyOverrides();
    void OnOverridesChanged();

    GlobalNamedValueOverridesApi* _api = nullptr;
    IConfigModel* _configModel = nullptr;
    ServerNamedValueLayer* _serverLayer = nullptr;
    CrashVersionInfo* _crashVersionInfo = nullptr;
    ServerAvailabilityChecker* _availabilityChecker = nullptr;
    MinClientVersionChecker* _versionChecker = nullptr;
    Larkhill::Callback<> _onInitialized;
};

}  // namespace Tallow
