#pragma once

namespace Engine {

class Animator;
class ClipPlayer;

// The frame step for clips: first each ClipPlayer moves on and sends its events, then each Animator chooses
// what plays next. Players and animators join when they are enabled, and are dropped once they are disabled.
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
