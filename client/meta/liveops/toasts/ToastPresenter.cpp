/*
 * Loads the toast object into the popup layer and controls what it shows and where.
 * ToastDataProvider takes a toast from the ToastController, publishes it as a list item, counts
 * down frame by frame, clears the list and asks for the next toast after a short pause. `_toast`
 * stays set through both phases, which keeps a second toast from starting early. Independently of
 * this, ToastHook adjusts the object's height in each late frame while a toast is shown.
 */
#include "client/meta/liveops/toasts/ToastPresenter.h"

#include "client/foundation/frame/IFrameEventNotifierSystem.h"
#include "client/meta/liveops/toasts/ToastModel.h"
#include "client/ui/containers/RelativeBindingContainer.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/layers/IUILayerService.h"
#include "client/ui/models/ListModelCollection.h"
#include "client/ui/panels/PanelBase.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/fields/NamedClass.h"
#include "engine/pointer/Pointers.h"
#include "engine/ui/Canvas.h"

namespace Tallow {

INJECT_FIELDS(ToastPresenter, Larkhill::Object, _assetManager, _layers)

void ToastPresenter::Initialize(Larkhill::Callback<> onInitialized) {
    // Initialization counts as finished only when the asset request calls back, so `onInitialized`
    // moves into that callback.
    _assetManager->GetAsset(
        "prefab.toasts.Presenter",
        [onInitialized = std::move(onInitialized)](ResourceHandle) mutable { onInitialized(); }, {}, true,
        &_layers->GetLayer(UILayerType::GlobalPopupLayer)->Object());
}

// Provides the toast that is shown now, as the only item of "ShownToasts".
class ToastDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _toasts, _frames, _navigationService);

    static constexpr float kSecondsShown = 4;  // the length of the clip "prefab.toasts.Pass"
    static constexpr float kSecondsToRead = 2;
    static constexpr float kSecondsBetween = 0.3f;

    void Initialize() override {
        _shown = AddModel(ListModelCollection::Create("ShownToasts"));
        AddDataActionListener<&ToastDataProvider::OnOpen>("OpenToast", this);
        Subscribe<&ToastDataProvider::ShowNext>(_toasts->OnToastAdded, this);
        Subscribe<&ToastDataProvider::OnFiltersChanged>(_toasts->OnToastFiltersChanged, this);
        // Picks up a toast that was queued before the subscriptions above existed.
        ShowNext();
    }

    void ShowNext() {
        if (_toast) return;
        _toast = _toasts->GetNextToast();
        if (!_toast) return;
        _shown->Add(_toast->Data ? _toast->Data->CreateModel(*_toast) : NewModel<ToastModel>(*_toast));
        // The countdown covers display and pause: it starts at 4.3, the toast is hidden at 0.3,
        // and the next one is requested at 0.
        _secondsLeft = kSecondsShown + kSecondsBetween;
        Subscribe<&ToastDataProvider::OnUpdate>(_frames->OnUpdated, this);
    }

    void OnUpdate() {
        _secondsLeft -= Engine::Time::RealDelta();
        // Without the check of the count, Hide would run again in every frame of the pause and set
        // the countdown back to 0.3, so the pause would never end.
        if (_secondsLeft <= kSecondsBetween && _shown->Count() > 0) return Hide();
        if (_secondsLeft > 0) return;
        Unsubscribe<&ToastDataProvider::OnUpdate>(_frames->OnUpdated, this);
        // Must come before ShowNext, which returns at once while `_toast` is set.
        _toast.reset();
        ShowNext();
    }

    void OnFiltersChanged() {
        if (_shown->Count() > 0 && !_toasts->IsAllowed(_toast->Type)) {
            // A toast that was visible for less than 2 seconds, so with more than 2.3 left on the
            // countdown, goes back to be shown again later. After that it counts as read.
            if (_secondsLeft > kSecondsShown + kSecondsBetween - kSecondsToRead) _toasts->PutBackLast();
            Hide();
        }
        // Has an effect only if no toast is in progress. After the Hide above, the pause still has
        // to run out first.
        ShowNext();
    }

    void OnOpen(ToastModel& toast) {
        Hide();
        toast.ExecuteNavigationAction(*_navigationService);
    }

    void Hide() {
        _shown->Clear();
        _secondsLeft = kSecondsBetween;
    }

    ToastController* _toasts = nullptr;
    IFrameEventNotifierSystem* _frames = nullptr;
    INavigationService* _navigationService = nullptr;

    ModelRef<ListModelCollection> _shown;
    std::optional<ToastInfo> _toast;  // stays set during the pause after the toast
    float _secondsLeft = 0;
};
AUTHORED(ToastDataProvider, UIDataProviderBase);

// Marks the position at which a screen wants its toasts.
class ToastPlace final : public Engine::Component {};
AUTHORED(ToastPlace);

// Moves the toasts to the ToastPlace of the topmost screen. If that screen has no ToastPlace, moves the
// toasts to the top of their parent.
class ToastHook final : public Engine::Component {
  public:
    void OnLateFrame() override {
        if (!Object().GetBelow<RelativeBindingContainer>()) return;  // no toast is shown
        const float top = Engine::Canvas::ScreenRectOf(FindPlace()).Max().y;
        Object().SetPosition({Object().Position().x, top});
    }

  private:
    const Engine::SceneObject& FindPlace() const {
        const Engine::SceneObject& parent = *Object().Parent();
        std::vector<Engine::SceneObject*> hits;
        Engine::Pointers::FindHits(Engine::Canvas::ScreenRectOf(parent).Center(), hits);
        for (const Engine::SceneObject* hit : hits)
            if (const auto* screen = hit->GetAbove<PanelBase>()) {
                // If the screen has several places, the last one found is used.
                const auto places = screen->Object().GetAllBelow<ToastPlace>();
                return places.empty() ? parent : places.back()->Object();
            }
        return parent;
    }
};
AUTHORED(ToastHook);

}  // namespace Tallow
