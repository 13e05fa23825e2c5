#include "client/ui/tooltips/Tooltips.h"

#include "client/content/localization/LocText.h"
#include "client/ui/animation/AnimationTriggers.h"
#include "client/ui/binding/SmartBinder.h"
#include "client/ui/tooltips/TooltipContentModel.h"
#include "engine/core/Scene.h"
#include "engine/fields/NamedClass.h"
#include "engine/platform/Screen.h"
#include "engine/pointer/Pointers.h"
#include "engine/ui/Canvas.h"

namespace Tallow {

AUTHORED(TallowTooltip);

void TallowTooltip::Initialize(Engine::SceneObject& target, const std::string& titleLocId,
                               const std::string& messageLocId) {
    HideTooltip();
    for (auto [label, locId] : {std::pair{_titleLocText.Get(), titleLocId}, {_locText.Get(), messageLocId}}) {
        label->Object().SetActive(!locId.empty());
        label->Override(locId);
    }
    StartRoutine(Follow(target));
}

// Places the tooltip again in each frame, because its target moves when the window changes its size, or when
// the player turns the wheel.
Engine::Routine TallowTooltip::Follow(Engine::Ref<Engine::SceneObject> target) {
    co_await Engine::NextFrame();
    co_await Engine::NextFrame();
    ShowTooltip();
    for (; target; co_await Engine::NextFrame())
        PositionTooltip(*target);
}

void TallowTooltip::PositionTooltip(const Engine::SceneObject& target) {
    const float scale = Engine::Canvas::RootOf(Object())->ScaleFactor();
    const Engine::Vector2 inset{ScreenEdgeInset, ScreenEdgeInset};
    const Engine::Vector2 min = Engine::Screen::SafeArea().Min() + inset,
                          max = Engine::Screen::SafeArea().Max() - inset;
    const Engine::Rect around = Engine::Canvas::ScreenRectOf(target);
    const Engine::Vector2 size = _view->Size();
    const float pointerHeight = _pointerUp->Size().y;

    const bool isBelow = around.Max().y + scale * (size.y + pointerHeight) > max.y;
    _pointerUp->SetActive(isBelow);
    _pointerDown->SetActive(!isBelow);
    const Engine::Vector2 anchor = Min(Max(around.At({0.5f, isBelow ? 0.0f : 1.0f}), min), max);
    Object().SetPosition({anchor, 0});

    const float left = anchor.x - scale * size.x / 2;
    const float shift = left < min.x ? min.x - left : std::min(max.x - (left + scale * size.x), 0.0f);
    _view->SetAnchoredPosition({shift / scale, (isBelow ? -1 : 1) * (size.y / 2 + pointerHeight)});
}

void TallowTooltip::ShowTooltip() {
    _canvasGroup->Alpha = 1;
    _canvasGroup->BlocksTouches = true;
    if (_animation) _animation->PlayDefault();
}

// Makes the tooltip invisible, and lets touches through: until the tooltip is placed, it lies in the middle
// of the screen, and would block the touches there.
void TallowTooltip::HideTooltip() {
    _canvasGroup->Alpha = 0;
    _canvasGroup->BlocksTouches = false;
    _pointerDown->SetActive(true);
    _pointerUp->SetActive(false);
}

AUTHORED(TooltipLayerController);
INJECT_FIELDS(TooltipLayerController, GameComponent, _backButtonInputProvider)

void TooltipLayerController::OnCreated() {
    Engine::Pointers::AnyPress().Listen(*this, [this](Engine::Vector2) { OnAnyPress(); });
}

void TooltipLayerController::OnAnyPress() {
    _targetOfPressed = _activeTooltip ? _target : nullptr;
    HideTooltips();
}

// Hides the tooltip when its target is destroyed or covered. Otherwise the tooltip could point at nothing on
// the next screen, or cover something that has opened.
void TooltipLayerController::OnFrame(float) {
    if (_activeTooltip && !(_target && Engine::Pointers::IsUncovered(*_target))) HideTooltips();
}

// Shows a tooltip for `target`. Registers for the back key here, and not at the start, because the handler
// that registered last gets the key first.
void TooltipLayerController::PlaceDefaultTooltip(Engine::SceneObject& target, const std::string& titleLocId,
                                                 const std::string& messageLocId) {
    // If this tap has just closed the target's tooltip, don't open it again.
    if (_activeTooltip || std::exchange(_targetOfPressed, nullptr) == &target) return;
    _target = target;
    _activeTooltip = Engine::Instantiate(*_tooltipDefault, &Object());
    _activeTooltip->Initialize(target, titleLocId, messageLocId);
    _backButtonInputProvider->RegisterHandler(this);
}

void TooltipLayerController::HideTooltips() {
    TallowTooltip* tooltip = std::exchange(_activeTooltip, nullptr);
    if (!tooltip) return;
    Engine::Destroy(tooltip->Object());
    _backButtonInputProvider->UnregisterHandler(this);
}

bool TooltipLayerController::HandleBackButton() {
    if (!_activeTooltip) return false;
    HideTooltips();
    return true;
}

// Shows a tooltip for _tooltipTarget, or else for its own object, when its button is clicked.
class TooltipButton final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_titleLocId", &T::_titleLocId)("_messageLocId", &T::_messageLocId);
        f("_tooltipTarget", &T::_tooltipTarget)("_button", &T::_button)("_controller", &T::_controller);
    }

    void SetLocIds(const std::string& titleLocId, const std::string& messageLocId) {
        _titleLocId = titleLocId;
        _messageLocId = messageLocId;
    }

    void OnCreated() override {
        if (_button) _button->Clicked.Listen(*this, [this] { Show(); });
    }

  private:
    void Show() {
        if (!Enabled()) return;
        if (const Engine::SceneObject* tagged =
                _controller ? nullptr : Engine::Scene::FindTagged("TooltipController"))
            _controller = tagged->Get<TooltipLayerController>();
        if (_controller)
            _controller->PlaceDefaultTooltip(_tooltipTarget ? *_tooltipTarget : Object(), _titleLocId,
                                             _messageLocId);
    }

    std::string _titleLocId, _messageLocId;
    Engine::Ref<Engine::SceneObject> _tooltipTarget;
    Engine::Ref<Engine::Button> _button;
    Engine::Ref<TooltipLayerController> _controller;
};
AUTHORED(TooltipButton);

class TooltipContentBinder final : public UIBinderBase<TooltipContentModel> {
    void Refresh() override {
        if (auto* button = Object().Get<TooltipButton>())
            button->SetLocIds(DataContext()->TitleLocId(), DataContext()->MessageLocId());
    }
};
AUTHORED(TooltipContentBinder);

}  // namespace Tallow
