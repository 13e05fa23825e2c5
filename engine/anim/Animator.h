#pragma once

#include <map>

#include "engine/anim/AnimatorGraph.h"
#include "engine/core/Component.h"

namespace Engine {

class ClipPlayer;

// Chooses the clips of its object's player, which it adds if need be, by a graph and some parameters.
// Whenever it is enabled it begins at the graph's first state; switched off, it leaves its state and forgets
// the triggers.
class Animator final : public Component {
  public:
    // A parameter, by its name or by the hash of that.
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

    // A trigger stays set until a transition uses it up. That may be at once, so that the new state's first
    // pose shows in this very frame. Set again in the same frame it is still the same call, unless the state
    // has changed since.
    void SetTrigger(Parameter trigger);
    void ResetTrigger(Parameter trigger) { _values.erase(trigger.hash); }
    void SetBool(Parameter parameter, bool value) { _values[parameter.hash] = value; }
    void SetInteger(Parameter parameter, int32_t value) { _values[parameter.hash] = value; }
    void SetFloat(Parameter parameter, float value) { _values[parameter.hash] = value; }
    double Value(Parameter parameter) const;  // 0 until it is set

    AnimatorStateInfo CurrentState() const;
    bool IsInTransition() const;
    // Shows the last pose of the present state's clip and stands there, unheard by the scripts, until the
    // next transition.
    void StopPlayback();

    // Of all states and machines.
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
    std::vector<std::vector<std::unique_ptr<StateScript>>> _scripts;  // by node
    std::map<int32_t, double> _values;
    std::vector<size_t> _entered;  // the machines, then the state
    int _changes = 0;              // tells who called a script that it has led elsewhere
    struct {
        int32_t trigger = 0;
        int changes = 0;
        int64_t frame = 0;
    } _taken;  // what the last trigger brought about, and when
    bool _isChanging = false, _isStopped = false, _isListed = false;
};

}  // namespace Engine
