#include "client/combat/presentation/cutscenes/CutScenePlayback.h"

#include "client/foundation/injection/Injector.h"
#include "engine/core/SceneObject.h"

namespace Tallow {

CutScenePlayback::CutScenePlayback(SceneObject& scene, UIHold hiddenLayers)
    : _scene(scene),
      _controller(scene.Get<CutSceneController>()),
      _hiddenLayers(std::move(hiddenLayers)),
      _talkingHeads(Larkhill::FindService<ICutSceneTalkingHeads>()) {
    for (auto* player : scene.GetAllBelow<Engine::ClipPlayer>(Engine::Include::Inactive)) {
        const auto& clip = player->DefaultClip();
        if (!clip) continue;
        TalkingHeadAnimation& animation = _talkingHeadAnimations.emplace_back(player, clip->length);
        for (const Engine::ClipEvent& event : clip->events)
            if (auto* text = std::get_if<std::string>(&event.value); text && *text == "ShowTalkingHead")
                animation.TalkingHeadTimes.push_back(event.time);
    }

    // Keep the scene out of the view of other cameras. The scene has a camera of its own.
    scene.SetPosition({-999, -999, -999});
    scene.SetActive(true);
    if (_controller) _controller->SetAudioControlActive(true);
}

CutScenePlayback::~CutScenePlayback() {
    if (!_scene) return;
    if (_isShowingTalkingHead) _talkingHeads->ClearViews();
    if (_controller) {
        _controller->SetAnimationsPaused(false);
        _controller->SetAudioControlActive(false);
    }
    _scene->SetActive(false);
}

void CutScenePlayback::Update(float deltaTime) {
    for (TalkingHeadAnimation& animation : _talkingHeadAnimations)
        if (!_isShowingTalkingHead || !_controller->ShouldPauseAnimationDuringTalkingHeads(animation.Player))
            animation.RunTime += deltaTime;
    if (!_isShowingTalkingHead && _talkingHeads && _controller &&
        _currentSequenceIndex < _controller->TalkingHeadSequences.size() && TakeCue())
        ShowTalkingHead(0);
}

bool CutScenePlayback::TakeCue() {
    for (auto& [player, length, runTime, times, next] : _talkingHeadAnimations) {
        if (next == times.size() || times[next] >= runTime) continue;
        ++next;
        return true;
    }
    return false;
}

bool CutScenePlayback::IsOver() const {
    const auto longest = std::ranges::max_element(_talkingHeadAnimations, {}, &TalkingHeadAnimation::Length);
    return !_isShowingTalkingHead &&
           (longest == _talkingHeadAnimations.end() || longest->RunTime > longest->Length);
}

void CutScenePlayback::ShowTalkingHead(size_t index) {
    const auto& speeches = _controller->TalkingHeadSequences[_currentSequenceIndex].TalkingHeads;
    _isShowingTalkingHead = index < speeches.size();
    _controller->SetAnimationsPaused(_isShowingTalkingHead);
    if (_isShowingTalkingHead)
        _talkingHeads->ShowMessage(speeches[index], {this, [this, index] { ShowTalkingHead(index + 1); }});
    else
        ++_currentSequenceIndex;
}

}  // namespace Tallow
