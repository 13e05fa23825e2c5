#include "engine/fields/Template.h"

#include <algorithm>
#include <deque>
#include <nlohmann/json.hpp>

#include "engine/core/SceneObject.h"
#include "engine/fields/FieldTable.h"
#include "engine/fields/TemplateProperties.h"
#include "engine/fields/TreeCopy.h"

namespace Engine {

// Loads a template in two steps. Build creates the objects and their components. ReadFields sets the fields
// of the components, when Assets can already find the template. So templates may refer to each other in a
// circle.
class TemplateLoader {
  public:
    TemplateLoader(nlohmann::json json, const std::string& file) : _json(std::move(json)), _file(file) {}

    OwnedTree Build(const std::string& name, TemplateIds& ids, ParametersByNode& parameters);
    void ReadFields();

  private:
    struct Base {
        std::shared_ptr<const Template> source;
        TreeCopy copy;
    };

    struct FieldToRead {
        Component* component;
        std::string name;
        const AuthoredValue* value;
    };
    // Maps objects to the properties that one node sets on them. The objects are the node's own object and,
    // through parameters, objects within it.
    using Properties = std::map<SceneObject*, std::vector<TemplateProperties::Given>>;

    void BuildNode(const AuthoredValue& node, SceneObject* parent, const std::string& name);
    const TemplateIds& TakeOver(const AuthoredValue& node, const std::string& id);
    void Apply(const AuthoredValue& node, SceneObject& object, const TemplateIds* inherited);
    void Give(const std::vector<ParameterTarget>& targets, const AuthoredValue& given,
              Properties& properties);
    void SetField(Component& component, std::string_view name, const AuthoredValue& value);
    void AddChildren(const AuthoredValue& children, SceneObject& parent, const TemplateIds* inherited);
    void AddComponents(const AuthoredValue& entries, SceneObject& object);

    const AuthoredValue& Keep(const AuthoredValue& value) { return _values.emplace_back(value); }

