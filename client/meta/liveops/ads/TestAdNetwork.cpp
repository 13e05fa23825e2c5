/*
 * Simulates an ad network with a timer and a popup. Load looks the ad unit up in Script and
 * answers through RoutineCreator after that unit's delay. Show opens the popup, which adds up real
 * time frame by frame and closes itself at the end. How the popup closes decides the bool that
 * onClosed gets.
 */
#include "client/meta/liveops/ads/TestAdNetwork.h"

#include "client/foundation/frame/RoutineCreator.h"
#include "client/ui/popups/UIPopup.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/fields/NamedClass.h"
#include "engine/ui/UIImage.h"

namespace Tallow {

// Plays the test video, and runs the default action at its end. The close button does not run that action.
class TestVideoPopup final : public UIPopup {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIPopup::Fields(f);
        f("_progress", &T::_progress);
    }

    bool Initialize(const PopupInitializationDetails& details) override {
        ShowTime(0);
        return UIPopup::Initialize(details);
    }

    void OnFrame(float dt) override {
        UIPopup::OnFrame(dt);
        // Time stops counting once the popup is closing, so later frames don't request the default
        // action again.
        if (IsClosing()) return;
        // Count at most kLongestFrame for a slow frame, because the player has not seen the video during the
        // rest of it.
        ShowTime(_secondsPlayed + std::min(Engine::Time::RealDelta(), kLongestFrame));
        if (_secondsPlayed >= kSeconds) CloseWithDefaultAction();
    }

  private:
    static constexpr float kSeconds = 5, kLongestFrame = 0.25f;

    void OnCloseButton() override { CloseWithoutAction(); }
    void ShowTime(float secondsPlayed) {
        _secondsPlayed = secondsPlayed;
        // The right anchor is the played share of the video: 2.5 of 5 seconds gives 0.5, half the
        // width.
        _progress->SetAnchors({0, 0}, {secondsPlayed / kSeconds, 1});
    }

    Engine::Ref<Engine::SceneObject> _progress;
    float _secondsPlayed = 0;
};
AUTHORED(TestVideoPopup);

INJECT_FIELDS(TestAdNetwork, Larkhill::Object, _popupService, _routineCreator)

void TestAdNetwork::Load(const std::string& adUnitId, Larkhill::Callback<bool> onLoaded) {
    // An ad unit that is not in Script gets the defaults and loads after 0.25 seconds. An empty id
    // fails whatever Script says, but is still answered through the delay.
    const AdUnit unit = Script.contains(adUnitId) ? Script.at(adUnitId) : AdUnit();
    const bool isLoaded = !unit.FailsToLoad && !adUnitId.empty();
    _routineCreator->DelayAction([isLoaded, onLoaded = std::move(onLoaded)]() mutable { onLoaded(isLoaded); },
                                 unit.SecondsToLoad);
}

void TestAdNetwork::Show(Larkhill::Action<bool> onClosed) {
    // Both actions share this flag. DefaultAction has to run before CloseAction reads it; after
    // the close button it is still false.
    auto wasWatched = std::make_shared<bool>(false);
    auto details = std::make_shared<PopupInitializationDetails>();
    details->DefaultAction = [wasWatched] { *wasWatched = true; };
    details->CloseAction = [wasWatched, onClosed] { onClosed(*wasWatched); };
    _popupService->ActivatePopup("prefab.ads.TestVideo", UILayerType::GlobalPopupLayer, details);
}

}  // namespace Tallow
