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
// lies on a button, as a price does, makes that wait, also when its text has changed.
class SeenAfter final : public Larkhill::GameComponent {
    INJECTABLE();

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_seconds", &T::_seconds)("_rest", &T::_rest)("_dimmed", &T::_dimmed);
    }

    void OnCreated() override {
        const auto* button = Object().GetAbove<Engine::Button>(Engine::Include::Inactive);
        _place = button ? button->Object() : Object();
        _label = Object().Get<Engine::Label>();
        if (_rest == 0) return;
        if (!_dimmed) _dimmed = _place->Get<Engine::CanvasGroup>();
        if (!_dimmed) _dimmed = _place->Add<Engine::CanvasGroup>();
        Engine::Pointers::AnyPress().Listen(*this, [this](Engine::Vector2) {
            if (IsActive() && !_inputGate->HasBeenSeen(*_place)) _inputGate->OnNews(*_place, _rest);
        });
    }
    void OnEnabled() override { _isInSight = false; }
    void OnDisabled() override {
        if (_dimmed) _dimmed->Alpha = 1;
    }
    void OnLateFrame() override {
        const bool wasInSight = std::exchange(_isInSight, Engine::CanvasGroup::AlphaOf(Object()) > 0);
        const bool isChanged = _label && _label->Text() != _text;
        if (isChanged) _text = _label->Text();
        if (!wasInSight || isChanged) _inputGate->OnNews(*_place, _seconds);
        if (_dimmed) _dimmed->Alpha = _inputGate->HasBeenSeen(*_place) ? 1 : 0.5f;
    }

  private:
    InputGate* _inputGate = nullptr;
    float _seconds = 0, _rest = 0;
    Engine::Ref<Engine::CanvasGroup> _dimmed;  // shows the wait: with a rest its button, if none is given
    Engine::Ref<Engine::SceneObject> _place;
    Engine::Ref<Engine::Label> _label;
    std::string _text;
    bool _isInSight = false;
};
AUTHORED(SeenAfter);
INJECT_FIELDS(SeenAfter, GameComponent, _inputGate)

}  // namespace Tallow
