#include "client/foundation/injection/GameComponent.h"
#include "client/ui/interaction/InputGate.h"
#include "engine/controls/Button.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/pointer/Pointers.h"
#include "engine/text/Label.h"
#include "engine/ui/CanvasGroup.h"

namespace Tallow {

// Makes its object ignore input until it has been in sight for `_seconds`. Put it on objects that appear by
// themselves while the player is tapping, and on buttons that cost something. If `_rest` is set, the player
// must also have stopped tapping for that many seconds.
//
// On a button, or on a part of a button such as the price, it makes the whole button ignore input, and does
// so again whenever the text there changes. Buttons, and objects with a `_rest`, are pale during this time.
class SeenAfter final : public Larkhill::GameComponent {
    INJECTABLE();

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_seconds", &T::_seconds)("_rest", &T::_rest);
    }

    void OnCreated() override {
        _place = Object();
        const auto* button = Object().GetAbove<Engine::Button>(Engine::Include::Inactive);
        if (button) {
            _place = button->Object();
            _label = Object().GetBelow<Engine::Label>(Engine::Include::Inactive);
        }
        if (button || _rest > 0) {
            _canvasGroup = _place->Get<Engine::CanvasGroup>();
            if (!_canvasGroup) _canvasGroup = _place->Add<Engine::CanvasGroup>();
        }
        if (_rest == 0) return;
        Engine::Pointers::AnyPress().Listen(*this, [this](Engine::Vector2 position) {
            if (!IsActive() || _inputGate->HasBeenSeen(*_place)) return;
            // A press restarts the `_rest`, unless another button accepts the press: then the player has
            // looked at the screen.
            const Engine::SceneObject* button =
                Engine::Pointers::FindHandler<Engine::ISubmitHandler>(Engine::Pointers::FindHit(position));
            if (!button || button == _place || !_inputGate->WouldTakeTap(*button, position))
                _inputGate->OnNews(*_place, _rest);
        });
    }
    // Calls OnNews at once, because a back key that is released in this frame comes before OnLateFrame.
    void OnEnabled() override {
        _isInSight = false;
        _inputGate->OnNews(*_place, _seconds);
    }
    void OnDisabled() override {
        if (_canvasGroup) _canvasGroup->Alpha = 1;
    }
    void OnLateFrame() override {
        const bool wasInSight = std::exchange(_isInSight, Engine::CanvasGroup::AlphaOf(Object()) > 0);
        const bool isChanged = _label && _label->Text() != _text;
        if (isChanged) _text = _label->Text();
        if (!wasInSight || isChanged) _inputGate->OnNews(*_place, _seconds);
        if (!_canvasGroup) return;
        const float full = _inputGate->HasBeenSeen(*_place) ? 1 : 0.5f;
        // The control gets brighter gradually.
        _canvasGroup->Alpha = std::min(full, _canvasGroup->Alpha + 3 * Engine::Time::RealDelta());
    }

  private:
    InputGate* _inputGate = nullptr;
    float _seconds = 0, _rest = 0;
    Engine::Ref<Engine::SceneObject> _place;
    Engine::Ref<Engine::CanvasGroup> _canvasGroup;
    Engine::Ref<Engine::Label> _label;
    std::string _text;
    bool _isInSight = false;
};
AUTHORED(SeenAfter);
INJECT_FIELDS(SeenAfter, GameComponent, _inputGate)

}  // namespace Tallow
