#include "engine/core/Time.h"

#include "engine/core/DeviceClock.h"

namespace Engine::Time {

namespace {

double now = 0, real = 0;
float delta = 0, realDelta = 0, scale = 1;
int64_t frame = 0;

}  // namespace

double Now() { return now; }
float Delta() { return delta; }
double Real() { return real; }
float RealDelta() { return realDelta; }
int64_t Frame() { return frame; }
float Scale() { return scale; }
void SetScale(float newScale) { scale = newScale; }

void BeginFrame(float dt) {
    ++frame;
    realDelta = dt;
    real += dt;
    delta = dt * scale;
    now += delta;
    VirtualClock::Advance(dt);
}

}  // namespace Engine::Time
