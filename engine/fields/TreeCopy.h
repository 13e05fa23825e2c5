#pragma once

#include <utility>
#include <vector>

namespace Engine {

class SceneObject;

// The copy of a tree, which stands nowhere at first.
class TreeCopy {
  public:
    // Objects, their places and their components.
    explicit TreeCopy(const SceneObject& source);
    // What the components' fields hold. References into the tree point into the copy, outer ones stay.
    void CopyFields() const;

    // From now on those of its objects that have no rectangle fill their parent's, as soon as that has one.
    void LetFillParents() const;

    SceneObject& Root() const { return *_objects.front().second; }
    SceneObject& operator[](const SceneObject& original) const;

  private:
    SceneObject& Copy(const SceneObject& source);

    std::vector<std::pair<const SceneObject*, SceneObject*>> _objects;
};

}  // namespace Engine
