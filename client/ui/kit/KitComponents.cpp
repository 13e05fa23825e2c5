// Components that the kit's templates need, apart from the binders and controls.

#include "client/content/audio/GameSoundManager.h"
#include "client/foundation/injection/Injector.h"
#include "client/ui/animation/ProgrammaticAnimation.h"
#include "client/ui/binders/AdvancedBinderCondition.h"
#include "client/ui/binders/TimerBinders.h"
#include "client/ui/interaction/IUiAllowDenyListSystem.h"
#include "engine/anim/AnimatorGraph.h"
#include "engine/anim/ClipPlayer.h"
#include "engine/anim/Tweens.h"
#include "engine/controls/Selectable.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/layout/LayoutElement.h"
#include "engine/ui/UIImage.h"

namespace Tallow {

namespace {

bool IsLockedByTutorial(const Engine::SceneObject& control) {
    const auto* lists = Larkhill::FindService<IUiAllowDenyListSystem>();
    return lists && !lists->IsObjectAllowed(control);
}

}  // namespace

// Animates the face of the control on its object: the face sinks while the control is pressed, and then
// springs back. It is grey while the control isn't interactable, and with _showsLessons also while the
// tutorial locks the control.
class PressFeel final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_face", &T::_face)("_dullMap", &T::_dullMap)("_showsLessons", &T::_showsLessons);
    }

    void OnCreated() override { _control = Object().Get<Engine::Selectable>(); }
    void OnDisabled() override {
        _motion.Kill();
        _isSunk = false;
        if (_face) _face->SetLocalScale({1, 1, 1});
    }

    void OnLateFrame() override {
        if (!_control || !_face) return;
        const bool isSunk = _control->State() == Engine::ControlState::Pressed;
        if (std::exchange(_isSunk, isSunk) != isSunk) {
            _motion.Kill();
            _motion = isSunk ? Engine::Tweens::Scale(*_face, 0.92f, 0.06f)
                             : Engine::Tweens::Scale(*_face, 1, 0.18f).SetEase(Engine::Ease::OutBack, 4);
        }
        // IsSwitchedInteractable is the control's own setting. A screen that is being hidden disables its
        // controls, too, but they should not turn grey for that.
        const bool isDull = _dullMap && (!_control->IsSwitchedInteractable() ||
                                         (_showsLessons && IsLockedByTutorial(Object())));
        if (std::exchange(_isDull, isDull) == isDull) return;
        for (Engine::UIImage* image : _face->GetAllBelow<Engine::UIImage>(Engine::Include::Inactive))
            image->SetColorMap(isDull ? _dullMap : nullptr);
    }

  private:
    Engine::Ref<Engine::SceneObject> _face;
    Engine::UIImage::SpritePointer _dullMap;
    Engine::Ref<Engine::Selectable> _control;
    Engine::Tween _motion;
    bool _showsLessons = false, _isSunk = false, _isDull = false;
};
AUTHORED(PressFeel);

// Shows a veil over the control on its object while the tutorial locks the control.
class LessonVeil final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_veil", &T::_veil);
    }

    // Checks in every frame, because no event tells that a control has got another target id.
    void OnLateFrame() override { _veil->SetActive(IsLockedByTutorial(Object())); }

  private:
    Engine::Ref<Engine::SceneObject> _veil;
};
AUTHORED(LessonVeil);

// Shows `_target` while a condition holds. While `_target` is hidden, this component's own object takes no
// space in its row or column. If there is a `_leavingClip`, the ClipPlayer of `_target` plays it instead of
// hiding `_target` at once. The clip must begin with `_target` in its place, and end by deactivating it.
class ShowBinder final : public UIBinderBase<PrimitiveModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_target", &T::_target)("_condition", &T::_condition)("_inverse", &T::_inverse);
        f("_leavingClip", &T::_leavingClip);
    }

    void OnCreated() override {
        _isFree = Object().Get<Engine::LayoutElement>()->IgnoresLayout();
        _target->SetActive(false);  // at once, without the _leavingClip
        Show(false);
    }

  private:
    void Refresh() override { Show(_condition.IsTrue(*this) != _inverse); }
    void Show(bool isShown) {
        Object().Get<Engine::LayoutElement>()->SetIgnoresLayout(_isFree || !isShown);
        if (!_leavingClip || !_target->IsActive()) return _target->SetActive(isShown);
        auto& player = *_target->Get<Engine::ClipPlayer>();
        player.StopAll();
        player.Play(player.AddClip(_leavingClip).Name());
        // To show `_target` again while it leaves, apply only the clip's first pose.
        if (isShown) player.StopAll();
    }

    Engine::Ref<Engine::SceneObject> _target;
    AdvancedBinderCondition _condition;
    std::shared_ptr<const Engine::Clip> _leavingClip;
    bool _inverse = false;
    bool _isFree = false;
};
AUTHORED(ShowBinder);

// Makes its target jump a little when the model changes.
class PunchBinder final : public UIBinderBase<ModelBase> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_target", &T::_target);
    }

  private:
    void PropertyChanged(std::string_view) override {
        if (_target && !_punch.IsAlive())
            _punch = Engine::Tweens::PunchScale(*_target, {0.25f, 0.25f, 0}, 0.3f, 4, 0.3f);
    }

    Engine::Ref<Engine::SceneObject> _target;
    Engine::Tween _punch;
};
AUTHORED(PunchBinder);

// Plays the animation on its object from the start at each change of the model.
class ReplayBinder final : public UIBinderBase<ModelBase> {
    void PropertyChanged(std::string_view) override {
        if (auto* animation = Object().Get<ProgrammaticAnimation>()) animation->Play();
    }
};
AUTHORED(ReplayBinder);

// A countdown that stays at 0 when it has run out.
class RestingTimerBinder final : public TimerBinder {
    void HandleSecondsChanged(TimeSpan span) override {
        TimerBinder::HandleSecondsChanged(std::max(span, TimeSpan()));
    }
};
AUTHORED(RestingTimerBinder);

// Plays a sound when an animator enters the state that has this script.
class StateSound final : public Engine::StateScriptOf<StateSound> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_sound", &T::_sound);
    }

    void OnStateEnter(Engine::Animator&, const Engine::AnimatorStateInfo&) override {
        if (auto* sound = Larkhill::FindService<GameSoundManager>())
            sound->PlayOptionalTallowAudioEvent(_sound.IdOrDefault());
    }

  private:
    TallowAudioEvent _sound;
};
AUTHORED(StateSound, Engine::StateScript);

}  // namespace Tallow
