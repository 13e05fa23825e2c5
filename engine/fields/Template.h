#pragma once

#include <map>
#include <string>

#include "engine/fields/Assets.h"
#include "engine/fields/TemplateParameters.h"

namespace Engine {

class TemplateLoader;

// Finds the objects of a template file by their ids. A node with a "base" has TemplateIds of its own, with
// the objects of the base. Find looks up all other ids in `outer`, the TemplateIds that are valid around the
// node.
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
//       "components": [ {"type": "Shelf", "_first": "@left", "_label": "@right/label:Label"} ],
//       "children": [
//         {"id": "left", "position": [0, 2, 0], "components": [
//           {"type": "SpriteRenderer", "sprite": "atlas.pots.clay"} ]},
//         {"id": "right", "base": "prefab.Pot", "children": [ {"id": "label", "active": false} ]}
//       ]
//     }
//
// TemplateProperties.cpp has a table of the properties that a node may have. "@id" is an object of this
// file, and an address is the root of another template. "@id:Type" and "address:Type" mean the
// object's component of that type. A node with a "base" begins as a copy of that template and changes it: it
// sets properties, changes or adds components, and changes the children whose ids the template has. Children
// with other ids are added. To refer to an object that comes from the base of a node, write "@id" inside of
// the node, and "@node/id" outside of it, where "node" is the node's own id.
//
// It is better if the template declares parameters and a slot, so that files which use it needn't know what
// is inside:
//
//     {"parameters": {
//        "text": "@_label:Label.text",
//        "icon": ["@_icon:UIImage.sprite", ["@_icon.active", true]]},
//      "slot": "@_row", "children": [ … ]}
//
//     {"base": "ui.Counter", "text": "12", "icon": "atlas.ui.coin", "children": [ …these go below _row… ]}
//
// A parameter has one target or a list of them. A target is a field, a property of a node, or a parameter of
// that node's base; "@" is the file's root. If a target is a pair [target, value], the target gets that value
// whenever the parameter is set. A parameter named "id" gets the id of the node that uses the template. A
// file also has the parameters and the slot of its base.
//
// A node that sets no property of a rectangle fills the rectangle of its parent, if the parent has one. A
// node with "margins" or a "pivot" is stretched, too, unless it has a "size" or "anchors".
class Template final : public Asset {
  public:
    Template(nlohmann::json json, const std::string& file, const std::string& address);
    ~Template() override;

    SceneObject& Root() const { return *_root; }
    const TemplateIds& Ids() const { return _ids; }
    const ParametersByNode& Parameters() const { return _parameters; }

    // True if a node's member of this name defines the tree, as "children" does. False for properties.
    static bool IsStructure(std::string_view name);

    // Sets the fields of the components. Until then, the template has only its objects and components. Does
    // nothing if the fields have been set already.
    void Finish() const;

  private:
    mutable std::unique_ptr<TemplateLoader> _loader;
    TemplateIds _ids;
    ParametersByNode _parameters;
    OwnedTree _root;
};

}  // namespace Engine
