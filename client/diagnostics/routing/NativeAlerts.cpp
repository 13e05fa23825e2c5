/*
 * Implements three ways to handle a request for an alert: pass it to the engine, wait for a
 * message that it was closed, or log its texts. In the second, DisplayAlert stores the callback
 * and subscribes to the receiver's event, which OnAlertClosed raises and then empties.
 */
#include "client/diagnostics/routing/NativeAlerts.h"

#include "client/foundation/log/TallowLog.h"
#include "engine/platform/Alert.h"

namespace Tallow {

void AndroidNativeAlertWrapper::DisplayAlert(const std::string& title, const std::string& message,
                                             const std::string& buttonText, Larkhill::Action<> onClosed) {
    // The callback moves into the engine's alert, so this object keeps no state of its own.
    Engine::Alert::Show({title, message, buttonText}, std::move(onClosed));
}

// Closes an open alert at a soft reboot. Otherwise its button would no longer work, and the next boot could
// not show an alert of its own.
void AndroidNativeAlertWrapper::OnAppReset() { Engine::Alert::Dismiss(); }

void IosNativeAlertCallbackReceiver::OnAlertClosed(const std::string&) {
    OnNextAlertClosed();
    OnNextAlertClosed.Clear();
}

INJECT_FIELDS(IosNativeAlertWrapper, Larkhill::Object, _nativeAlertCallbackReceiver)

void IosNativeAlertWrapper::DisplayAlert(const std::string&, const std::string&, const std::string&,
                                         Larkhill::Action<> onClosed) {
    _onClosed = std::move(onClosed);
    Larkhill::Subscribe<&IosNativeAlertWrapper::InvokeOnClosedCallback>(
        _nativeAlertCallbackReceiver->OnNextAlertClosed, this);
}

// Never calls the callback, so whatever waits for the alert to be closed does not go on.
void EditorNativeAlertAlertWrapper::DisplayAlert(const std::string& title, const std::string& message,
                                                 const std::string& buttonText, Larkhill::Action<>) {
    TallowLog::Error(LogCategory::System, "Would show an alert if on device.\nTitle: " + title +
                                              "\nMessage: " + message + "\nButton Text: " + buttonText);
}

}  // namespace Tallow
