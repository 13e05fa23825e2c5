#pragma once

#include <map>
#include <string>

#include "client/foundation/events/Action.h"

namespace Tallow {

class IUIPopupService;
class RoutineCreator;

// Stands in for a network of video ads: each of its videos shows a test image for five seconds.
class TestAdNetwork final : public Larkhill::Object {
    INJECTABLE();

  public:
    struct AdUnit {
        float SecondsToLoad = 0.25f;
        bool FailsToLoad = false;
    };
    std::map<std::string, AdUnit> Script;  // for tests: ad units that are slow or fail

    void Load(const std::string& adUnitId, Larkhill::Callback<bool /* isLoaded */> onLoaded);
    void Show(Larkhill::Action<bool /* wasWatchedToItsEnd */> onClosed);

  private:
    IUIPopupService* _popupService = nullptr;
    RoutineCreator* _routineCreator = nullptr;
};

}  // namespace Tallow
