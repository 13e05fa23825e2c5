#include "client/foundation/injection/Injector.h"
#include "client/ui/binding/SmartBinder.h"
#include "client/ui/interaction/InputGate.h"
#include "client/ui/models/PrimitiveModels.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/pointer/Pointers.h"
#include "engine/ui/CanvasGroup.h"

namespace Tallow {

// Stands on what comes up by itself while the player's finger is busy, and on what costs something: nothing there can
// be used before it has been in sight for so many seconds, nor, if it names a rest, before the finger had that.
class SeenAfter final : public Larkhill::GameComponent {
    INJECTABLE();

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_seconds", &T::_seconds)("_rest", &T::_rest)("_place", &T::_place)("_dimmed", &T::_dimmed);
    }

    void OnCreated() override {
        if (!_place) _place = Object();
        if (_rest == 0) return;
        Engine::Pointers::AnyPress().Listen(*this, [this](Engine::Vector2) {
            if (IsActive() && !_inputGate->HasBeenSeen(*_place)) _inputGate->OnNews(*_place, _rest);
        });
    }
    void OnEnabled() override { _isInSight = false; }
    void OnLateFrame() override {
        if (!std::exchange(_isInSight, Engine::CanvasGroup::AlphaOf(Object()) > 0))
            _inputGate->OnNews(*_place, _seconds);
        if (_dimmed) _dimmed->Alpha = _inputGate->HasBeenSeen(*_place) ? 1 : 0.5f;
    }

  private:
    InputGate* _inputGate = nullptr;
    float _seconds = 0, _rest = 0;
    Engine::Ref<Engine::SceneObject> _place;   // its own object, if none is given
    Engine::Ref<Engine::CanvasGroup> _dimmed;  // shows the wait
    bool _isInSight = false;
};
AUTHORED(SeenAfter);
INJECT_FIELDS(SeenAfter, GameComponent, _inputGate)

// Stands on what costs more, or something else, once its value has changed: a busy finger has not seen that.
class NewsBinder final : public UIBinderBase<PrimitiveModel> {
    INJECTABLE();

    void Refresh() override { _inputGate->OnNews(Object(), 0); }

    InputGate* _inputGate = nullptr;
};
AUTHORED(NewsBinder);
INJECT_FIELDS(NewsBinder, SmartBinderBase, _inputGate)

}  // namespace Tallow
