#include "client/foundation/injection/GameComponent.h"
#include "client/ui/interaction/InputGate.h"
#include "engine/controls/Button.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/pointer/Pointers.h"
#include "engine/text/Label.h"
#include "engine/ui/CanvasGroup.h"

namespace Tallow {

// Stands on what comes up by itself while the player's finger is busy, and on what costs something: nothing there can
// be used before it has been in sight for so many seconds, nor, if it names a rest, before the finger had that. What
// lies on a button, as a price does, makes that wait, also when its text has changed. A button, and all that wants a
// rest, is pale meanwhile.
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
            _look = _place->Get<Engine::CanvasGroup>();
            if (!_look) _look = _place->Add<Engine::CanvasGroup>();
        }
        if (_rest == 0) return;
        Engine::Pointers::AnyPress().Listen(*this, [this](Engine::Vector2 position) {
            if (!IsActive() || _inputGate->HasBeenSeen(*_place)) return;
            // Who uses another button there has looked, but not who is refused by that, too.
            const Engine::SceneObject* button =
                Engine::Pointers::FindHandler<Engine::ISubmitHandler>(Engine::Pointers::FindHit(position));
            if (!button || button == _place || !_inputGate->WouldTakeTap(*button, position))
                _inputGate->OnNews(*_place, _rest);
        });
    }
    void OnEnabled() override { _isInSight = false; }
    void OnDisabled() override {
        if (_look) _look->Alpha = 1;
    }
    void OnLateFrame() override {
        const bool wasInSight = std::exchange(_isInSight, Engine::CanvasGroup::AlphaOf(Object()) > 0);
        const bool isChanged = _label && _label->Text() != _text;
        if (isChanged) _text = _label->Text();
        if (!wasInSight || isChanged) _inputGate->OnNews(*_place, _seconds);
        if (!_look) return;
        const float full = _inputGate->HasBeenSeen(*_place) ? 1 : 0.5f;
        _look->Alpha = std::min(full, _look->Alpha + 3 * Engine::Time::RealDelta());  // it brightens softly
    }

  private:
    InputGate* _inputGate = nullptr;
    float _seconds = 0, _rest = 0;
    Engine::Ref<Engine::SceneObject> _place;
    Engine::Ref<Engine::CanvasGroup> _look;
    Engine::Ref<Engine::Label> _label;
    std::string _text;
    bool _isInSight = false;
};
AUTHORED(SeenAfter);
INJECT_FIELDS(SeenAfter, GameComponent, _inputGate)

}  // namespace Tallow
