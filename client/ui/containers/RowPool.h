#pragma once

#include "client/foundation/util/ObjectPool.h"
#include "client/ui/containers/RelativeBindingContainer.h"

namespace Tallow {

// The rows of a list, which are clones of its template. Rows that aren't shown are inactive and unbound.
class RowPool {
  public:
    RowPool(const RelativeBindingContainer& source, int initialSize, Engine::SceneObject& container,
            std::vector<Engine::Ref<RelativeBindingContainer>> initialRows = {});

    // Adds a row as the last child of `content`. Its binders show the model at `key`.
    RelativeBindingContainer& Show(Engine::SceneObject& content, const UIDataKeyRoot& key);
    int ShownCount() const { return static_cast<int>(_shown.size()); }
    // Releases the last row first. So when the list is filled again, each row returns to its old position,
    // and can reuse the meshes of its texts.
    void ReleaseAllBut(int count);
    void ReleaseAll() { ReleaseAllBut(0); }

    // Makes `row` the last child of `content`, and lets its binders show the model at `key`. The row needn't
    // come from a pool.
    static void Show(Engine::SceneObject& row, Engine::SceneObject& content, const UIDataKeyRoot& key);
    // Deactivates a template that is part of the scene, so that it doesn't show as a row itself. A template
    // from a file is left as it is.
    static void HideTemplate(const Engine::Component* source);

  private:
    ObjectPool<RelativeBindingContainer> _pool;
    std::vector<Engine::Ref<RelativeBindingContainer>> _shown;
};

}  // namespace Tallow
