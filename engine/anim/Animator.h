#pragma once

#include <map>

#include "engine/anim/AnimatorGraph.h"
#include "engine/core/Component.h"

namespace Engine {

class ClipPlayer;

// A state machine that chooses the clips of its object's ClipPlayer, and adds a ClipPlayer if there is none.
// An AnimatorGraph defines the states; triggers and other parameters open the transitions between them.
// Whenever the animator is enabled, it begins at the graph's first state. When it is disabled, it leaves its
// state and resets the triggers.
class Animator final : public Component {
  public:
    // A parameter, given by its name or by the hash of its name.
    struct Parameter {
        Parameter(int32_t hash) : hash(hash) {}
        Parameter(const char* name) : hash(Hash(name)) {}
        Parameter(const std::string& name) : hash(Hash(name)) {}

        int32_t hash;
    };

    template <class T>
    static void Fields(FieldList<T>& f) {
        f("graph", &T::_graph)("SetTrigger", &T::SetNamedTrigger);
    }

    static int32_t Hash(std::string_view name);

    const std::shared_ptr<const AnimatorGraph>& Graph() const { return _graph; }

    // Sets a trigger, which stays set until a transition uses it. If a transition can use it now, the state
    // changes within this call, so that the new state shows in this frame. If a transition has already used
    // this trigger in this frame, another call is ignored, unless the state has changed again since.
    void SetTrigger(Parameter trigger);
    void ResetTrigger(Parameter trigger) { _values.erase(trigger.hash); }
    void SetBool(Parameter parameter, bool value) { _values[parameter.hash] = value; }
    void SetInteger(Parameter parameter, int32_t value) { _values[parameter.hash] = value; }
    void SetFloat(Parameter parameter, float value) { _values[parameter.hash] = value; }
    double Value(Parameter parameter) const;  // 0 if the parameter was never set

    AnimatorStateInfo CurrentState() const;
    bool IsInTransition() const;
    // Shows the last pose of the current state's clip and keeps it until the next transition. Until then the
    // scripts of the state get no OnStateUpdate.
    void StopPlayback();

    // Returns all scripts of type T, from all states and machines of the graph.
    template <class T>
    std::vector<T*> Scripts() {
        MakeScripts();
        std::vector<T*> found;
        for (auto& ofNode : _scripts)
            for (auto& script : ofNode)
                if (auto* fitting = dynamic_cast<T*>(script.get())) found.push_back(fitting);
        return found;
    }

    void OnEnabled() override;
    void OnDisabled() override;

  private:
    friend struct ClipStep;

    void SetNamedTrigger(const std::string& name) { SetTrigger(name); }
    void Step(float dt);
    void MakeScripts();
    bool CanTake(const AnimatorGraph::Transition& transition) const;
    void TakeFirstOpenTransition();
    void LeaveDownTo(size_t depth);
    void Enter(size_t node, float fade);

    std::shared_ptr<const AnimatorGraph> _graph;
    Ref<ClipPlayer> _player;
    std::vector<std::vector<std::unique_ptr<StateScript>>> _scripts;  // indexed by node
    std::map<int32_t, double> _values;
    // The active state, as indices of nodes: first the state machines around it, from the outermost to the
    // innermost, then the state itself.
    std::vector<size_t> _entered;
    int _changes = 0;  // counts the changes of state, to notice when a script changes the state
    struct {
        int32_t trigger = 0;
        int changes = 0;
        int64_t frame = 0;
    } _taken;  // the last trigger that caused a transition, with `_changes` and the frame at that time
    bool _isChanging = false, _isStopped = false, _isListed = false;
};

}  // namespace Engine
