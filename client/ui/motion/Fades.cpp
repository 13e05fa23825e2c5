// Animations that fade, fill, or show and hide something.

#include "client/content/audio/GameSoundManager.h"
#include "client/ui/motion/TweenAnimation.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/render/Renderer.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/UIImage.h"

namespace Tallow {
namespace {

float AlphaOf(const Engine::Graphic& graphic) { return graphic.Color().a; }
float AlphaOf(const Engine::SpriteRenderer& renderer) { return renderer.Color.a; }
void SetAlpha(Engine::Graphic& graphic, float alpha) { graphic.SetAlpha(alpha); }
void SetAlpha(Engine::SpriteRenderer& renderer, float alpha) { renderer.Color.a = alpha; }

}  // namespace

// Fades a canvas group. Don't wait for the end of this animation: it reports its end only if it is skipped.
class FadeInOutCanvasGroup final : public TweenAnimation {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        TweenAnimation::Fields(f);
        f("_canvas", &T::_canvas)("_startAlpha", &T::_startAlpha)("_endAlpha", &T::_endAlpha);
        f("_fadeTime", &T::_fadeTime)("_easeType", &T::_easeType);
    }

  private:
    void OnPlay() override {
        if (!_canvas) return;
        _canvas->Alpha = _startAlpha;
        _tween = Engine::Tweens::Fade(*_canvas, _endAlpha, _fadeTime).SetEase(_easeType);
    }
    void OnSkip() override { _tween.Complete(false); }
    void OnStop() override { _tween.Complete(false); }

    Engine::Ref<Engine::CanvasGroup> _canvas;
    float _startAlpha = 0, _endAlpha = 0, _fadeTime = 0;
    Engine::Ease _easeType = Engine::Ease::Unset;
};
AUTHORED(FadeInOutCanvasGroup);

// The base of animations that fade graphics between 0 and their initial alpha.
template <class Target>
class GraphicsFade : public ProgrammaticAnimation {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        ProgrammaticAnimation::Fields(f);
        f("_targetGraphics", &T::_targetGraphics)("_fadeOutTime", &T::_fadeOutTime);
    }

    void OnCreated() override {
        for (const Target* target : _targetGraphics)
            _startingAlphaValues.push_back(target ? AlphaOf(*target) : 0);
    }

  protected:
    void ShowShare(float share) {
        for (size_t index = 0; index < _startingAlphaValues.size(); ++index)
            if (_targetGraphics[index])
                SetAlpha(*_targetGraphics[index], _startingAlphaValues[index] * share);
    }

    float _fadeOutTime = 1;
    float _timer = 0;

  private:
    std::vector<Engine::Ref<Target>> _targetGraphics;
    std::vector<float> _startingAlphaValues;
};

enum class FadeStyle { FadeInOut, FadeIn, FadeOutIn };

// Fades graphics in and out at set times. FadeStyle::FadeOutIn is misnamed: the graphics only fade out, from
// _startFadeInTime on.
template <class Target>
class AbstractFadeInOutGraphics : public GraphicsFade<Target> {
    INJECTABLE(ProgrammaticAnimation, _gameSoundManager);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        GraphicsFade<Target>::Fields(f);
        f("_playOnEnable", &T::_playOnEnable)("_loop", &T::_loop)("_fadeInOnly", &T::_fadeInOnly);
        f("_startFadeInTime", &T::_startFadeInTime)("_fadeInTime", &T::_fadeInTime);
        f("_startFadeOutTime", &T::_startFadeOutTime)("_fadeStyle", &T::_fadeStyle);
        f("_startFadeInAudioEvent", &T::_startFadeInAudioEvent);
    }

    void OnEnabled() override {
        if (_playOnEnable) this->Play();
    }

  private:
    enum class AnimationState { Default, FadingIn, WaitingToFadeOut, FadingOut, Complete };

    void OnPlay() override {
        this->ShowShare(_fadeStyle == FadeStyle::FadeOutIn);
        Enter(AnimationState::Default);
    }

    void UpdateAnimation(float deltaTime) override {
        this->_timer += deltaTime;
        switch (_animationState) {
            case AnimationState::Default:
                if (this->ElapsedTime() < _startFadeInTime) return;
                if (_gameSoundManager)
                    _gameSoundManager->PlayOptionalTallowAudioEvent(_startFadeInAudioEvent.IdOrDefault());
                return Enter(_fadeStyle == FadeStyle::FadeOutIn ? AnimationState::FadingOut
                                                                : AnimationState::FadingIn);
            case AnimationState::FadingIn:
                this->ShowShare(ShareOf(this->_timer, _fadeInTime));
                if (this->_timer >= _fadeInTime) Enter(AnimationState::WaitingToFadeOut);
                return;
            case AnimationState::WaitingToFadeOut:
                if (_fadeInOnly) return Enter(AnimationState::Complete);
                if (this->ElapsedTime() >= _startFadeOutTime) Enter(AnimationState::FadingOut);
                return;
            case AnimationState::FadingOut:
                this->ShowShare(1 - ShareOf(this->_timer, this->_fadeOutTime));
                if (this->_timer >= this->_fadeOutTime) Enter(AnimationState::Complete);
                return;
            case AnimationState::Complete:
                if (_loop) this->Play();
        }
    }

    void Enter(AnimationState state) {
        _animationState = state;
        this->_timer = 0;
        if (state == AnimationState::Complete) this->FireOnCompleteCallback();
    }

    GameSoundManager* _gameSoundManager = nullptr;
    bool _playOnEnable = true, _loop = false, _fadeInOnly = false;
    float _startFadeInTime = 1, _fadeInTime = 1, _startFadeOutTime = 2;
    TallowAudioEvent _startFadeInAudioEvent;
    FadeStyle _fadeStyle = FadeStyle::FadeInOut;
    AnimationState _animationState = AnimationState::Default;
};