    const nlohmann::json _json;
    const std::string _file;
    TemplateIds* _ids = nullptr;
    ParametersByNode* _parameters = nullptr;
    OwnedTree _root;
    std::deque<AuthoredValue> _values;  // kept alive, because a value points to the value that contains it
    std::deque<TemplateIds> _inherited;
    std::deque<Base> _bases;
    std::vector<FieldToRead> _fields;
    std::vector<ParameterTarget> _fixedTargets;  // owns the fixed values to which _values refer
};

OwnedTree TemplateLoader::Build(const std::string& name, TemplateIds& ids, ParametersByNode& parameters) {
    _ids = &ids;
    _parameters = &parameters;
    const AuthoredValue& file = Keep(AuthoredValue(_json, _file, _ids));
    BuildNode(file, nullptr, name);
    ids.objects[""] = _root.get();
    ReadTemplateParameters(file, *_root, parameters);
    std::erase_if(parameters,
                  [](const auto& node) { return node.second.targets.empty() && !node.second.slot; });
    return std::move(_root);
}

void TemplateLoader::BuildNode(const AuthoredValue& node, SceneObject* parent, const std::string& name) {
    std::string id = node.Has("id") ? node["id"].Text() : "";
    SceneObject* object;
    const AuthoredValue* inside = &node;
    const TemplateIds* inherited = nullptr;
    if (node.Has("base")) {
        inherited = &TakeOver(node, id);
        inside = &Keep(node.With(*inherited));
        object = &_bases.back().copy.Root();
    } else {
        object = new SceneObject;
    }
    if (parent)
        object->Enter(parent, true);
    else
        _root.reset(object);

    if (!id.empty() && !_ids->objects.emplace(id, object).second)
        node["id"].Fail("another object has this id");
    if (!name.empty()) object->SetName(name);
    Apply(*inside, *object, inherited);
}

// Creates the node as a copy of its base. Returns the objects that the ids within the node stand for.
const TemplateIds& TemplateLoader::TakeOver(const AuthoredValue& node, const std::string& id) {
    auto source = std::dynamic_pointer_cast<const Template>(node["base"].LoadAsset());
    if (!source) node["base"].Fail("this is no template");
    const TreeCopy& copy = _bases.emplace_back(source, TreeCopy(source->Root())).copy;

    TemplateIds& inherited = _inherited.emplace_back(node.Ids());
    bool isRoot = &node == &_values.front();
    for (const auto& [inner, original] : source->Ids().objects) {
        // Leaves out the root of the base, whose id is empty ("@"), because within this node "@" must still
        // mean the root of this file.
        if (inner.empty()) continue;
        inherited.objects[inner] = &copy[*original];
        if (isRoot)
            _ids->objects[inner] = &copy[*original];
        else if (!id.empty())
            _ids->objects[id + "/" + inner] = &copy[*original];
    }
    for (const auto& [original, parameters] : source->Parameters())
        (*_parameters)[&copy[*original]] = parameters.In(copy);
    return inherited;
}

void TemplateLoader::Apply(const AuthoredValue& node, SceneObject& object, const TemplateIds* inherited) {
    const TemplateParameters& offered = (*_parameters)[&object];
    Properties properties;
    node.ForEachMember([&](std::string_view name, const AuthoredValue& value) {
        auto parameter = offered.targets.find(name);
        if (parameter != offered.targets.end()) {
            // In a node without a "base", the "id" names the existing object to change. It is no parameter
            // there.
            if (name != "id" || node.Has("base"))
                Give(parameter->second, Keep(value.With(*_ids)), properties);
        } else if (TemplateProperties::Exists(name)) {
            properties[&object].push_back({name, &Keep(value)});
        } else if (!Template::IsStructure(name)) {
            value.Fail("there is no such property or parameter");
        } else if ((name == "parameters" || name == "slot") && &object != _root.get()) {
            value.Fail("only the root of a file has this");
        }
    });
    for (const auto& [target, given] : properties)
        TemplateProperties::Apply(*target, given);

    if (node.Has("components")) AddComponents(Keep(node["components"]), object);
    if (node.Has("children"))
        AddChildren(Keep(node["children"]), offered.slot ? *offered.slot : object, inherited);
}

void TemplateLoader::Give(const std::vector<ParameterTarget>& targets, const AuthoredValue& given,
                          Properties& properties) {
    for (const ParameterTarget& target : targets) {
        const AuthoredValue* value = &given;
        if (target.fixed) {
            _fixedTargets.push_back(target);
            value = &Keep(AuthoredValue(*target.fixed, _file, target.fixedIds.get()));
        }
        if (target.component)
            SetField(*target.component, target.member, *value);
        else
            properties[target.object].push_back({target.member, value});
    }
}

void TemplateLoader::SetField(Component& component, std::string_view name, const AuthoredValue& value) {
    if (name == "enabled") {
        bool enabled;
        value.Read(enabled);
        component.SetEnabled(enabled);
    } else {
        _fields.push_back({&component, std::string(name), &value});
    }
}

void TemplateLoader::AddChildren(const AuthoredValue& children, SceneObject& parent,
                                 const TemplateIds* inherited) {
    for (size_t i = 0; i < children.Count(); ++i) {
        const AuthoredValue& child = Keep(children[i]);
        std::string id = child.Has("id") ? child["id"].Text() : "";
        SceneObject* existing = inherited && !id.empty() ? inherited->FindOwn(id) : nullptr;
        if (!existing) {
            BuildNode(child, &parent, id);
        } else if (child.Has("base")) {
            child["base"].Fail("the object " + id + " is there already");
        } else {
            Apply(child, *existing, inherited);
        }
    }
}

// Reads a node's list of components. An entry changes the component of the same type that the object has
// from its base. If there is none, the entry adds a component.
void TemplateLoader::AddComponents(const AuthoredValue& entries, SceneObject& object) {
    std::vector<Component*> existing(object.Components().begin(), object.Components().end());
    for (size_t i = 0; i < entries.Count(); ++i) {
        const AuthoredValue& entry = Keep(entries[i]);
        auto named = ComponentType::Authored().find(entry["type"].Text());
        if (named == ComponentType::Authored().end())
            entry["type"].Fail("there is no component type " + entry["type"].Text());
        const ComponentType* type = named->second;

        auto found =
            std::find_if(existing.begin(), existing.end(), [&](Component* c) { return &c->Type() == type; });
        Component* component = found == existing.end() ? &object.Add(*type) : *found;
        if (found != existing.end()) existing.erase(found);
        entry.ForEachMember([&](std::string_view name, const AuthoredValue& value) {
            if (name != "type") SetField(*component, name, Keep(value));
        });
    }
}

void TemplateLoader::ReadFields() {
    for (const Base& base : _bases) {
        base.source->Finish();
        base.copy.CopyFields();
    }
    for (const auto& [component, name, value] : _fields)
        component->Type().fields().ReadField(component, name, *value);
}

// ---- What Template.h declares

Template::Template(nlohmann::json json, const std::string& file, const std::string& address)
    : _loader(std::make_unique<TemplateLoader>(std::move(json), file)),
      _root(_loader->Build(address, _ids, _parameters)) {}

Template::~Template() = default;

bool Template::IsStructure(std::string_view name) {
    constexpr std::string_view kNames[] = {"id", "base", "components", "children", "parameters", "slot"};
    return std::ranges::count(kNames, name);
}

void DestroyTree::operator()(SceneObject* root) const { DestroyNow(*root); }

void Template::Finish() const {
    if (auto loader = std::move(_loader)) loader->ReadFields();
}

}  // namespace Engine
