#pragma once

#include <deque>
#include <string>
#include <vector>

#include "client/foundation/events/Callback.h"
#include "client/foundation/injection/New.h"

namespace Tallow {

class DeeplinkOperation;
class RoutineCreator;

// One step of a deeplink. It is created with Larkhill::New when the deeplink is parsed, and runs at most
// once.
class NavigationAction : public Larkhill::Object {
  public:
    void Run(Larkhill::Callback<bool> onProcessed);

  protected:
    virtual void Process() = 0;
    void OnActionCompleted(bool result, const std::string& info);

  private:
    Larkhill::Callback<bool> _onProcessed;
};

using NavigationActions = std::vector<Larkhill::Owned<NavigationAction>>;

// Runs the actions of one deeplink in order. If an action fails, the rest of them are dropped.
class NavigationActionProcessor final : public Larkhill::Object {
    INJECTABLE();

  public:
    // Makes the operation fail if the actions of an earlier deeplink are still running.
    void EvaluateReady(DeeplinkOperation& operation) const;
    void Process(NavigationActions actions, Larkhill::Callback<bool> onProcessed,
                 DeeplinkOperation& operation);

  private:
    void ProcessNextActionInQueue();
    void OnActionProcessed(bool result);

    RoutineCreator* _routines = nullptr;

    std::deque<Larkhill::Owned<NavigationAction>> _navActionQueue;  // the first one is running
    NavigationActions _ended;  // actions that have ended; they are destroyed in the next frame
    Larkhill::Callback<bool> _onProcessed;
};

}  // namespace Tallow
