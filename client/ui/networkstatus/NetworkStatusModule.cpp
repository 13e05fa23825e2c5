#include "client/ui/networkstatus/NetworkStatusModule.h"

#include "client/config/overrides/GlobalNamedValueOverridesInitialization.h"
#include "client/ui/networkstatus/NetworkConnectivityLostReporter.h"
#include "client/ui/popups/IUIPopupService.h"

namespace Tallow {

namespace {

class RestartPrompt final : public Larkhill::Object, public IRestartPrompt {
    INJECTABLE(Larkhill::Object, _popups);

  public:
    void ShowRestartPrompt(const std::string& title, const std::string& text, const std::string& button,
                           Larkhill::Callback<> onPressed) override {
        _popups->DisplaySystemDialog(
            {.Title = title, .ShouldLocalizeTitle = false, .Message = text, .ShouldLocalizeMessage = false},
            {{.ButtonText = button,
              .ButtonCallback = [onPressed = std::move(onPressed)]() mutable { onPressed(); },
              .LocalizeText = false}});
    }

  private:
    IUIPopupService* _popups = nullptr;
};

}  // namespace

void NetworkStatusModule::Configure() {
    BindInterfaceFromTo<IRestartPrompt, RestartPrompt>();
    BindInterfaceFromTo<INetworkConnectivityLostReporter, NetworkConnectivityLostReporter>();
}

}  // namespace Tallow
