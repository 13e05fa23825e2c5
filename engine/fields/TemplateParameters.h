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
    Component* component = nullptr;  // null for a property
    std::string member;

    // If `fixed` is set, the target gets that instead of the parameter's value. `fixedIds` says what the ids
    // in it mean.
    std::shared_ptr<const nlohmann::json> fixed{};
    std::shared_ptr<const TemplateIds> fixedIds{};
};

// What a template offers to the nodes that are based on it.
struct TemplateParameters {
    std::map<std::string, std::vector<ParameterTarget>, std::less<>> targets;
    SceneObject* slot = nullptr;  // the parent of new children of such a node; null: the root

    // Returns the parameters for a copy of the template's tree.
    TemplateParameters In(const TreeCopy& copy) const;
};

// The parameters of a template's root, and of each node in the template that has a base.
using ParametersByNode = std::map<const SceneObject*, TemplateParameters>;

// Adds the "parameters" and the "slot" of a file, whose tree has been built, to those of its root.
void ReadTemplateParameters(const AuthoredValue& file, const SceneObject& root, ParametersByNode& parameters);

}  // namespace Engine
