#pragma once

#include <optional>

#include "client/combat/presentation/cutscenes/CutScenePlayback.h"
#include "client/content/gameassets/IAssetManager.h"
#include "client/foundation/injection/ILifecycleAware.h"
#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

class CanvasLayersController;
class IFrameEventNotifierSystem;
class INamedValueService;
class InputBlockerController;
class IUILayerService;

// Cut scenes that follow each other, with the same transition after each.
struct CutSceneSequenceConfig final : Engine::Asset {
    std::vector<std::string> CutsceneSequenceInOrder;
    std::string OptionalTransition;
    float TransitionLength = 0;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("CutsceneSequenceInOrder", &T::CutsceneSequenceInOrder)("OptionalTransition",
                                                                  &T::OptionalTransition);
        f("TransitionLength", &T::TransitionLength);
    }
};

// Plays cut scenes. Calls onFinished at once if a cut scene cannot be played, or if another is playing.
class CutSceneService final : public Larkhill::Object,
                              public IInitializable,
                              public Larkhill::ILifecycleAware {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

    void PlayCutScene(const std::string& prefabId, Larkhill::Callback<> onFinished);
    // Plays several cut scenes in a row. Meanwhile, the player can only tap through the speeches.
    void PlayCutSceneSequence(const std::string& configId, Larkhill::Callback<> onFinished);
    // Ends the cut scene or the sequence at once. Calls onFinished only for a sequence.
    void KillCurrentCutScene();

    void OnAppReset() override;

  private:
    struct Sequence {
        Larkhill::Callback<> OnFinished;
        std::shared_ptr<const CutSceneSequenceConfig> Config = {};
        size_t NextIndex = 0;
        ResourceHandle Transition = {};
        ResourceLoadRequest Preload = {};
        UIHold InputBlock = {};
    };

    bool AreCutScenesEnabled() const;
    bool IsBusy() const { return _sequence || _playback || !_activeLoadRequest.IsDone(); }
    void Load(const std::string& address, IAssetManager::OnHandle onLoaded, Larkhill::Callback<> onFailed);
    void Play(const std::string& prefabId, Larkhill::Callback<> onFinished);
    void StartPlayback(SceneObject& scene);
    void FinishPlayback();
    void OnUpdate();

    void OnSequenceLoaded(ResourceHandle handle);
    void PlayNextCutScene();
    void PlayTransition();
    void CompleteSequence();
    void SetBlackBackgroundVisibility(bool isVisible);

    IAssetManager* _assetManager = nullptr;
    IUILayerService* _uiLayerService = nullptr;
    IFrameEventNotifierSystem* _frames = nullptr;
    CanvasLayersController* _canvasLayersController = nullptr;
    InputBlockerController* _inputBlockerController = nullptr;
    INamedValueService* _namedValueService = nullptr;

    std::optional<Sequence> _sequence;
    ResourceLoadRequest _activeLoadRequest;
    ResourceHandle _resourceHandle;
    std::optional<CutScenePlayback> _playback;  // plays a cut scene or a transition
    std::optional<float> _transitionTimeLeft;
    Larkhill::Callback<> _onPlaybackFinished;
    Ref<SceneObject> _cutToBlackBackground;
};

}  // namespace Tallow
