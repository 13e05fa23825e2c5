#pragma once

#include <string>

#include "client/foundation/events/Action.h"
#include "client/foundation/events/Event.h"
#include "client/foundation/injection/GameComponent.h"
#include "client/foundation/injection/ILifecycleAware.h"

namespace Tallow {

// Shows an alert of the operating system with one button, for errors that come before the game can show its
// own dialog.
class INativeAlertWrapper {
  public:
    virtual void DisplayAlert(const std::string& title, const std::string& message,
                              const std::string& buttonText, Larkhill::Action<> onClosed) = 0;
};

// Shows the engine's alert. Despite this class's name, all platforms use it.
class AndroidNativeAlertWrapper final : public Larkhill::Object,
                                        public INativeAlertWrapper,
                                        public Larkhill::ILifecycleAware {
  public:
    void DisplayAlert(const std::string& title, const std::string& message, const std::string& buttonText,
                      Larkhill::Action<> onClosed) override;
    void OnAppReset() override;
};

// Receives the message that the iOS plug-in sends to a scene object when the player has closed its alert.
class IosNativeAlertCallbackReceiver final : public Larkhill::GameComponent {
  public:
    // Raised when the player has closed an alert. Then all listeners are removed, so each is called only
    // once.
    Larkhill::Event<> OnNextAlertClosed;

    void OnAlertClosed(const std::string& message);
};

// Shows no alert, because the iOS plug-in that would show it is not part of this build. Calls `onClosed` when
// the IosNativeAlertCallbackReceiver gets the plug-in's message. If DisplayAlert is called again before that,
// only the second `onClosed` is called.
class IosNativeAlertWrapper final : public Larkhill::Object, public INativeAlertWrapper {
    INJECTABLE();

  public:
    void DisplayAlert(const std::string& title, const std::string& message, const std::string& buttonText,
                      Larkhill::Action<> onClosed) override;

  private:
    void InvokeOnClosedCallback() { std::exchange(_onClosed, {})(); }

    IosNativeAlertCallbackReceiver* _nativeAlertCallbackReceiver = nullptr;
    Larkhill::Action<> _onClosed;
};

// Writes the alert's texts to the log instead of showing them.
class EditorNativeAlertAlertWrapper final : public Larkhill::Object, public INativeAlertWrapper {
  public:
    void DisplayAlert(const std::string& title, const std::string& message, const std::string& buttonText,
                      Larkhill::Action<> onClosed) override;
};

}  // namespace Tallow
