#pragma once

#include <cstdint>
#include <functional>

namespace Engine {

// Runs one whole frame, `dt` seconds after the last. The window calls this in a loop; tests call it as often
// as they like. If isDrawn is false, the frame draws nothing.
void Step(float dt, bool isDrawn = true);

// Runs the action on the main thread, at the beginning of the next frame. Any thread may call this. Actions
// with a lower `order` run first. If the order is the same, the action that was posted first runs first.
void Post(std::function<void()> action, uint64_t order = 0);

// The steps of a frame that other folders provide. Each step has one function.
enum class FrameStep {
    Input,           // runs first, right after the posted actions
    CanvasSizes,     // runs after the input, and again before the layout
    PointerEvents,   // runs before OnStart and OnFrame
    Tweens,          // runs after OnFrame and the routines
    Clips,           // runs before OnLateFrame
    Layout,          // runs after OnLateFrame
    Cameras,         // runs after the layout, when all positions are final
    ScreenCanvases,  // draws the screen canvases over what the cameras drew
    Files,           // runs after everything else
};
void SetFrameStep(FrameStep step, void (*run)());

}  // namespace Engine
