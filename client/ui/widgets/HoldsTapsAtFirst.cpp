#include <algorithm>

#include "client/foundation/injection/Injector.h"
#include "client/ui/overlays/FullScreenOverlayController.h"
#include "engine/core/Time.h"
#include "engine/fields/NamedClass.h"
#include "engine/platform/Input.h"

namespace Tallow {

// Nothing can be tapped for a moment after it has come into sight: for windows that come up by themselves while the
// player's finger is busy with what lies below. Who goes on tapping has not read them yet: a tap counts only after a
// short rest.
class HoldsTapsAtFirst final : public Larkhill::GameComponent {
    INJECTABLE();

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_seconds", &T::_seconds);
    }

    void OnEnabled() override {
        _until = Engine::Time::Real() + _seconds;
        _hold = _inputBlocker->Hold("HoldsTapsAtFirst");
    }
    void OnFrame(float) override {
        const double now = Engine::Time::Real();
        if (_hold && std::ranges::count(Engine::Input::Events(), Engine::InputEvent::Kind::PointerDown,
                                        &Engine::InputEvent::kind) > 0)
            _until = std::max(_until, now + kRest);
        if (now >= _until) _hold.Release();
    }
    void OnDisabled() override { _hold.Release(); }

  private:
    static constexpr double kRest = 0.5;  // seconds

    InputBlockerController* _inputBlocker = nullptr;
    float _seconds = 0.8f;
    double _until = 0;
    UIHold _hold;
};
AUTHORED(HoldsTapsAtFirst);
INJECT_FIELDS(HoldsTapsAtFirst, GameComponent, _inputBlocker)

}  // namespace Tallow
