#pragma once

namespace Engine {

// How a tween spreads its way over its time: Robert Penner's curves. Unset goes like OutQuad, but tells that
// nobody has chosen.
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

constexpr float kDefaultOvershoot = 1.70158f;  // goes a tenth beyond the end

// The share of the way after the share `t` of the time: exactly 0 and 1 at the ends. The overshoot is how far
// the back and elastic curves swing; the period is the elastic one's, as a share of the time, and 0 the
// usual.
float Eased(Ease ease, float t, float overshoot = kDefaultOvershoot, float period = 0);

}  // namespace Engine
