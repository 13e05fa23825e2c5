#pragma once

#include "client/ui/animation/AnimLink.h"
#include "client/ui/binding/SmartBinder.h"
#include "client/ui/models/PrimitiveModels.h"

namespace Tallow {

// Plays an animation when its model turns true, and stops it when that turns false. The value that it finds
// when it binds does neither.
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

// Tells a chain what to do. The chain sets it to Idle when it has run out.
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

// Plays links one after another at its model's command.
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
    bool _isPlaying = false;  // the current link has begun, and its report counts
};

}  // namespace Tallow
