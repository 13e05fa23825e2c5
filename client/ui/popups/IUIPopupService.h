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

enum class PopupPosition {
    Active,      // now: the popup on the screen is pushed aside, and comes back afterwards
    NextInLine,  // as soon as the layer is free
    LastInLine,  // after all that wait
};

// What a popup is opened with; popups derive their own. It serves again if the popup was pushed aside.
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
    bool QuotesPlayers = false;  // what they write is no markup
    std::string SubText = {};
    bool ShouldLocalizeSubtext = true;
    bool ShowCloseButton = false;
    std::shared_ptr<const Engine::Sprite> ImageSprite = {};
    PopupPosition InsertionPosition = PopupPosition::Active;
};

// A button of a message box. Each closes the box; the back key takes the last.
struct GenericMessageBoxOption {
    std::string ButtonText;
    Larkhill::Action<> ButtonCallback = {};
    bool IsDefaultAction = false;
    bool LocalizeText = true;
    bool IsLoss = false;  // what it does can't be undone: it is red, and waits until that can have been read
    bool IsPaid = false;  // it waits, too
};

// Shows popups, one at a time on each layer. Each request gets an id.
class IUIPopupService {
  public:
    using Options = std::vector<GenericMessageBoxOption>;

    static constexpr int32_t INVALID_ID = INT32_MIN;  // there is no such layer
    static constexpr const char* DefaultButtonLabel = "txt_btn_ok";

    Listeners<std::string_view> PopupActivated;  // its address, when it has been loaded

    virtual int32_t ActivatePopup(const std::string& popupId, UILayerType layer,
                                  PopupDetails details = nullptr,
                                  PopupPosition position = PopupPosition::Active) = 0;
    // One that is shown runs its close action. False if it is neither shown nor waiting.
    virtual bool DeactivatePopup(UILayerType layer, int32_t instanceId) = 0;
    virtual void DeactivateAllPopups() = 0;

    virtual bool IsPopupActive(int32_t instanceId) const = 0;  // displayed, or to come when the layer is free
    virtual bool IsPopupDisplayed(int32_t instanceId) const = 0;  // also while it is loaded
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
    // Above all else, and after the system dialog that is shown: its layer and its position are given.
    int32_t DisplaySystemDialog(GenericMessageBoxParameters parameters, Options options);
};

}  // namespace Tallow
