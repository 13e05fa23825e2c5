#pragma once

#include "engine/core/SceneObject.h"

// Components of the live-update tools. These tools can't work, because the engine does not report its
// textures. So each component removes itself as soon as it starts.
namespace VantorLiveUpdate {

// Adds two components to its object, an AutomaticMergeTexture and a camera that shows nothing, and then
// removes itself. But if MergeSameNameTextures is false, destroys its object.
class VantorLiveUpdateServerFactory final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("mergeSameNameTextures", &T::MergeSameNameTextures);
    }

    void OnStart() override;

    bool MergeSameNameTextures = true;
};

// Does nothing, because the engine does not report its textures, which a TextureMerger would need.
class AutomaticMergeTexture final : public Engine::Component {
  public:
    void OnStart() override { Engine::Destroy(*this); }
};

// Does nothing, because the engine does not report its textures, which the memory spy would need.
class MemorySpyInstanciator final : public Engine::Component {
  public:
    void OnStart() override { Engine::Destroy(*this); }
};

}  // namespace VantorLiveUpdate
