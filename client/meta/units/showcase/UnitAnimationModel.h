#pragma once

#include "client/combat/presentation/sunflower/UnitAnimationType.h"
#include "client/ui/models/EnumModel.h"

namespace Tallow {

// What a unit on a screen was last asked to play. Each request counts, also the same one again.
class UnitAnimationModel final : public TallowModelBase {
  public:
    UnitAnimationModel(std::string_view name, UnitAnimationType animation)
        : TallowModelBase(name),
          _animation(AddModel(EnumModel<UnitAnimationType>::Create("Animation", animation))) {}

    UnitAnimationType Animation() const { return _animation->Get(); }
    const std::vector<int32_t>& AnimationParams() const { return _params; }

    void SetValue(UnitAnimationType animation, ActionParams params);  // keeps the integers among them
    void Reset() { SetValue(UnitAnimationType::None, {}); }

  private:
    ModelRef<EnumModel<UnitAnimationType>> _animation;
    std::vector<int32_t> _params;
};

// The base of a plant's and a sleepwalker's model: "CurrentAnimation".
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
