#pragma once

#include <deque>
#include <string>
#include <vector>

#include "client/foundation/events/Callback.h"
#include "client/foundation/injection/New.h"

namespace Tallow {

class DeeplinkOperation;
class RoutineCreator;

// One step of a link. It is made by Larkhill::New when the link is read, and runs at most once.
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

// Runs the actions of one link, each when the one before it has succeeded.
class NavigationActionProcessor final : public Larkhill::Object {
    INJECTABLE();

  public:
    void EvaluateReady(
        DeeplinkOperation& operation) const;  // it is busy until a link's last action has ended
    void Process(NavigationActions actions, Larkhill::Callback<bool> onProcessed,
                 DeeplinkOperation& operation);

  private:
    void ProcessNextActionInQueue();
    void OnActionProcessed(bool result);

    RoutineCreator* _routines = nullptr;

    std::deque<Larkhill::Owned<NavigationAction>> _navActionQueue;  // the first one runs
    NavigationActions _ended;                                       // they go in the next frame
    Larkhill::Callback<bool> _onProcessed;
};

}  // namespace Tallow
