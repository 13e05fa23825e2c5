#pragma once

#include <cstdint>
#include <memory>

#include "engine/core/Routine.h"

namespace Engine {

class Component;

// A routine that has been started and has not ended yet.
class RunningRoutine {
  public:
    static RoutineHandle Start(Component& owner, Routine routine);
    static void StopAllOf(const Component& owner);

    // Each frame calls these two functions. They resume the routines that have waited for this step of the
    // frame.
    static void RunAfterFrame();
    static void RunEndOfFrame();

    // Returns null if the routine has ended.
    static std::shared_ptr<RunningRoutine> Find(RoutineHandle handle);
    void Stop();
    void Wait(RoutineWait wait, Routine::Handle waiting);

  private:
    RunningRoutine(Component& owner, Routine routine, uint64_t number);

    static void Run(bool isEndOfFrame);
    bool IsDue() const;
    void GoOn();
    void End();

    const uint64_t _number;
    Component& _owner;
    Routine _routine;
    Routine::Handle _waiting;  // what to resume: _routine, or the innermost routine that it awaits
    bool _waitsForEndOfFrame = false;
    int64_t _dueFrame = 0;
    double _dueTime = 0;
    bool _isExecuting = false, _hasEnded = false;
};

}  // namespace Engine
