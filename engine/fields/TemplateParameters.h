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

    // If `fixed` is set, the target gets that instead of the parameter's value. `fixedIds` says what the ids
    // in `fixed` mean.
    std::shared_ptr<const nlohmann::json> fixed{};
    std::shared_ptr<const TemplateIds> fixedIds{};
};

// What a template offers to the nodes that are based on it.
struct TemplateParameters {
    std::map<std::string, std::vector<ParameterTarget>, std::less<>> targets;
    // The object below which a node with this template as its base puts new children. Null: the root.
    SceneObject* slot = nullptr;

    // Returns the parameters for a copy of the template's tree.
    TemplateParameters In(const TreeCopy& copy) const;
};

// The parameters of a template's root, and of each node in the template that has a base.
using ParametersByNode = std::map<const SceneObject*, TemplateParameters>;

// Reads the "parameters" and the "slot" of a file, and adds them to the entry of the file's root in
// `parameters`. Call this when the tree has been built.
void ReadTemplateParameters(const AuthoredValue& file, const SceneObject& root, ParametersByNode& parameters);

}  // namespace Engine
