#pragma once

#include <map>
#include <string>

#include "engine/fields/Assets.h"
#include "engine/fields/TemplateParameters.h"

namespace Engine {

class TemplateLoader;

// Which objects the ids in a part of a template mean: those of what it takes over first, then those around
// it.
class TemplateIds {
  public:
    explicit TemplateIds(const TemplateIds* outer = nullptr) : _outer(outer) {}

    SceneObject* Find(std::string_view id) const {
        SceneObject* own = FindOwn(id);
        return own || !_outer ? own : _outer->Find(id);
    }
    SceneObject* FindOwn(std::string_view id) const {
        auto found = objects.find(id);
        return found == objects.end() ? nullptr : found->second;
    }

    std::map<std::string, SceneObject*, std::less<>> objects;

  private:
    const TemplateIds* _outer;
};

struct DestroyTree {
    void operator()(SceneObject* root) const;
};
using OwnedTree = std::unique_ptr<SceneObject, DestroyTree>;

// A tree of scene objects that was loaded from a file. It never stands in the scene: instantiate its root.
//
//     {
//       "components": [ {"type": "Shelf", "_first": "@left", "_label": "@left/label:Label"} ],
//       "children": [
//         {"id": "left", "position": [0, 2, 0], "components": [
//           {"type": "SpriteRenderer", "sprite": "atlas.pots.clay"} ]},
//         {"base": "prefab.Pot", "children": [ {"id": "label", "active": false} ]}
//       ]
//     }
//
// Each node may have the properties that stand in a table in TemplateProperties.cpp. "@id" names an object of
// the file, an address the template in another; ":Type" after either means a component. A node with a "base"
// begins as a copy of that template and changes it: its own properties and components, and those children
// whose ids the template has. What the template's ids name is "@id" within the node, and "@node/id"
// elsewhere.
//
// Better, a template names parameters and a slot, and those that are based on it never see what is inside:
//
//     {"parameters": {
//        "text": "@_label:Label.text",
//        "icon": ["@_icon:UIImage.sprite", ["@_icon.active", true]]},
//      "slot": "@_row", "children": [ … ]}
//
//     {"base": "ui.Counter", "text": "12", "icon": "atlas.ui.coin", "children": [ …these go below _row… ]}
//
// A target is a field, a property of a node, or a parameter of that node's base; "@" is the file's root. A
// pair sets its own value whenever the parameter is given. One named "id" gets the id of the node that uses
// the template. A file has the parameters and the slot of its base, too.
//
// A node that names no rectangle fills its parent's, if that has one. With "margins" or a "pivot" but no
// "size" it is stretched, too.
class Template final : public Asset {
  public:
    Template(nlohmann::json json, const std::string& file, const std::string& address);
    ~Template() override;

    SceneObject& Root() const { return *_root; }
    const TemplateIds& Ids() const { return _ids; }
    const ParametersByNode& Parameters() const { return _parameters; }

    // Whether a member of a node is one of those that make the tree, such as "children".
    static bool IsStructure(std::string_view name);

    // Reads what its components' fields hold; until then there are only the objects. Nothing if that is done.
    void Finish() const;

  private:
    mutable std::unique_ptr<TemplateLoader> _loader;
    TemplateIds _ids;
    ParametersByNode _parameters;
    OwnedTree _root;
};

}  // namespace Engine
