#pragma once

#include <map>
#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <string>
#include <vector>

namespace Engine {

class AuthoredValue;
class Component;
class SceneObject;
class TemplateIds;
class TreeCopy;

// Where the value of a parameter goes: into a field of a component, or into a property of an object.
struct ParameterTarget {
    SceneObject* object = nullptr;
    Component* component = nullptr;  // null if the target is a property of the object
    std::string member;

    // If `fixed` is set, the target always gets `fixed`, and not the value that is given to the parameter.
    // `fixedIds` says what the ids in `fixed` mean.
    std::shared_ptr<const nlohmann::json> fixed{};
    std::shared_ptr<const TemplateIds> fixedIds{};
};

// What a template offers to the nodes that have it as their base: parameters to set, and a slot for their
// children.
struct TemplateParameters {
    std::map<std::string, std::vector<ParameterTarget>, std::less<>> targets;
    // Nodes that have this template as their base put new children below this object. Null: below the root.
    SceneObject* slot = nullptr;

    // Returns the same parameters for a copy of the template's tree, so that they set the objects of the
    // copy.
    TemplateParameters In(const TreeCopy& copy) const;
};

// Maps objects of a template to the parameters that they offer. The root offers the template's own
// parameters, and a node with a "base" offers those of its base.
using ParametersByNode = std::map<const SceneObject*, TemplateParameters>;

// Reads the "parameters" and the "slot" of a file, and stores them in `parameters` under `root`, the root of
// the file. Call this when the tree has been built.
void ReadTemplateParameters(const AuthoredValue& file, const SceneObject& root, ParametersByNode& parameters);

}  // namespace Engine
