// Components that start tutorials: each fires the trigger that its template names. Only templates create
// these components.

#include "client/foundation/injection/GameComponent.h"
#include "client/foundation/injection/Injector.h"
#include "client/ui/interaction/ITutorialScriptManager.h"
#include "client/ui/stately/StatelyState.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {
namespace {

void FireTrigger(const std::string& triggerId) {
    if (auto* scripts = Larkhill::FindService<ITutorialScriptManager>()) scripts->Trigger(triggerId, true);
}

}  // namespace

// Each time this component is enabled, fires its trigger in the first frame after that.
class TutorialTriggerOnEnable final : public Larkhill::GameComponent {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_triggerId", &T::_triggerId);
    }

    void OnFrame(float) override {
        if (!std::exchange(_triggered, true)) FireTrigger(_triggerId);
    }
    void OnDisabled() override { _triggered = false; }

  private:
    std::string _triggerId;
    bool _triggered = false;
};
AUTHORED(TutorialTriggerOnEnable);

// A component of a navigation state. It fires a trigger, which may start a script, and then sends an event to
// the script that is running.
class TutorialTriggerOnStatelyState : public StatelyBehaviour {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_triggerId", &T::_triggerId);
    }

  protected:
    void Trigger(const char* eventPrefix) {
        if (!Enabled()) return;
        FireTrigger(_triggerId);
        NotifyTutorial(eventPrefix + _triggerId);
    }

  private:
    std::string _triggerId;
};

class TutorialTriggerOnStatelyStateEnter final : public TutorialTriggerOnStatelyState {
    void OnStateEnter() override { Trigger("StatelyStateEnter_"); }
};
AUTHORED(TutorialTriggerOnStatelyStateEnter);

class TutorialTriggerOnStatelyStateExit final : public TutorialTriggerOnStatelyState {
    void OnStateLeave() override { Trigger("StatelyStateLeave_"); }
};
AUTHORED(TutorialTriggerOnStatelyStateExit);

}  // namespace Tallow
