#pragma once

#include <cstdint>

// The clock of the scene. It moves only with the frames, so tests decide what time it is.
namespace Engine::Time {

double Now();   // seconds of game time since the start, as of this frame
float Delta();  // how much of it this frame took
double Real();  // the same regardless of the scale
float RealDelta();
int64_t Frame();  // the number of this frame; the first is 1

float Scale();  // how fast game time runs: 0 stops it
void SetScale(float scale);

void BeginFrame(float dt);  // for Step alone

}  // namespace Engine::Time
