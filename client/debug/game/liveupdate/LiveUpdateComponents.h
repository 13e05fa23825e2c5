#pragma once

#include "engine/core/SceneObject.h"

// Components of the live-update tools. They remove themselves, because the engine doesn't report textures.
namespace VantorLiveUpdate {

// Replaces itself with an AutomaticMergeTexture, and with a camera that shows nothing.
class VantorLiveUpdateServerFactory final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("mergeSameNameTextures", &T::MergeSameNameTextures);
    }

    void OnStart() override;

    bool MergeSameNameTextures = true;
};

// Would run a TextureMerger.
class AutomaticMergeTexture final : public Engine::Component {
  public:
    void OnStart() override { Engine::Destroy(*this); }
};

// Would start the memory spy.
class MemorySpyInstanciator final : public Engine::Component {
  public:
    void OnStart() override { Engine::Destroy(*this); }
};

}  // namespace VantorLiveUpdate
