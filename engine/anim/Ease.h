#pragma once

namespace Engine {

// The curves of tweens, as Robert Penner defined them. Unset means that no curve has been chosen; the tween
// then moves as with OutQuad.
enum class Ease {
    Unset,
    Linear,
    // clang-format off
    InSine,    OutSine,    InOutSine,
    InQuad,    OutQuad,    InOutQuad,
    InCubic,   OutCubic,   InOutCubic,
    InQuart,   OutQuart,   InOutQuart,
    InQuint,   OutQuint,   InOutQuint,
    InExpo,    OutExpo,    InOutExpo,
    InCirc,    OutCirc,    InOutCirc,
    InElastic, OutElastic, InOutElastic,
    InBack,    OutBack,    InOutBack,
    InBounce,  OutBounce,  InOutBounce,
    // clang-format on
};

constexpr float kDefaultOvershoot = 1.70158f;  // lets a Back curve go a tenth beyond its end

// Returns the progress of a tween at the time `t`, both from 0 to 1. It is exactly 0 and 1 at the ends, but
// in between, Back and Elastic curves overshoot that range. `overshoot` says how far. `period` is the length
// of one swing of an Elastic curve, as a share of the whole time; 0 means the default.
float Eased(Ease ease, float t, float overshoot = kDefaultOvershoot, float period = 0);

}  // namespace Engine
