#pragma once

#include "client/combat/presentation/cutscenes/CutSceneController.h"
#include "client/content/assets/ResourceHandle.h"
#include "client/ui/core/UIHold.h"

namespace Tallow {

// A loaded cut scene that is being shown, with the game's screens hidden. It lasts at least as long as its
// longest clip.
class CutScenePlayback final : public Larkhill::Object {
  public:
    CutScenePlayback(SceneObject& scene, UIHold hiddenLayers);
    ~CutScenePlayback() override;

    void Update(float deltaTime);
    bool IsOver() const;
    bool HasClips() const { return !_talkingHeadAnimations.empty(); }
    bool IsShowingTalkingHead() const { return _isShowingTalkingHead; }

  private:
    // A clip, and the times at which it starts speeches. The clip may keep playing during a speech.
    struct TalkingHeadAnimation {
        Ref<Engine::ClipPlayer> Player;
        float Length = 0, RunTime = 0;
        std::vector<float> TalkingHeadTimes;
        size_t NextTriggerIndex = 0;
    };

    bool TakeCue();
    void ShowTalkingHead(size_t index);

    Ref<SceneObject> _scene;
    Ref<CutSceneController> _controller;
    UIHold _hiddenLayers;
    ICutSceneTalkingHeads* _talkingHeads;
    std::vector<TalkingHeadAnimation> _talkingHeadAnimations;
    size_t _currentSequenceIndex = 0;
    bool _isShowingTalkingHead = false;
};

}  // namespace Tallow
