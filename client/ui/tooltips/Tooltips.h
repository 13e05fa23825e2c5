#pragma once

#include "client/ui/screens/BackButton.h"
#include "engine/controls/Button.h"
#include "engine/ui/CanvasGroup.h"

namespace Tallow {

class AnimationTrigger;
class LocText;

// A bubble above its target, or below the target if there is no room above, and always within the safe area.
class TallowTooltip final : public Engine::Component {
  public:
    static constexpr float ScreenEdgeInset = 10;  // in pixels

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_view", &T::_view)("_titleLocText", &T::_titleLocText)("_locText", &T::_locText);
        f("_canvasGroup", &T::_canvasGroup)("_animation", &T::_animation);
        f("_pointerUp", &T::_pointerUp)("_pointerDown", &T::_pointerDown);
    }

    // Shows the tooltip two frames later, when its texts have been laid out. A label whose id is empty is
    // hidden.
    void Initialize(Engine::SceneObject& target, const std::string& titleLocId,
                    const std::string& messageLocId);
    void PositionTooltip(const Engine::SceneObject& target);
    void ShowTooltip();
    void HideTooltip();

  private:
    Engine::Routine Follow(Engine::Ref<Engine::SceneObject> target);

    Engine::Ref<Engine::SceneObject> _view, _pointerUp, _pointerDown;
    Engine::Ref<LocText> _titleLocText, _locText;
    Engine::Ref<Engine::CanvasGroup> _canvasGroup;
    Engine::Ref<AnimationTrigger> _animation;
};

// Shows one tooltip at a time. It disappears at the next touch, at the back key, and when its target is
// destroyed or covered. The touch still has its usual effect, but a touch on the target doesn't show the
// tooltip again. Other code finds this component by the tag "TooltipController".
class TooltipLayerController final : public Larkhill::GameComponent, public IBackButtonHandler {
    INJECTABLE();

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_tooltipDefault", &T::_tooltipDefault);
    }

    void PlaceDefaultTooltip(Engine::SceneObject& target, const std::string& titleLocId,
                             const std::string& messageLocId);
    void HideTooltips();
    bool HandleBackButton() override;

    void OnCreated() override;
    void OnFrame(float) override;

  private:
    void OnAnyPress();

    IBackButtonInputProvider* _backButtonInputProvider = nullptr;
    Engine::Ref<TallowTooltip> _tooltipDefault, _activeTooltip;
    Engine::Ref<Engine::SceneObject> _target;
    // The target whose tooltip was hidden by the latest press, or null.
    Engine::Ref<Engine::SceneObject> _targetOfPressed;
};

}  // namespace Tallow
