/*
 * Runs the client for a test, with components of the root prefab bound into the injector, and
 * steps frames by hand until the screens are still. Start comes first and StartNavigation after
 * it, because Start shuts down what ran before, including the navigation file. Navigate and
 * PressBack send one input and then wait in Rest.
 */
#include "client/ui/root/UI_testing.h"

#include "client/content/audio/AudioModule.h"
#include "client/foundation/time/TimeConversion.h"
#include "client/ui/layers/Scrims.h"
#include "client/ui/overlays/CanvasLayersController.h"
#include "client/ui/popups/PopupProvider.h"
#include "client/ui/root/UiModule.h"
#include "client/ui/root/UIRoot.h"
#include "client/ui/screens/TallowNavigationManager.h"
#include "engine/fields/Template.h"

namespace Tallow {

int64_t StandingServerClock::ToTimestampSeconds() const {
    return TimeConversion::FromDateTimeToTimestamp(now);
}

UITest::~UITest() { Shutdown(); }

void UITest::Shutdown() {
    // This comes before the objects are destroyed, because the bindings made in Start refer to
    // components of the root.
    Stop();
    if (_navigationFile) Engine::DestroyNow(*_navigationFile);
    if (uiRoot) Engine::DestroyNow(*uiRoot);
}

Larkhill::Injector& UITest::Start(const Larkhill::TestModule::Configuration& configure) {
    Shutdown();
    Engine::Screen::Resize(1280, 720);
    // The root stays inactive until the injector is built, so that its components aren't enabled
    // before their services exist.
    uiRoot =
        Engine::Instantiate(Engine::Assets::Load<Engine::Template>("prefab.ui_Root")->Root(), nullptr, false);
    Larkhill::Injector& injector = LocalizationTest::Start([&](Larkhill::TestModule& module) {
        module.BindInterfaceToInstance<UIRootBehaviour>(*uiRoot->Get<UIRootBehaviour>());
        module.BindInterfaceToInstance<ScrimProvider>(*uiRoot->Get<ScrimProvider>());
        module.BindInterfaceToInstance<IServerClock>(clock);
        module.Install<AudioModule>();
        module.Install<UiModule>();
        if (configure) configure(module);
    });
    uiRoot->SetActive(true);
    Initialize<AudioInitialization>();
    Initialize<InputBlockerController>();
    Initialize<CanvasLayersController>();
    Initialize<PopupProvider>();
    return injector;
}

void UITest::StartNavigation(const std::string& address) {
    _navigationFile = Engine::Instantiate(Engine::Assets::Load<Engine::Template>(address)->Root());
    _navigationFile->GetBelow<NavigationRoot>()->Initialize({});
    _navigationFile->GetBelow<TallowNavigationBehaviour>()->Initialize({});
    Rest();
}

void UITest::Rest() {
    // A step comes before the first check, so that a request just made can begin its transition.
    // One more step follows once all is still. After 300 steps without rest, the test is marked as
    // failed but goes on.
    for (int frame = 0; frame < 300; ++frame) {
        Engine::Step(kFrame);
        if (!Navigation().IsInTransition() && !Panels().AreAnyPanelsInTransition() &&
            !Popups().AreAnyPopupsInTransition())
            return Engine::Step(kFrame);
    }
    ADD_FAILURE() << "The screens do not come to rest";
}

void UITest::Navigate(std::string_view transitionName) {
    Navigation().HandleNavigationRequest(transitionName);
    Rest();
}

void UITest::PressBack() {
    hand.PressKey(Engine::Key::Escape);
    Rest();
}

}  // namespace Tallow