class FadeInOutLifetime final : public AbstractFadeInOutGraphics<Engine::Graphic> {};
AUTHORED(FadeInOutLifetime);

class FadeInOutLifetimeSpriteRenderer final : public AbstractFadeInOutGraphics<Engine::SpriteRenderer> {};
AUTHORED(FadeInOutLifetimeSpriteRenderer);

// Waits, fades its graphics out, and reports its end. Then it makes them visible again for their next use.
class FadeOutLifetime final : public GraphicsFade<Engine::Graphic> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        GraphicsFade::Fields(f);
        f("_startFadeTime", &T::_startFadeTime);
    }

  private:
    void UpdateAnimation(float deltaTime) override {
        if (ElapsedTime() <= _startFadeTime) return;
        _timer += deltaTime;
        ShowShare(1 - ShareOf(_timer, _fadeOutTime));
        if (_timer <= _fadeOutTime) return;
        const Engine::Ref<FadeOutLifetime> self(this);
        FireOnCompleteCallback();
        if (self) Stop();
    }
    void OnStop() override {
        ShowShare(1);
        _timer = 0;
    }

    float _startFadeTime = 1;
};
AUTHORED(FadeOutLifetime);

// Shows a graphic, changes its size and colour once, and hides it again.
class Pinger final : public TweenAnimation {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        TweenAnimation::Fields(f);
        f("_image", &T::_image)("_pingTime", &T::_pingTime);
        f("_startScale", &T::_startScale)("_targetScale", &T::_targetScale)("_scaleEaseType",
                                                                            &T::_scaleEaseType);
        f("_startColor", &T::_startColor)("_targetColor", &T::_targetColor)("_fadeEaseType",
                                                                            &T::_fadeEaseType);
    }

    void OnCreated() override { OnStop(); }

  private:
    void OnPlay() override {
        if (!_image) return;
        _image->SetColor(_startColor);
        _image->Object().SetLocalScale(_startScale);
        _image->Object().SetActive(true);
        _tween =
            Engine::Sequence(*this)
                .Append(Engine::Tweens::Colorize(*_image, _targetColor, _pingTime).SetEase(_fadeEaseType))
                .Join(
                    Engine::Tweens::Scale(_image->Object(), _targetScale, _pingTime).SetEase(_scaleEaseType))
                .OnComplete([this] { StopAndComplete(); });
    }
    void OnSkip() override { _tween.Complete(); }
    void OnStop() override {
        _tween.Kill();
        if (_image) _image->Object().SetActive(false);
    }

    Engine::Ref<Engine::Graphic> _image;
    Engine::Vector3 _startScale, _targetScale;
    float _pingTime = 0;
    Engine::Ease _scaleEaseType = Engine::Ease::Unset, _fadeEaseType = Engine::Ease::Unset;
    Engine::Color _startColor, _targetColor;
};
AUTHORED(Pinger);

// Fills an image from one amount to another.
class TweenImageFill final : public TweenAnimation {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        TweenAnimation::Fields(f);
        f("_image", &T::_image)("_startFillAmount", &T::_startFillAmount)("_endFillAmount",
                                                                          &T::_endFillAmount);
        f("_fillTime", &T::_fillTime)("_easeType", &T::_easeType)("_playOnEnable", &T::_playOnEnable);
    }

    void OnEnabled() override {
        if (_playOnEnable) Play();
    }

  private:
    void OnPlay() override {
        if (!_image) return;
        _image->SetFillAmount(_startFillAmount);
        _tween = Engine::Tweens::Fill(*_image, _endFillAmount, _fillTime).SetEase(_easeType);
    }
    void OnSkip() override { Stop(); }
    void OnStop() override { _tween.Complete(false); }

    Engine::Ref<Engine::UIImage> _image;
    float _startFillAmount = 0, _endFillAmount = 0, _fillTime = 0;
    Engine::Ease _easeType = Engine::Ease::Unset;
    bool _playOnEnable = false;
};
AUTHORED(TweenImageFill);

// Activates an object at Play, and deactivates it at Stop. If _inverse is true, it does the opposite.
class Activation final : public ProgrammaticAnimation {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        ProgrammaticAnimation::Fields(f);
        f("_object", &T::_object)("_inverse", &T::_inverse);
    }

    void OnCreated() override { OnStop(); }

  private:
    void OnPlay() override {
        if (_object) _object->SetActive(!_inverse);
        FireOnCompleteCallback();
    }
    void OnStop() override {
        if (_object) _object->SetActive(_inverse);
    }

    Engine::Ref<Engine::SceneObject> _object;
    bool _inverse = false;
};
AUTHORED(Activation);

}  // namespace Tallow
