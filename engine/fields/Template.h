#pragma once

#include <map>
#include <string>

#include "engine/fields/Assets.h"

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

// A tree of scene objects that was loaded from a file. It never stands in the scene: instantiate its root.
class Template final : public Asset {
  public:
    Template(nlohmann::json json, const std::string& file, const std::string& address);
    ~Template() override;

    SceneObject& Root() const { return _root; }
    const TemplateIds& Ids() const { return _ids; }

    // Reads what its components' fields hold; until then there are only the objects. Nothing if that is done.
    void Finish() const;

  private:
    mutable std::unique_ptr<TemplateLoader> _loader;
    TemplateIds _ids;
    SceneObject& _root;
};

}  // namespace Engine
