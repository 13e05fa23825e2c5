/*
 * Turns the "parameters" and the "slot" of a template file into pointers to objects and
 * components, and moves these pointers along when the tree is copied. ReadTemplateParameters needs
 * the finished tree. It stores a flat list of targets for each parameter: a target that names a
 * parameter of an inner base is replaced by that parameter's own targets, so no chain of bases is
 * left to follow when a value is set. TemplateParameters::In then makes the same lists for a copy
 * of the tree.
 */
#include "engine/fields/TemplateParameters.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/core/SceneObject.h"
#include "engine/fields/FieldTable.h"
#include "engine/fields/Template.h"
#include "engine/fields/TemplateProperties.h"
#include "engine/fields/TreeCopy.h"

namespace Engine {
namespace {

using ParameterTargets = std::vector<ParameterTarget>;

// Reads "@id:Type.field", "@id.property" or "@id.parameter". Returns several targets if the parameter has
// several.
ParameterTargets ReadTarget(const AuthoredValue& value, const ParametersByNode& parameters) {
    std::string text = value.Text();
    // The last dot separates the member: "@_label:Label.text" becomes "@_label:Label" and "text".
    size_t dot = text.rfind('.');
    if (!text.starts_with('@') || dot == std::string::npos)
        value.Fail("expected \"@id:Type.field\" or \"@id.property\", found " + text);
    std::string member = text.substr(dot + 1);
    AuthoredValue::NamedTarget named = value.Target(text.substr(0, dot));

    if (named.namesType) {
        if (named.components.empty()) value.Fail(text + " names no component");
        Component* component = named.components.front();
        if (member != "enabled" && !component->Type().fields().HasField(member))
            value.Fail(component->Type().name + " has no field " + member);
        return {{&named.object, component, member}};
    }
    if (TemplateProperties::Exists(member)) return {{&named.object, nullptr, member}};
    // If the parameter of the node's base has three targets, all three are taken over, together
    // with their fixed values.
    if (auto node = parameters.find(&named.object); node != parameters.end())
        if (auto inner = node->second.targets.find(member); inner != node->second.targets.end())
            return inner->second;
    value.Fail(text + " is neither a property nor a parameter");
}

// Reads a pair [target, value]. Whenever the parameter is set, the target gets this fixed value.
ParameterTargets ReadFixedTarget(const AuthoredValue& pair, const ParametersByNode& parameters) {
    if (pair.Count() != 2) pair.Fail("expected a target and its value");
    ParameterTargets targets = ReadTarget(pair[0], parameters);
    auto fixed = std::make_shared<const nlohmann::json>(pair[1].Json());
    // Only a value with a text like "@_icon" needs the ids when it is set later.
    bool namesObjects = fixed->dump().find("\"@") != std::string::npos;
    for (ParameterTarget& target : targets) {
        // A target that comes from an inner pair keeps the value given there. The outer pair
        // serves only the targets that have none.
        if (target.fixed) continue;
        target.fixed = fixed;
        if (namesObjects) target.fixedIds = std::make_shared<TemplateIds>(*pair.Ids());
    }
    return targets;
}

ParameterTargets ReadTargets(const AuthoredValue& value, const ParametersByNode& parameters) {
    if (!value.IsList()) return ReadTarget(value, parameters);
    ParameterTargets all;
    for (size_t i = 0; i < value.Count(); ++i) {
        AuthoredValue entry = value[i];
        auto targets = entry.IsList() ? ReadFixedTarget(entry, parameters) : ReadTarget(entry, parameters);
        all.insert(all.end(), targets.begin(), targets.end());
    }
    return all;
}

ParameterTarget TargetIn(const TreeCopy& copy, ParameterTarget target) {
    // Fetch this list before target.object changes. The index of the component in it, say 1, picks
    // the counterpart in the copy, so the copy must have its components in the same order.
    auto originals = target.object->Components();
    target.object = &copy[*target.object];
    if (target.component)
        target.component =
            target.object->Components()[std::ranges::find(originals, target.component) - originals.begin()];
    // The original target shares this map, so the copy gets a new one instead of changed entries.
    if (target.fixedIds) {
        auto ids = std::make_shared<TemplateIds>();
        for (const auto& [id, original] : target.fixedIds->objects)
            ids->objects[id] = &copy[*original];
        target.fixedIds = ids;
    }
    return target;
}

}  // namespace

TemplateParameters TemplateParameters::In(const TreeCopy& copy) const {
    TemplateParameters result = *this;
    if (slot) result.slot = &copy[*slot];
    for (auto& [name, list] : result.targets)
        for (ParameterTarget& target : list)
            target = TargetIn(copy, target);
    return result;
}

void ReadTemplateParameters(const AuthoredValue& file, const SceneObject& root,
                            ParametersByNode& parameters) {
    // Starts with what the base offers. This is a copy, and the result is stored only at the end,
    // so a target can name a parameter of the base, but not another one that this file declares.
    TemplateParameters own = parameters[&root];
    if (file.Has("parameters")) {
        file["parameters"].ForEachMember([&](std::string_view name, const AuthoredValue& value) {
            if (TemplateProperties::Exists(name) || (name != "id" && Template::IsStructure(name)))
                value.Fail("a parameter cannot be named like a property");
            own.targets[std::string(name)] = ReadTargets(value, parameters);
        });
    }
    if (file.Has("slot")) {
        if (!file["slot"].Text().starts_with('@')) file["slot"].Fail("expected \"@id\"");
        own.slot = &file["slot"].Object();
        // If the slot is a node whose base has a slot, children go into that one. One step is
        // enough, because the inner slot was resolved in the same way. The root is left out, so
        // "@" means the root itself even if the file's base has a slot.
        auto inner = parameters.find(own.slot);
        if (own.slot != &root && inner != parameters.end() && inner->second.slot)
            own.slot = inner->second.slot;
    }
    parameters[&root] = std::move(own);
}

}  // namespace Engine
