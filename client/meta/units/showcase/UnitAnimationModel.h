#pragma once

#include "client/combat/animation/UnitAnimationType.h"
#include "client/ui/models/EnumModel.h"

namespace Tallow {

// The animation that a unit on a screen was last asked to play. Every request is announced, even for the same
// animation.
class UnitAnimationModel final : public TallowModelBase {
  public:
    UnitAnimationModel(std::string_view name, UnitAnimationType animation)
        : TallowModelBase(name),
          _animation(AddModel(EnumModel<UnitAnimationType>::Create("Animation", animation))) {}

    UnitAnimationType Animation() const { return _animation->Get(); }
    const std::vector<int32_t>& AnimationParams() const { return _params; }

    void SetValue(UnitAnimationType animation, ActionParams params);  // keeps only the integers in `params`
    void Reset() { SetValue(UnitAnimationType::None, {}); }

  private:
    ModelRef<EnumModel<UnitAnimationType>> _animation;
    std::vector<int32_t> _params;
};

// The common base of PlantModel and ZombieModel, with "CurrentAnimation".
class IUnitAnimationModel : public TallowModelBase {
  public:
    void SetAnimation(UnitAnimationType animation, ActionParams params = {});

  protected:
    IUnitAnimationModel(std::string_view name, UnitAnimationType animation)
        : TallowModelBase(name),
          _currentAnimation(AddModel(NewModel<UnitAnimationModel>("CurrentAnimation", animation))) {}

    ModelRef<UnitAnimationModel> _currentAnimation;
};

}  // namespace Tallow
