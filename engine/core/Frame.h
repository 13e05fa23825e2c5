#pragma once

#include <functional>

namespace Engine {

// One whole frame, `dt` seconds after the last: in the program for each picture, in tests as often as one
// likes.
void Step(float dt);

// Runs it at the beginning of the next frame. Any thread may call this: it is how others reach the main
// thread.
void Post(std::function<void()> action);

// What others do within each frame; each sets its function once, when the program starts.
enum class FrameStep {
    Input,           // after what was posted, before everything else
    CanvasSizes,     // after the input, and again before the layout
    PointerEvents,   // before the starts and the per-frame hooks
    Tweens,          // after those and the routines
    Clips,           // before the late frame
    Layout,          // after it
    Cameras,         // when all is in its place
    ScreenCanvases,  // over what the cameras drew
    Files,           // after everything else
};
void SetFrameStep(FrameStep step, void (*run)());

}  // namespace Engine
