#pragma once

#include <memory>

#include "client/combat/presentation/audio/PuppetAudioManager.h"
#include "client/foundation/injection/GameComponent.h"
#include "client/meta/tutorial/heads/TalkingHeadInitData.h"

namespace Engine {
class Label;
struct SpriteAtlas;
class UIImage;
}  // namespace Engine

namespace Tallow {

class IUnitPuppetAvatarView;
class ProgrammaticAnimation;
class TapToContinue;

// Shows a character that talks: at one side of the screen, with a speech bubble.
class BaseTalkingHeadView : public Larkhill::GameComponent {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_tapToContinueBtn", &T::_tapToContinueBtn)("_panel", &T::_panel);
        f("_showAnimation", &T::_showAnimation)("_hideAnimation", &T::_hideAnimation);
        f("_speechBubble", &T::_speechBubble)("_text", &T::_text);
    }

    void SetTooltipConfig(const std::string& message);  // an empty message hides the bubble
    void SetIsAlone(bool isAlone);                      // true: there is no other head on the opposite side
    virtual void SetMood(HostMood mood) = 0;
    void SetOnContinueAction(Larkhill::Callback<> continueAction);
    void Show(Larkhill::Callback<> onShowComplete);
    void Hide(Larkhill::Callback<> onHideComplete);
    // Stops the animation of the head. Call this before the view returns to the cache, so that no animation
    // is running when the view is used again.
    void StopAnimations();

    void OnRectChanged() override { FitBubble(); }

  private:
    void Play(ProgrammaticAnimation& animation, Larkhill::Callback<> onComplete);
    void FitBubble();

    Engine::Ref<TapToContinue> _tapToContinueBtn;
    Engine::Ref<Engine::SceneObject> _panel, _speechBubble;
    Engine::Ref<ProgrammaticAnimation> _showAnimation, _hideAnimation, _playing;
    Engine::Ref<Engine::Label> _text;
    bool _isAlone = false;
};

// Shows the character as an image, with a sprite for each mood.
class ImageTalkingHeadView final : public BaseTalkingHeadView {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        BaseTalkingHeadView::Fields(f);
        f("_image", &T::_image);
    }

    void SetAtlas(std::shared_ptr<const Engine::SpriteAtlas> atlas, std::string aliasForImageLookUp);
    void SetMood(HostMood mood) override;

  private:
    Engine::Ref<Engine::UIImage> _image;
    std::shared_ptr<const Engine::SpriteAtlas> _atlas;
    std::string _aliasForImageLookUp;
};

// Contains the puppet of a talking head. Defines how large the puppet is, and where it stands in front of its
// camera. The template of this component may already contain the puppet.
class TalkingHeadPuppetContainer final : public Larkhill::GameComponent {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_unitContainer", &T::_unitContainer);
    }

    IUnitPuppetAvatarView* Unit() const;
    bool ContainsUnit() const { return Unit(); }
    void AttachUnit(Engine::SceneObject& model);

  private:
    Engine::Ref<Engine::SceneObject> _unitContainer;
};

// Shows the character as a puppet that acts out its moods. The puppet is on a stage with a camera of its own.
class PuppetTalkingHeadView final : public BaseTalkingHeadView {
    INJECTABLE();

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        BaseTalkingHeadView::Fields(f);
        f("_viewContainer", &T::_viewContainer);
    }

    void SetupView(TalkingHeadPuppetContainer& container, bool isFlipped);
    void ReturnUnit();
    void SetMood(HostMood mood) override;

    void OnFrame(float dt) override;
    void OnLateFrame() override;

  private:
    GameSoundManager* _soundManager = nullptr;
    Engine::Ref<Engine::SceneObject> _viewContainer;
    Engine::Ref<IUnitPuppetAvatarView> _unitView;
    std::unique_ptr<SimplePuppetAudioManager> _audio;
    bool _isFlipped = false, _isAnimated = false;
};

}  // namespace Tallow
