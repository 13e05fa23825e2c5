#pragma once

#include "engine/anim/Clip.h"
#include "engine/fields/FieldList.h"

namespace Engine {

class Animator;

struct AnimatorStateInfo {
    int32_t nameHash = 0;      // Animator::Hash of the state's own name
    float normalizedTime = 0;  // 1 at the end of the state's clip, 2 after two loops; 1 if there is no clip
};

// A script on a state or on a machine. It is called when its state or machine is entered or left. The script
// of a state is also called in each frame. Each animator has its own copies of the scripts.
class StateScript {
  public:
    virtual ~StateScript() = default;

    virtual void OnStateEnter(Animator&, const AnimatorStateInfo&) {}
    virtual void OnStateUpdate(Animator&, const AnimatorStateInfo&) {}
    virtual void OnStateExit(Animator&, const AnimatorStateInfo&) {}
    // `pathHash` is the hash of the machine's path: the names of all machines from the outermost one to this
    // one, joined by dots.
    virtual void OnMachineEnter(Animator&, [[maybe_unused]] int32_t pathHash) {}
    virtual void OnMachineExit(Animator&, [[maybe_unused]] int32_t pathHash) {}

    virtual void ReadFields(const AuthoredValue& authored) = 0;
    virtual std::unique_ptr<StateScript> Clone() const = 0;
};

// The base class for scripts: derive T from StateScriptOf<T>. A script lists its Fields as a component does,
// and needs AUTHORED(T, Engine::StateScript).
template <class T>
class StateScriptOf : public StateScript {
  public:
    template <class Self>
    static void Fields(FieldList<Self>&) {}

    void ReadFields(const AuthoredValue& authored) final { ReadField(static_cast<T&>(*this), authored); }
    std::unique_ptr<StateScript> Clone() const final {
        return std::make_unique<T>(static_cast<const T&>(*this));
    }
};

// The states of an animator, and the transitions between them:
//
//     { "type": "AnimatorGraph",
//       "transitions": [ {"to": "Hiding", "trigger": "hide"} ],
//       "states": [
//         {"name": "Opening", "clip": "clip.Open",
//          "transitions": [{"to": "Open", "atEnd": true, "fade": 0.1}]},
//         {"name": "Open", "transitions": [{"to": "Full", "if": [["count", ">", 2], ["ready", true]]}]},
//         {"name": "Full", "states": [ … ]},
//         {"name": "Hiding", "clip": "clip.Hide", "speed": 2, "scripts": {"Farewell": {"loud": true}}} ] }
//
// A node with "states" is a machine, and so is the graph itself. Entering a machine enters its first state.
// The transitions of a machine apply in all states within it, and are tried before the transitions of those
// states. Names must be unique in the graph.
struct AnimatorGraph final : Asset {
    struct Condition {
        enum class Test { Equal, NotEqual, Less, Greater };

        int32_t parameter = 0;
        Test test = Test::Equal;
        double value = 0;

        void ReadFrom(const AuthoredValue& authored);
        bool Holds(double present) const;
    };

    struct Transition {
        std::string to, trigger;
        std::vector<Condition> conditions;
        bool atEnd = false;
        float fade = 0;
        size_t target = 0;

        template <class T>
        static void Fields(FieldList<T>& f) {
            f("to", &T::to)("trigger", &T::trigger)("if", &T::conditions)("atEnd", &T::atEnd)("fade",
                                                                                              &T::fade);
        }
    };

    struct Node {
        std::string name;
        std::vector<size_t> path;  // the indices of the nodes from the graph down to this one
        int32_t hash = 0;          // the hash of a state's name, or of a machine's path
        bool isMachine = false;    // true if the node has "states"; these follow it in `nodes`
        std::shared_ptr<const Clip> clip;
        float speed = 1;
        std::vector<Transition> transitions;
        std::vector<std::shared_ptr<const StateScript>> scripts;
    };

    std::vector<Node> nodes;  // nodes[0] is the outermost machine: the graph itself

    void ReadFrom(const AuthoredValue& authored);

  private:
    void ReadNode(const AuthoredValue& authored, std::vector<size_t> path, const std::string& outerNames);
};

}  // namespace Engine
