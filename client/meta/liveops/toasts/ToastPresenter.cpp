#include "client/meta/liveops/toasts/ToastPresenter.h"

#include "client/foundation/frame/IFrameEventNotifierSystem.h"
#include "client/foundation/injection/GameComponent.h"
#include "client/meta/liveops/toasts/ToastModel.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/layers/IUILayerService.h"
#include "client/ui/models/ListModelCollection.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/fields/NamedClass.h"
#include "engine/ui/Canvas.h"

namespace Tallow {

INJECT_FIELDS(ToastPresenter, Larkhill::Object, _assetManager, _layers)

void ToastPresenter::Initialize(Larkhill::Callback<> onInitialized) {
    _assetManager->GetAsset(
        "prefab.toasts.Presenter",
        [onInitialized = std::move(onInitialized)](ResourceHandle) mutable { onInitialized(); }, {}, true,
        &_layers->GetLayer(UILayerType::GlobalPopupLayer)->Object());
}

// The toast that shows now, as the only item of "ShownToasts".
class ToastDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _toasts, _frames, _navigationService);

    static constexpr float kSecondsShown = 4;  // as long as the clip "prefab.toasts.Pass"
    static constexpr float kSecondsToRead = 2;
    static constexpr float kSecondsBetween = 0.3f;

    void Initialize() override {
        _shown = AddModel(ListModelCollection::Create("ShownToasts"));
        AddDataActionListener<&ToastDataProvider::OnOpen>("OpenToast", this);
        Subscribe<&ToastDataProvider::ShowNext>(_toasts->OnToastAdded, this);
        Subscribe<&ToastDataProvider::OnFiltersChanged>(_toasts->OnToastFiltersChanged, this);
        ShowNext();
    }

    void ShowNext() {
        if (_toast || IsDisposed()) return;
        _toast = _toasts->GetNextToast();
        if (!_toast) return;
        _shown->Add(_toast->Data ? _toast->Data->CreateModel(*_toast) : NewModel<ToastModel>(*_toast));
        _secondsLeft = kSecondsShown + kSecondsBetween;
        Subscribe<&ToastDataProvider::OnUpdate>(_frames->OnUpdated, this);
    }

    void OnUpdate() {
        _secondsLeft -= Engine::Time::RealDelta();
        if (_secondsLeft <= kSecondsBetween && _shown->Count() > 0) return Hide();
        if (_secondsLeft > 0) return;
        Unsubscribe<&ToastDataProvider::OnUpdate>(_frames->OnUpdated, this);
        _toast.reset();
        ShowNext();
    }

    void OnFiltersChanged() {
        if (_shown->Count() > 0 && !_toasts->IsAllowed(_toast->Type)) {
            if (_secondsLeft > kSecondsShown + kSecondsBetween - kSecondsToRead) _toasts->PutBackLast();
            Hide();
        }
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
    std::optional<ToastInfo> _toast;  // also in the pause behind it
    float _secondsLeft = 0;
};
AUTHORED(ToastDataProvider, UIDataProviderBase);

// Hangs the toasts where the open screen has room for them.
class ToastPlace final : public Larkhill::GameComponent {
    INJECTABLE(Larkhill::GameComponent, _toasts);

  public:
    void OnFrame(float) override { Object().SetAnchoredPosition({0, -RoomAbove()}); }

  private:
    float RoomAbove() const {
        if (!_toasts->Covered || !_toasts->Covered->IsActive()) return _toasts->RoomAbove();
        const Engine::SceneObject& screen = *Object().Parent();
        const Engine::Vector2 top = Engine::Canvas::ScreenRectOf(*_toasts->Covered).Max();
        const auto local = Engine::Canvas::ScreenToLocal(screen, top);
        return local ? screen.LocalRect().Max().y - local->y : _toasts->RoomAbove();
    }

    const ToastController* _toasts = nullptr;
};
AUTHORED(ToastPlace);

// On what toasts may cover while it shows.
class CoveredByToasts final : public Larkhill::GameComponent {
    INJECTABLE(Larkhill::GameComponent, _toasts);

  public:
    void OnEnabled() override { _toasts->Covered = Object(); }

  private:
    ToastController* _toasts = nullptr;
};
AUTHORED(CoveredByToasts);

}  // namespace Tallow
