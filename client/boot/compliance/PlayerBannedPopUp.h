#pragma once

#include <optional>

#include "client/foundation/time/DateTime.h"
#include "client/ui/popups/IUIPopupService.h"
#include "client/ui/popups/UIPopup.h"

namespace Engine {
class Button;
class Label;
}  // namespace Engine

namespace Tallow {

class CustomerSupportManager;
class ILifecycleController;
class ILocalizationManager;
class INamedValueService;
class IServerClock;
class PlayerBanManager;

struct PlayerBannedInitData : PopupInitializationDetails {
    std::string AnonymousId;
    std::string BannedUntil;               // if TryParseUtc can't read this, the ban never ends
    std::string BannedReason, Suggestion;  // not shown
};

// Shows the player's ban. The player can't close the popup. If the ban has an end, the popup counts down to
// it, and then restarts or quits the game.
class PlayerBannedPopUp final : public UIPopup {
    INJECTABLE();

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIPopup::Fields(f);
        f("_title", &T::_title)("_message", &T::_message)("_personaId", &T::_personaId);
        f("_continueButton", &T::_continueButton);
        f("_timerInfo", &T::_timerInfo)("_timerInfoData", &T::_timerInfoData)("_supportButton",
                                                                              &T::_supportButton);
    }

    bool Initialize(const PopupInitializationDetails& details) override;
    void OnFrame(float dt) override;
    void ActivateContinueButton(bool isActive);  // the button is hidden at first

  private:
    void OnFirstInitialize() override;
    void ShowTimeLeft();
    void EndSuspension();

    ILifecycleController* _lifecycleController = nullptr;
    const IServerClock* _serverClock = nullptr;
    PlayerBanManager* _playerBanManager = nullptr;
    const ILocalizationManager* _localizationManager = nullptr;
    const INamedValueService* _namedValueService = nullptr;
    CustomerSupportManager* _customerSupportManager = nullptr;

    Engine::Ref<Engine::Label> _title, _message, _personaId, _timerInfoData;
    Engine::Ref<Engine::SceneObject> _timerInfo;
    Engine::Ref<Engine::Button> _supportButton, _continueButton;
    std::optional<DateTime> _targetTime;
};

}  // namespace Tallow
