#include "client/ui/animation/AnimationBinders.h"

#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(ProgrammaticAnimationBinder);
AUTHORED(AnimChainBinder);

void ProgrammaticAnimationBinder::PropertyChanged(std::string_view) {
    const bool plays = DataContext()->AsBool();
    if (!plays) _programmaticAnimation->Stop();
    _programmaticAnimation->SetEnabled(plays);
    if (plays) _programmaticAnimation->PlayInSequence(this);
}

void AnimChainBinder::Refresh() {
    const AnimChainCommand command = DataContext()->CurrentCommand();
    if (command == AnimChainCommand::Skip) SkipChain();
    if (command != AnimChainCommand::Play) return;
    StopRemainingLinks();
    PlayCurrentLink();
}

void AnimChainBinder::PlayCurrentLink() {
    if (_current == _animationChain.size()) return ResetChain();
    _isPlaying = true;
    _animationChain[_current]->Begin(this);
}

void AnimChainBinder::SequenceEndCallback() {
    if (!_isPlaying) return;
    if (_current + 1 < _animationChain.size()) _animationChain[_current]->SetEnabled(false);
    ++_current;
    PlayCurrentLink();
}

void AnimChainBinder::SkipChain() {
    for (bool hasBegun = std::exchange(_isPlaying, false); _current < _animationChain.size();
         hasBegun = false) {
        AnimLink& link = *_animationChain[_current++];
        if (!hasBegun) link.Begin(nullptr);
        link.Skip();
        link.SetEnabled(false);
    }
    ResetChain();
}

void AnimChainBinder::StopRemainingLinks() {
    _isPlaying = false;
    for (size_t index = _current; index < _animationChain.size(); ++index)
        if (_animationChain[index]) _animationChain[index]->Setup();
}

void AnimChainBinder::ResetChain() {
    _isPlaying = false;
    _current = 0;
    if (DataContext()) DataContext()->SetCommand(AnimChainCommand::Idle);
}

}  // namespace Tallow
