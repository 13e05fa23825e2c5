#pragma once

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
    virtual bool HandleBackButton() = 0;  // true takes the key
};

// The back key, which is Escape. At its release the first of these takes it: the input blocker, the tutorial,
// the handlers from the newest back, the layers from the front, the navigation.
class IBackButtonInputProvider {
  public:
    Listeners<> OnBackButtonDown, OnBackButtonUp;
    Listeners<> OnBackButtonUnhandled;  // none took it: a battle pauses

    virtual bool IsBackButtonPressed() const = 0;
    virtual void RegisterHandler(WeakRef<IBackButtonHandler> handler) = 0;
    virtual void UnregisterHandler(IBackButtonHandler* handler) = 0;
};

class BackButtonInputProvider final : public Larkhill::Object, public IBackButtonInputProvider {
    INJECTABLE();

  public:
    bool IsBackButtonPressed() const override;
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
};

enum class AndroidBackButtonPanelResponse {
    None,              // passes it on
    NavigationAction,  // asks for the transition of that name
    Action,            // sends the action of that name
    Suspend,           // asks whether to quit
    Block,
};

bool AnswerBackButton(AndroidBackButtonPanelResponse response, const std::string& action);
// Logs a response that needs a name and has none. `owner` is such as "UI Panel (shop)".
bool LacksBackButtonAction(AndroidBackButtonPanelResponse response, const std::string& action,
                           const std::string& owner);

// Answers the back key before the layers and the navigation, for what opens within a screen: while it is enabled
// and nothing lies over it.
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
