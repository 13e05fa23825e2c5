#pragma once

#include "client/ui/animation/AnimLink.h"
#include "client/ui/binding/SmartBinder.h"
#include "client/ui/models/PrimitiveModels.h"

namespace Tallow {

// Plays an animation when its model becomes true, and stops it when the model becomes false. When it binds,
// it neither plays nor stops the animation, whatever the model's value.
class ProgrammaticAnimationBinder final : public UIBinderBase<BoolModel>, public ISequenceEnd {
  public:
    Listeners<> OnAnimationComplete;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_programmaticAnimation", &T::_programmaticAnimation);
    }

  private:
    void PropertyChanged(std::string_view) override;
    void SequenceEndCallback() override { OnAnimationComplete(); }

    Engine::Ref<ProgrammaticAnimation> _programmaticAnimation;
};

enum class AnimChainCommand { Idle, Play, Skip };

// Holds the command for a chain of animations. At its end, the chain sets the command to Idle.
class AnimChainCommandModel final : public TallowModelBase {
  public:
    using TallowModelBase::TallowModelBase;

    AnimChainCommand CurrentCommand() const { return _currentCommand; }
    void SetCommand(AnimChainCommand command) {
        if (std::exchange(_currentCommand, command) != command) OnPropertyChanged();
    }

  private:
    AnimChainCommand _currentCommand = AnimChainCommand::Idle;
};

// Plays its AnimLinks one after another when the command in its model becomes Play, and skips them when the
// command becomes Skip.
class AnimChainBinder final : public UIBinderBase<AnimChainCommandModel>, public ISequenceEnd {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_animationChain", &T::_animationChain);
    }

    void OnDisabled() override { StopRemainingLinks(); }

  private:
    void Refresh() override;
    void SequenceEndCallback() override;
    void PlayCurrentLink();
    void SkipChain();
    void StopRemainingLinks();
    void ResetChain();

    std::vector<Engine::Ref<AnimLink>> _animationChain;
    size_t _current = 0;
    bool _isPlaying = false;  // true: when a link ends, the next link begins
};

}  // namespace Tallow
