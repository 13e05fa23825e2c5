#pragma once

#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

class CrashVersionInfo;
class GlobalNamedValueOverridesApi;
class IConfigModel;
class MinClientVersionChecker;
class ServerAvailabilityChecker;
class ServerNamedValueLayer;

// A step of the boot that asks for the overrides early, beside other steps. It ends also if that fails.
class GlobalNamedValueOverridesPrefetch final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    GlobalNamedValueOverridesApi* _api = nullptr;
};

// A dialog with one button and no other way out; its texts are shown as they are. The screens bind it.
class IRestartPrompt {
  public:
    virtual void ShowRestartPrompt(const std::string& title, const std::string& text,
                                   const std::string& button, Larkhill::Callback<> onPressed) = 0;
};

// The step after that: makes sure that the overrides are there, applies them, and stops the boot if they say
// so. Overrides that come later take effect with the next boot, for which it asks the player.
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
