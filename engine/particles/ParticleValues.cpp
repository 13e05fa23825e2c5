#include "engine/particles/ParticleValues.h"

#include "engine/fields/AuthoredValue.h"
#include "engine/math/Random.h"

namespace Engine {

float ParticleValue::Draw(float partOfCycle) const {
    return Random::Range(min.At(partOfCycle), max.At(partOfCycle));
}

void ParticleValue::ReadFrom(const AuthoredValue& value) {
    if (value.Has("max")) {
        value["max"].Read(max);
        value[value.Has("min") ? "min" : "max"].Read(min);
    } else if (value.IsList()) {
        Vector2 limits;
        value.Read(limits);
        if (limits.x > limits.y) value.Fail("the smaller comes first");
        *this = {limits.x, limits.y};
    } else {
        float number;
        value.Read(number);
        *this = number;
    }
}

Color ColorGradient::At(float time) const {
    if (keys.empty()) return kWhite;
    if (time <= keys.front().time) return keys.front().color;
    for (size_t i = 1; i < keys.size(); ++i) {
        const Key &before = keys[i - 1], &after = keys[i];
        if (time < after.time)
            return Lerp(before.color, after.color, (time - before.time) / (after.time - before.time));
    }
    return keys.back().color;
}

void ColorGradient::ReadFrom(const AuthoredValue& value) {
    keys.assign(value.Count(), {});
    for (size_t i = 0; i < keys.size(); ++i) {
        AuthoredValue entry = value[i];
        entry[0].Read(keys[i].time);
        entry[1].Read(keys[i].color);
        if (i > 0 && keys[i].time <= keys[i - 1].time)
            entry.Fail("its time must be later than the last key's");
    }
}

}  // namespace Engine
