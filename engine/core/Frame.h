#pragma once

#include <functional>

namespace Engine {

// One whole frame, `dt` seconds after the last: in the program for each picture, in tests as often as one
// likes.
void Step(float dt);

// Runs it at the beginning of the next frame. Any thread may call this: it is how others reach the main
// thread.
void Post(std::function<void()> action);

// What other folders of the engine do within each frame; each sets its function once, when the program
// starts.
enum class FrameStep {
    Input,    // after what was posted, before everything else
    Cameras,  // when all is in its place
};
void SetFrameStep(FrameStep step, void (*run)());

}  // namespace Engine
