#pragma once

namespace Engine {

class Animator;
class ClipPlayer;

// The frame's step for clips: first the players move and send their events, then the animators choose what
// plays next. Each joins when it is enabled, and is dropped when it no longer is.
struct ClipStep {
    static void Join(ClipPlayer& player);
    static void Join(Animator& animator);
    static void Run();

  private:
    template <class T>
    static void Add(T& component);
    template <class T>
    static void StepAll();
};

}  // namespace Engine
