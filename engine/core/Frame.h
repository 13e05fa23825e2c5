#pragma once

#include <functional>

namespace Engine {

// Runs one whole frame, `dt` seconds after the last. The program calls this once for each picture that it
// shows, tests as often as they like.
void Step(float dt);

// Runs the action on the main thread, at the beginning of the next frame. Any thread may call this.
void Post(std::function<void()> action);

// The steps of a frame that other folders of the engine provide. Each step has one function, which is set
// once, when the program starts.
enum class FrameStep {
    Input,           // after the posted actions, before everything else
    CanvasSizes,     // after the input, and again before the layout
    PointerEvents,   // before OnStart and OnFrame
    Tweens,          // after OnFrame and the routines
    Clips,           // before OnLateFrame
    Layout,          // after OnLateFrame
    Cameras,         // after the layout, when everything is in its place
    ScreenCanvases,  // draws over what the cameras drew
    Files,           // after everything else
};
void SetFrameStep(FrameStep step, void (*run)());

}  // namespace Engine
