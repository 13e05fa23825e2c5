#pragma once

#include <string>

#include "client/foundation/events/Action.h"
#include "client/foundation/events/Event.h"
#include "client/foundation/injection/GameComponent.h"
#include "client/foundation/injection/ILifecycleAware.h"

namespace Tallow {

// An alert of the operating system with one button, for as long as the game has no dialog of its own.
class INativeAlertWrapper {
  public:
    virtual void DisplayAlert(const std::string& title, const std::string& message,
                              const std::string& buttonText, Larkhill::Action<> onClosed) = 0;
};

// The one that ships: the engine's alert.
class AndroidNativeAlertWrapper final : public Larkhill::Object,
                                        public INativeAlertWrapper,
                                        public Larkhill::ILifecycleAware {
  public:
    void DisplayAlert(const std::string& title, const std::string& message, const std::string& buttonText,
                      Larkhill::Action<> onClosed) override;
    void OnAppReset() override;
};

// Where a plug-in that shows the alert reports its end, by a message to a scene object.
class IosNativeAlertCallbackReceiver final : public Larkhill::GameComponent {
  public:
    Larkhill::Event<> OnNextAlertClosed;  // forgets its listeners once it was raised

    void OnAlertClosed(const std::string& message);
};

// Waits for that report; the plug-in itself is no part of this build. Of two alerts only the later is
// answered.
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

// Only logs the texts.
class EditorNativeAlertAlertWrapper final : public Larkhill::Object, public INativeAlertWrapper {
  public:
    void DisplayAlert(const std::string& title, const std::string& message, const std::string& buttonText,
                      Larkhill::Action<> onClosed) override;
};

}  // namespace Tallow
