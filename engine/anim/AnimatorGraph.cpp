#include "engine/anim/AnimatorGraph.h"

#include <algorithm>

#include "engine/anim/Animator.h"
#include "engine/fields/NamedClass.h"

namespace Engine {

AUTHORED(AnimatorGraph);

namespace {

std::shared_ptr<const StateScript> ReadScript(std::string_view name, const AuthoredValue& fields) {
    auto found = NamedClass<StateScript>::All().find(name);
    if (found == NamedClass<StateScript>::All().end()) fields.Fail("there is no such script");
    std::shared_ptr<StateScript> script = found->second.make();
    script->ReadFields(fields);
    return script;
}

}  // namespace

void AnimatorGraph::Condition::ReadFrom(const AuthoredValue& authored) {
    parameter = Animator::Hash(authored[0].Text());
    if (authored.Count() == 2) {
        bool wanted;
        authored[1].Read(wanted);
        test = wanted ? Test::NotEqual : Test::Equal;
        return;
    }
    constexpr std::string_view kSigns[] = {"==", "!=", "<", ">"};  // indexed by Test
    auto sign = std::ranges::find(kSigns, authored[1].Text());
    if (sign == std::end(kSigns)) authored[1].Fail("it is none of ==, !=, < and >");
    test = static_cast<Test>(sign - kSigns);
    authored[2].Read(value);
}

bool AnimatorGraph::Condition::Holds(double present) const {
    switch (test) {
        case Test::Equal:
            return present == value;
        case Test::NotEqual:
            return present != value;
        case Test::Less:
            return present < value;
        case Test::Greater:
            return present > value;
    }
    return false;
}

void AnimatorGraph::ReadNode(const AuthoredValue& authored, std::vector<size_t> path,
                             const std::string& outerNames) {
    Node node;
    authored.ForEachMember([&](std::string_view name, const AuthoredValue& member) {
        if (name == "name")
            member.Read(node.name);
        else if (name == "clip")
            ReadField(node.clip, member);
        else if (name == "speed")
            member.Read(node.speed);
        else if (name == "transitions")
            ReadField(node.transitions, member);
        else if (name == "scripts")
            member.ForEachMember(
                [&](auto type, auto& fields) { node.scripts.push_back(ReadScript(type, fields)); });
        else if (name != "states")
            member.Fail("a state has no such member");
    });
    if (std::ranges::count(nodes, node.name, &Node::name)) authored.Fail("it needs a name of its own");

    bool isMachine = node.isMachine = authored.Has("states") || path.empty();
    std::string names = outerNames.empty() ? node.name : outerNames + "." + node.name;
    node.hash = Animator::Hash(isMachine ? names : node.name);
    path.push_back(nodes.size());
    node.path = path;
    nodes.push_back(std::move(node));
    if (!isMachine) return;

    AuthoredValue states = authored["states"];
    if (states.Count() == 0) states.Fail("it is empty");
    for (size_t i = 0; i < states.Count(); ++i)
        ReadNode(states[i], path, names);
}

void AnimatorGraph::ReadFrom(const AuthoredValue& authored) {
    ReadNode(authored, {}, "");
    for (Node& node : nodes) {
        for (Transition& transition : node.transitions) {
            auto target = std::ranges::find(nodes.begin() + 1, nodes.end(), transition.to, &Node::name);
            if (target == nodes.end()) authored.Fail("there is no state \"" + transition.to + "\"");
            transition.target = target - nodes.begin();
        }
    }
}

}  // namespace Engine
