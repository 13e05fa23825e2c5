#pragma once

#include "client/content/localization/Localization_testing.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/ui/core/IUIDataProvidingService.h"
#include "client/ui/overlays/FullScreenOverlayController.h"
#include "client/ui/panels/IUIPanelService.h"
#include "client/ui/popups/IUIPopupService.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/fields/Assets.h"
#include "engine/pointer/Hand.h"

namespace Tallow {

// A server's clock that stands until a test moves it.
struct StandingServerClock final : Larkhill::Object, IServerClock {
    DateTime Now() const override { return now; }
    DateTime ServerTimeAtLastServerCall() const override { return now; }
    void SetServerTimeAtLastServerCall(DateTime time) override { now = time; }
    int64_t ToTimestampSeconds() const override;

    DateTime now = DateTime::Of({2030, 6, 1});
};

// The real UI root and all its services over the real assets, texts and sound, in a window of 1280 by 720,
// and a hand that taps. To add templates of its own, a test calls Engine::Assets::AddJson before Start.
class UITest : public LocalizationTest {
  protected:
    ~UITest() override;

    // Starts the client. A second call restarts it by a soft reboot.
    Larkhill::Injector& Start(const Larkhill::TestModule::Configuration& configure = {});
    // Adds the navigation spaces that the asset at `address` lists.
    void StartNavigation(const std::string& address);

    // Runs frames until no navigation, panel or popup is in a transition.
    void Rest();
    void Navigate(std::string_view transitionName);  // also calls Rest
    void PressBack();                                // also calls Rest

    static IUIPanelService& Panels() { return Get<IUIPanelService>(); }
    static IUIPopupService& Popups() { return Get<IUIPopupService>(); }
    static INavigationService& Navigation() { return Get<INavigationService>(); }
    static IUIDataProvidingService& Data() { return Get<IUIDataProvidingService>(); }
    static bool IsInputBlocked() { return Get<InputBlockerController>().IsActive(); }

    StandingServerClock clock;
    Engine::Hand hand;
    Engine::Ref<Engine::SceneObject> uiRoot;

  private:
    void Shutdown();

    Engine::Ref<Engine::SceneObject> _navigationFile;
};

}  // namespace Tallow
