#include "client/meta/tutorial/pointers/OverlayText.h"

#include "client/meta/tutorial/pointers/PointerDirection.h"
#include "client/meta/tutorial/pointers/TapToContinue.h"
#include "client/ui/interaction/ITutorialTargetingSystem.h"
#include "engine/core/Time.h"
#include "engine/fields/NamedClass.h"
#include "engine/text/Label.h"

namespace Tallow {

using Engine::Vector2;

// A box of text, with an arrow that points at the target. The arrow's sprite points right.
class OverlayTextView final : public Larkhill::GameComponent {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_tapToContinueBtn", &T::_tapToContinueBtn)("_text", &T::_text);
        f("_textContainer", &T::_textContainer)("_arrow", &T::_arrow)("_tapSign", &T::_tapSign);
    }

    void SetTapToContinue(Larkhill::Callback<> action) {
        _tapToContinueBtn->SetOnContinueAction(std::move(action));
    }
    void DisableTapToContinue() { SetTapToContinue(nullptr); }
    void ShowTapSign(bool isShown) { _tapSign->SetActive(isShown); }

    void ConfigureAsScreenAnchored(const std::string& nonLocalizedText, Vector2 anchor) {
        _arrow->SetActive(false);
        _text->SetText(nonLocalizedText);
        _textContainer->SetAnchors(anchor, anchor);
        _textContainer->SetPivot(anchor);
        _textContainer->SetAnchoredPosition({});
    }

    void ConfigureAsTargeted(const std::string& nonLocalizedText, Vector2 targetPosition, Vector2 anchor) {
        ConfigureAsScreenAnchored(nonLocalizedText, anchor);
        const Vector2 away = (Vector2{0.5f, 0.5f} - anchor).Normalized();
        const Vector2 tail = away * TutorialOverlay::CanvasScale() * _arrow->Size().x;
        _textContainer->SetPosition({targetPosition + tail, 0});
        _arrow->SetActive(true);
        _arrow->SetAnchors(anchor, anchor);  // so that it stays at the box when the window changes its size
        _arrow->SetPosition({targetPosition + tail / 2, 0});
        _arrow->SetLocalRotation(TurnedTowards(-away));
    }

  private:
    Engine::Ref<TapToContinue> _tapToContinueBtn;
    Engine::Ref<Engine::Label> _text;
    Engine::Ref<Engine::SceneObject> _textContainer, _arrow, _tapSign;
};
AUTHORED(OverlayTextView);

INJECT_FIELDS(TutorialOverlayTextManager, Larkhill::Object, _targets)

void TutorialOverlayTextManager::ShowOverlayText(const OverlayTextConfigData& configData,
                                                 Larkhill::Callback<> onShowComplete) {
    auto configure = [this, config = configData](Engine::SceneObject& instance) {
        OverlayTextView& view = *Engine::Ref(instance.Get<OverlayTextView>());
        view.DisableTapToContinue();
        if (!config.HasTarget) return view.ConfigureAsScreenAnchored(config.Message, config.PositionAnchor);

        const Vector2 side = (Vector2{0.5f, 0.5f} - config.PositionAnchor) * 2;
        const Vector2 offset = _targets->GetOffsetPosition(config.TargetId, side) + config.PositionOffset;
        view.ConfigureAsTargeted(
            config.Message,
            _targets->GetScreenPosition(config.TargetId) + offset * TutorialOverlay::CanvasScale(),
            config.PositionAnchor);
    };
    _overlay.Show(configure, std::move(onShowComplete));
}

void TutorialOverlayTextManager::ShowThatATapGoesOn(bool isWaited) {
    if (auto* view = _overlay.Instance() ? _overlay.Instance()->Get<OverlayTextView>() : nullptr)
        view->ShowTapSign(isWaited);
}

void NonLocalizedTextOverlayAction::ShowPopup(Larkhill::Callback<> onCompleted) {
    _onCompleted = std::move(onCompleted);
    _startShowTime = Engine::Time::Now();
    _overlay.Show({}, {this, &NonLocalizedTextOverlayAction::ListenForTap});
}

void NonLocalizedTextOverlayAction::ListenForTap() {
    auto* view = _overlay.Instance() ? _overlay.Instance()->Get<OverlayTextView>() : nullptr;
    if (!view) return _onCompleted();
    view->ConfigureAsScreenAnchored(_text, {0.5f, 0.5f});
    view->SetTapToContinue({this, &NonLocalizedTextOverlayAction::OnTap});
}

// Ignores taps in the first half second: they were meant for what the text now covers.
void NonLocalizedTextOverlayAction::OnTap() {
    constexpr double kMinimumShowTime = 0.5;
    if (Engine::Time::Now() - _startShowTime < kMinimumShowTime) return ListenForTap();
    Hide();
    _onCompleted();
}

}  // namespace Tallow
