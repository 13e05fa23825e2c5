#include "engine/fields/Template.h"

#include <algorithm>
#include <deque>
#include <nlohmann/json.hpp>

#include "engine/core/SceneObject.h"
#include "engine/fields/TreeCopy.h"

namespace Engine {

namespace {

template <class T>
T Read(const AuthoredValue& value) {
    T read;
    ReadField(read, value);
    return read;
}

// What may stand on a node about the object itself, in the order in which it is applied.
constexpr struct {
    std::string_view name;
    void (*apply)(SceneObject& object, const AuthoredValue& value);
} kProperties[] = {
    {"name", [](auto& object, auto& value) { object.SetName(value.Text()); }},
    {"tag", [](auto& object, auto& value) { object.SetTag(value.Text()); }},
    {"layer", [](auto& object, auto& value) { object.SetLayer(value.Integer(0, 31)); }},
    {"active", [](auto& object, auto& value) { object.SetActive(Read<bool>(value)); }},
    // The anchors' corners: left, lower, right, upper
    {"anchors",
     [](auto& object, auto& value) {
         auto anchors = Read<Vector4>(value);
         object.SetAnchors({anchors.x, anchors.y}, {anchors.z, anchors.w});
     }},
    {"pivot", [](auto& object, auto& value) { object.SetPivot(Read<Vector2>(value)); }},
    {"size", [](auto& object, auto& value) { object.SetSizeDelta(Read<Vector2>(value)); }},
    // How far inside of the anchors its edges are: left, lower, right, upper
    {"margins",
     [](auto& object, auto& value) {
         auto margins = Read<Vector4>(value);
         object.SetOffsets({margins.x, margins.y}, {-margins.z, -margins.w});
     }},
    // From the anchors, if it has a rectangle
    {"position",
     [](auto& object, auto& value) {
         auto position = Read<Vector3>(value);
         object.SetLocalPosition({object.LocalPosition().XY(), position.z});
         if (object.HasRect())
             object.SetAnchoredPosition(position.XY());
         else
             object.SetLocalPosition(position);
     }},
    {"rotation", [](auto& object, auto& value) { object.SetLocalRotation(Read<Quaternion>(value)); }},
    {"scale", [](auto& object, auto& value) { object.SetLocalScale(Read<Vector3>(value)); }},
};

constexpr std::string_view kStructure[] = {"id", "base", "components", "children"};

void CheckNames(const AuthoredValue& node) {
    node.ForEachMember([](std::string_view name, const AuthoredValue& value) {
        auto isName = [&](auto& property) { return property.name == name; };
        if (std::none_of(std::begin(kProperties), std::end(kProperties), isName) &&
            std::find(std::begin(kStructure), std::end(kStructure), name) == std::end(kStructure))
            value.Fail("there is no such property");
    });
}

}  // namespace

// Builds the tree first, and reads what the fields of its components hold when all files that they name have
// been built, too: so templates may name each other in a circle.
class TemplateLoader {
  public:
    TemplateLoader(nlohmann::json json, const std::string& file) : _json(std::move(json)), _file(file) {}

    OwnedTree Build(const std::string& name, TemplateIds& ids);
    void ReadFields();

  private:
    struct Base {
        std::shared_ptr<const Template> source;
        TreeCopy copy;
    };

    void BuildNode(const AuthoredValue& node, SceneObject* parent, const std::string& name);
    const TemplateIds& TakeOver(const AuthoredValue& node, const std::string& id);
    void Apply(const AuthoredValue& node, SceneObject& object, const TemplateIds* inherited);
    void AddComponents(const AuthoredValue& entries, SceneObject& object);

    const AuthoredValue& Keep(const AuthoredValue& value) { return _values.emplace_back(value); }

    const nlohmann::json _json;
    const std::string _file;
    TemplateIds* _ids = nullptr;
    OwnedTree _root;
    std::deque<AuthoredValue> _values;  // they refer to those around them
    std::deque<TemplateIds> _inherited;
    std::deque<Base> _bases;
    std::vector<std::pair<Component*, const AuthoredValue*>> _components;
};

OwnedTree TemplateLoader::Build(const std::string& name, TemplateIds& ids) {
    _ids = &ids;
    BuildNode(Keep(AuthoredValue(_json, _file, _ids)), nullptr, name);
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

// Copies what the node is based on, and gives the ids that stand for it there.
const TemplateIds& TemplateLoader::TakeOver(const AuthoredValue& node, const std::string& id) {
    auto source = std::dynamic_pointer_cast<const Template>(node["base"].LoadAsset());
    if (!source) node["base"].Fail("this is no template");
    const TreeCopy& copy = _bases.emplace_back(source, TreeCopy(source->Root())).copy;

    TemplateIds& inherited = _inherited.emplace_back(node.Ids());
    bool isRoot = &node == &_values.front();
    for (const auto& [inner, original] : source->Ids().objects) {
        inherited.objects[inner] = &copy[*original];
        if (isRoot)
            _ids->objects[inner] = &copy[*original];
        else if (!id.empty())
            _ids->objects[id + "/" + inner] = &copy[*original];
    }
    return inherited;
}

void TemplateLoader::Apply(const AuthoredValue& node, SceneObject& object, const TemplateIds* inherited) {
    CheckNames(node);
    for (const auto& property : kProperties)
        if (node.Has(property.name)) property.apply(object, node[property.name]);
    if (node.Has("components")) AddComponents(Keep(node["components"]), object);
    if (!node.Has("children")) return;

    const AuthoredValue& children = Keep(node["children"]);
    for (size_t i = 0; i < children.Count(); ++i) {
        const AuthoredValue& child = Keep(children[i]);
        std::string id = child.Has("id") ? child["id"].Text() : "";
        SceneObject* existing = inherited && !id.empty() ? inherited->FindOwn(id) : nullptr;
        if (!existing) {
            BuildNode(child, &object, id);
        } else if (child.Has("base")) {
            child["base"].Fail("the object " + id + " is there already");
        } else {
            Apply(child, *existing, inherited);
        }
    }
}

// An entry changes the component of its type that was taken over, if there is one.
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
        if (entry.Has("enabled")) component->SetEnabled(Read<bool>(entry["enabled"]));
        _components.emplace_back(component, &entry);
    }
}

void TemplateLoader::ReadFields() {
    for (const Base& base : _bases) {
        base.source->Finish();
        base.copy.CopyFields();
    }
    for (auto [component, entry] : _components) {
        entry->ForEachMember([&](std::string_view name, const AuthoredValue& value) {
            if (name != "type" && name != "enabled")
                component->Type().fields().ReadField(component, name, value);
        });
    }
}

// ---- What Template.h declares

Template::Template(nlohmann::json json, const std::string& file, const std::string& address)
    : _loader(std::make_unique<TemplateLoader>(std::move(json), file)),
      _root(_loader->Build(address, _ids)) {}

Template::~Template() = default;

void DestroyTree::operator()(SceneObject* root) const { DestroyNow(*root); }

void Template::Finish() const {
    if (auto loader = std::move(_loader)) loader->ReadFields();
}

}  // namespace Engine
