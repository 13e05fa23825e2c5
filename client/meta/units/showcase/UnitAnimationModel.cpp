#include "client/meta/units/showcase/UnitAnimationModel.h"

namespace Tallow {

void UnitAnimationModel::SetValue(UnitAnimationType animation, ActionParams params) {
    _animation->SetValue(animation);
    _params.clear();
    for (const ActionParam& param : params)
        if (const auto* number = std::get_if<int32_t>(&param)) _params.push_back(*number);
    OnPropertyChanged();
}

void IUnitAnimationModel::SetAnimation(UnitAnimationType animation, ActionParams params) {
    _currentAnimation->SetValue(animation, params);
    OnPropertyChanged();
}

}  // namespace Tallow
