#pragma once

#include "client/foundation/util/ObjectPool.h"
#include "client/ui/containers/RelativeBindingContainer.h"

namespace Tallow {

// The clones of a list's template. Those that wait are switched off and bound to nothing.
class RowPool {
  public:
    RowPool(const RelativeBindingContainer& source, int initialSize, Engine::SceneObject& container,
            std::vector<Engine::Ref<RelativeBindingContainer>> initialRows = {});

    // A row as the last child of `content`, bound under the key.
    RelativeBindingContainer& Show(Engine::SceneObject& content, const UIDataKeyRoot& key);
    int ShownCount() const { return static_cast<int>(_shown.size()); }
    // The last first: so each place of the next filling gets its old row back, with its texts' meshes.
    void ReleaseAllBut(int count);
    void ReleaseAll() { ReleaseAllBut(0); }

    // The same for a row of another origin.
    static void Show(Engine::SceneObject& row, Engine::SceneObject& content, const UIDataKeyRoot& key);
    // A template that stands in the scene must not show as a row; one in a file is left alone.
    static void HideTemplate(const Engine::Component* source);

  private:
    ObjectPool<RelativeBindingContainer> _pool;
    std::vector<Engine::Ref<RelativeBindingContainer>> _shown;
};

}  // namespace Tallow
