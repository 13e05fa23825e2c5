#pragma once

#include "engine/core/SceneObject.h"

// The scene's side of the tools. The engine tells nobody of its textures, so they switch themselves off.
namespace VantorLiveUpdate {

// Turns its object into that of the merging: a camera that shows nothing, for the moment after each frame.
class VantorLiveUpdateServerFactory final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("mergeSameNameTextures", &T::MergeSameNameTextures);
    }

    void OnStart() override;

    bool MergeSameNameTextures = true;
};

// Where a TextureMerger would run.
class AutomaticMergeTexture final : public Engine::Component {
  public:
    void OnStart() override { Engine::Destroy(*this); }
};

// Where the memory spy would start.
class MemorySpyInstanciator final : public Engine::Component {
  public:
    void OnStart() override { Engine::Destroy(*this); }
};

}  // namespace VantorLiveUpdate
