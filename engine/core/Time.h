#pragma once

#include <cstdint>

// The clock of the scene. It moves only with the frames, so tests decide what time it is.
namespace Engine::Time {

double Now();   // seconds of game time since the start, as of this frame
float Delta();  // how much game time this frame took
double Real();  // like Now, but not affected by Scale
float RealDelta();
int64_t Frame();  // the number of this frame; the first is 1

float Scale();  // how fast game time runs: 0 stops it
void SetScale(float scale);

void BeginFrame(float dt);  // only Step calls this

}  // namespace Engine::Time
