#pragma once

#include <utility>
#include <vector>

namespace Engine {

class SceneObject;

// A copy of a tree of scene objects. At first it is not in the scene.
class TreeCopy {
  public:
    // Copies the objects, with their positions and components, but not the fields of the components.
    explicit TreeCopy(const SceneObject& source);
    // Copies the fields of the components. References to objects and components within the tree then point to
    // their copies. All other references stay as they are.
    void CopyFields() const;

    // From now on, copied objects without a rectangle fill the rectangle of their parent, as soon as the
    // parent has one.
    void LetFillParents() const;

    SceneObject& Root() const { return *_objects.front().second; }
    SceneObject& operator[](const SceneObject& original) const;

  private:
    SceneObject& Copy(const SceneObject& source);

    std::vector<std::pair<const SceneObject*, SceneObject*>> _objects;
};

}  // namespace Engine
