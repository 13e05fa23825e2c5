#include "client/meta/tutorial/heads/TalkingHeadViews.h"

#include <algorithm>

#include "client/combat/presentation/avatars/IUnitPuppetAvatarView.h"
#include "client/combat/presentation/avatars/PuppetAvatarContext.h"
#include "client/content/audio/GameSoundManager.h"
#include "client/meta/tutorial/pointers/TapToContinue.h"
#include "client/ui/animation/ProgrammaticAnimation.h"
#include "engine/fields/NamedClass.h"
#include "engine/text/Label.h"
#include "engine/ui/UIImage.h"

namespace Tallow {

AUTHORED(ImageTalkingHeadView);
AUTHORED(TalkingHeadPuppetContainer);
AUTHORED(PuppetTalkingHeadView);

std::string NameOf(HostMood mood) {
    constexpr const char* kNames[] = {"Default", "Happy", "Scared", "Excited", "Confused", "Tired"};
    const auto index = static_cast<size_t>(mood);
    return index < std::size(kNames) ? kNames[index] : std::to_string(static_cast<int>(mood));
}

// Shows the message in the speech bubble. Deactivates the bubble first, so that it pops up again for each
// message.
void BaseTalkingHeadView::SetTooltipConfig(const std::string& message) {
    _speechBubble->SetActive(false);
    _text->SetText(message);
    _speechBubble->SetActive(!message.empty());
}

void BaseTalkingHeadView::SetIsAlone(bool isAlone) {
    _isAlone = isAlone;
    FitBubble();
}

// The bubble fills the space between the left and the right head. If there is only one head, and that space
// is narrower than kGoodWidth, the bubble also uses the place of the missing head.
void BaseTalkingHeadView::FitBubble() {
    constexpr float kFigure = 400, kEdge = 40, kGoodWidth = 1120;
    const float screen = Object().Size().x;
    float width = screen - 2 * kFigure;
    if (_isAlone) width = std::max(width, std::min(screen - kFigure - kEdge, kGoodWidth));
    _speechBubble->SetSizeDelta({width - screen, _speechBubble->SizeDelta().y});
}

void BaseTalkingHeadView::SetOnContinueAction(Larkhill::Callback<> continueAction) {
    _tapToContinueBtn->SetOnContinueAction(std::move(continueAction));
}

void BaseTalkingHeadView::Show(Larkhill::Callback<> onShowComplete) {
    _panel->SetActive(true);
    _showAnimation->Object().SetActive(true);
    Play(*_showAnimation, std::move(onShowComplete));
}

void BaseTalkingHeadView::Hide(Larkhill::Callback<> onHideComplete) {
    Play(*_hideAnimation, {this, [this, onHideComplete = std::move(onHideComplete)]() mutable {
                               _panel->SetActive(false);
                               StopAnimations();
                               onHideComplete();
                           }});
}

void BaseTalkingHeadView::Play(ProgrammaticAnimation& animation, Larkhill::Callback<> onComplete) {
    StopAnimations();
    _playing = &animation;
    animation.PlayThen(std::move(onComplete));
}

void BaseTalkingHeadView::StopAnimations() {
    if (ProgrammaticAnimation* animation = std::exchange(_playing, nullptr)) animation->Stop();
}

void ImageTalkingHeadView::SetAtlas(std::shared_ptr<const Engine::SpriteAtlas> atlas,
                                    std::string aliasForImageLookUp) {
    _atlas = std::move(atlas);
    _aliasForImageLookUp = std::move(aliasForImageLookUp);
}

// Shows the character's sprite for this mood. If there is no such sprite, disables the image, because it
// would be a white rectangle.
void ImageTalkingHeadView::SetMood(HostMood mood) {
    _image->SetSprite(_atlas ? _atlas->Find("talkinghead_" + _aliasForImageLookUp + "_" + NameOf(mood))
                             : nullptr);
    _image->SetEnabled(_image->Sprite() != nullptr);
}

IUnitPuppetAvatarView* TalkingHeadPuppetContainer::Unit() const {
    return Object().GetBelow<IUnitPuppetAvatarView>(Engine::Include::Inactive);
}

void TalkingHeadPuppetContainer::AttachUnit(Engine::SceneObject& model) {
    model.SetParent(_unitContainer);
    model.SetLocalPosition({});
    model.SetActive(true);
}

INJECT_FIELDS(PuppetTalkingHeadView, BaseTalkingHeadView, _soundManager)

// Activates the container first, because a puppet can only be initialized while it is active.
void PuppetTalkingHeadView::SetupView(TalkingHeadPuppetContainer& container, bool isFlipped) {
    container.Object().SetParent(_viewContainer);
    container.Object().SetActive(true);
    _unitView = container.Unit();
    if (!_unitView) return;
    if (!_audio) _audio = std::make_unique<SimplePuppetAudioManager>(*_soundManager);
    _unitView->Initialize({.Audio = *_audio}, false);
    _isFlipped = isFlipped;
    _isAnimated = false;
}

void PuppetTalkingHeadView::ReturnUnit() {
    if (IUnitPuppetAvatarView* unit = std::exchange(_unitView, nullptr)) unit->OnReturnToPool();
}

// Starts the animator here, not in SetupView, because the head becomes inactive after SetupView, and that
// stops all clips. A puppet that rises from the ground would then stay underground.
void PuppetTalkingHeadView::SetMood(HostMood mood) {
    if (!_unitView) return;
    if (!std::exchange(_isAnimated, true)) {
        _unitView->StartAnimator();
        if (_isFlipped) _unitView->FlipDirectionImmediately();
    }
    _unitView->PlayMood(mood);
}

void PuppetTalkingHeadView::OnFrame(float dt) {
    if (_unitView && !_unitView->FollowsBattleTime()) _unitView->UpdateFromGameTimer(dt);
}

// Cancels the scale of the canvas, so that the puppet's stage has the scale of the world.
void PuppetTalkingHeadView::OnLateFrame() {
    const float scale = _viewContainer->Parent()->Scale().y;
    if (scale > 0) _viewContainer->SetLocalScale(Engine::Vector3{1, 1, 1} / scale);
}

}  // namespace Tallow
