#pragma once

#include <climits>
#include <memory>
#include <string>
#include <vector>

#include "client/foundation/events/Action.h"
#include "client/ui/core/Listeners.h"
#include "client/ui/layers/UILayerType.h"

namespace Engine {
struct Sprite;
}

namespace Tallow {

// When a popup appears. If another popup of the layer is still loading at the time of the request, even an
// Active popup waits until that other popup is closed.
enum class PopupPosition {
    Active,      // shown now: the popup on the screen is pushed aside, and comes back afterwards
    NextInLine,  // shown as soon as the layer is free
    LastInLine,  // shown after all waiting popups
};

// The details with which a popup is opened. Popups derive classes of their own from this. The same object is
// used again when a popup that was pushed aside comes back.
struct PopupInitializationDetails {
    virtual ~PopupInitializationDetails() = default;

    Larkhill::Action<> DefaultAction, CloseAction;
};
using PopupDetails = std::shared_ptr<const PopupInitializationDetails>;

struct GenericMessageBoxParameters {
    UILayerType LayerId = UILayerType::GlobalPopupLayer;
    std::string Title = {};
    bool ShouldLocalizeTitle = true;
    std::string Message = {};
    bool ShouldLocalizeMessage = true;
    bool QuotesPlayers = false;  // true: the message quotes players, so its markup is shown as plain text
    std::string SubText = {};
    bool ShouldLocalizeSubtext = true;
    bool ShowCloseButton = false;
    std::shared_ptr<const Engine::Sprite> ImageSprite = {};
    PopupPosition InsertionPosition = PopupPosition::Active;
};

// A button of a message box. Every button closes the box. The back key presses the last button. The enter key
// presses the default button, or the only one.
struct GenericMessageBoxOption {
    std::string ButtonText;
    Larkhill::Action<> ButtonCallback = {};
    bool IsDefaultAction = false;
    bool LocalizeText = true;
    // IsLoss and IsPaid make the button ignore taps at first. They work only for the first option of a box.
    bool IsLoss = false;  // for a choice that can't be undone: the button is also red
    bool IsPaid = false;  // for a choice that costs something
};

// Shows popups, one at a time on each layer. Each request gets an id.
class IUIPopupService {
  public:
    using Options = std::vector<GenericMessageBoxOption>;

    // ActivatePopup returns this if the layer doesn't exist.
    static constexpr int32_t INVALID_ID = INT32_MIN;
    static constexpr const char* DefaultButtonLabel = "txt_btn_ok";

    Listeners<std::string_view> PopupActivated;  // raised with the popup's address when it has been loaded

    virtual int32_t ActivatePopup(const std::string& popupId, UILayerType layer,
                                  PopupDetails details = nullptr,
                                  PopupPosition position = PopupPosition::Active) = 0;
    // Closes the popup, and if it is shown, runs its close action. Returns false if it is neither shown nor
    // waiting.
    virtual bool DeactivatePopup(UILayerType layer, int32_t instanceId) = 0;
    virtual void DeactivateAllPopups() = 0;

    // True while the popup is displayed or waits in line, but false while an urgent popup
    // (PopupPosition::Active) waits to be shown for the first time.
    virtual bool IsPopupActive(int32_t instanceId) const = 0;
    virtual bool IsPopupDisplayed(int32_t instanceId) const = 0;  // also true while the popup still loads
    virtual bool IsAnyPopupActive() const = 0;
    virtual bool AreAnyPopupsInTransition() const = 0;

    // ---- Message boxes

    int32_t ActivateGenericMessageBox(const GenericMessageBoxParameters& parameters, Options options);
    int32_t ActivateGenericMessageBox(const GenericMessageBoxParameters& parameters,
                                      Larkhill::Action<> defaultAction);
    int32_t ActivateErrorMessageBox(const GenericMessageBoxParameters& parameters, Options options);
    int32_t ActivateQuitConfirmationPopup();

    int32_t DisplayOneButtonGlobalPopup(const std::string& title, const std::string& message,
                                        Larkhill::Action<> buttonCallback,
                                        const std::string& buttonText = DefaultButtonLabel,
                                        bool localizeLabels = true);
    int32_t DisplayTwoButtonGlobalPopup(const std::string& title, const std::string& message,
                                        const std::string& buttonOneText, const std::string& buttonTwoText,
                                        Larkhill::Action<> buttonOneCallback,
                                        Larkhill::Action<> buttonTwoCallback, bool localizeLabels = true);
    // Shows a dialog above all screens and other popups. If a system dialog is open already, the new dialog
    // waits until the open one is closed. The LayerId and the InsertionPosition of `parameters` have no
    // effect.
    int32_t DisplaySystemDialog(GenericMessageBoxParameters parameters, Options options);
};

}  // namespace Tallow
