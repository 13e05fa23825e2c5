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
    Component* component = nullptr;  // none for a property
    std::string member;

    // What it gets in place of the parameter's value, if anything, and what the ids in that mean.
    std::shared_ptr<const nlohmann::json> fixed{};
    std::shared_ptr<const TemplateIds> fixedIds{};
};

// What a template offers to the nodes that are based on it.
struct TemplateParameters {
    std::map<std::string, std::vector<ParameterTarget>, std::less<>> targets;
    SceneObject* slot = nullptr;  // gets their new children

    // The same for a copy of the tree.
    TemplateParameters In(const TreeCopy& copy) const;
};

// Those of the root of a template, and of each node in it that has a base.
using ParametersByNode = std::map<const SceneObject*, TemplateParameters>;

// Adds the "parameters" and the "slot" of a file, whose tree has been built, to those of its root.
void ReadTemplateParameters(const AuthoredValue& file, const SceneObject& root, ParametersByNode& parameters);

}  // namespace Engine
