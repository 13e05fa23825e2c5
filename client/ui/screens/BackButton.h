#pragma once

#include <cmath>
#include <vector>

#include "client/foundation/injection/GameComponent.h"
#include "client/ui/core/Listeners.h"
#include "client/ui/core/WeakRef.h"

namespace Tallow {

class IFrameEventNotifierSystem;
class INavigationService;
class InputBlockerController;
class IUILayerService;

class IBackButtonHandler {
  public:
    virtual bool HandleBackButton() = 0;  // true: the key goes to no other handler
};

// The back key, which is Escape. When the key is released, it is offered to the following until one of them
// handles it: system dialogs, the input blocker, the tutorial, the registered handlers (the newest first),
// the layers (from the front), the navigation.
class IBackButtonInputProvider {
  public:
    Listeners<> OnBackButtonDown, OnBackButtonUp;
    Listeners<> OnBackButtonUnhandled;  // raised if nothing has handled the key; a battle then pauses

    virtual bool IsBackButtonPressed() const = 0;
    virtual bool IsBackButtonRepeated() const = 0;  // the last two presses came within a second
    virtual void RegisterHandler(WeakRef<IBackButtonHandler> handler) = 0;
    virtual void UnregisterHandler(IBackButtonHandler* handler) = 0;
};

class BackButtonInputProvider final : public Larkhill::Object, public IBackButtonInputProvider {
    INJECTABLE();

  public:
    bool IsBackButtonPressed() const override;
    bool IsBackButtonRepeated() const override { return _isRepeated; }
    void RegisterHandler(WeakRef<IBackButtonHandler> handler) override;
    void UnregisterHandler(IBackButtonHandler* handler) override;

  private:
    void PostConstruct() override;
    void OnUpdate();
    bool DispatchBackAction();

    IFrameEventNotifierSystem* _frames = nullptr;
    INavigationService* _navigationService = nullptr;
    IUILayerService* _layerService = nullptr;
    InputBlockerController* _inputBlockerController = nullptr;
    std::vector<WeakRef<IBackButtonHandler>> _orderedCustomBackButtonHandlers;
    double _lastPress = -INFINITY;
    bool _isRepeated = false;
};

enum class AndroidBackButtonPanelResponse {
    None,              // passes the key on
    NavigationAction,  // requests the given transition
    Action,            // sends the given action
    Suspend,           // opens the dialog that asks whether to quit the game
    Block,
};

bool AnswerBackButton(AndroidBackButtonPanelResponse response, const std::string& action);
// Returns true, and logs an error, if the response needs the name of an action and there is none. `owner` is
// for the log line, such as "UI Panel (shop)".
bool LacksBackButtonAction(AndroidBackButtonPanelResponse response, const std::string& action,
                           const std::string& owner);

// Handles the back key for an object that opens within a screen, before the layers and the navigation get the
// key. It does so only while it is enabled and nothing covers its object.
class SceneNodeBackButtonHandler final : public Larkhill::GameComponent, public IBackButtonHandler {
    INJECTABLE();

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_androidBackButtonResponse", &T::_androidBackButtonResponse)("backButtonAction",
                                                                        &T::_backButtonAction);
    }

    bool HandleBackButton() override;
    void OnEnabled() override { _backButtonInputProvider->RegisterHandler(this); }
    void OnDisabled() override { _backButtonInputProvider->UnregisterHandler(this); }

  private:
    IBackButtonInputProvider* _backButtonInputProvider = nullptr;
    AndroidBackButtonPanelResponse _androidBackButtonResponse = AndroidBackButtonPanelResponse::None;
    std::string _backButtonAction;
};

}  // namespace Tallow
