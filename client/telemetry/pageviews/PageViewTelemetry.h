#pragma once

#include "client/foundation/injection/ILifecycleAware.h"
#include "client/foundation/steps/IInitializable.h"
#include "client/telemetry/beacon/BaseTelemetryDispatcher.h"
#include "client/ui/screens/StateBehaviours.h"

// Page views: how long each screen took to load, how long the player stayed, and where they went next.
namespace Tallow {

class IFrameEventNotifierSystem;
class INavigationService;
class IServerClock;
class TallowNavigationBehaviour;

struct TelemetryStateInfo {
    Engine::Ref<TallowTelemetryState> State, NextState;
    DateTime StartLoadingTime, EnterTime, ExitTime;
};

// Tells when the player entered and left a page, and to which page they went next. Here, a page is not a
// state of the navigation, but for example a tab of a screen.
class TelemetryPageInfo {
  public:
    std::string TelemetryEventType;
    DateTime EnterTime, ExitTime;
    std::string CurrentPageId, NextPageId;
};

// Records the times of the open navigation states, in a stack with the newest on top.
class PageViewTelemetryProvider final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

    bool HaveActiveState() const { return !_stateStack.empty(); }
    TelemetryStateInfo GetActiveStateInfo() const {
        return HaveActiveState() ? _stateStack.back() : TelemetryStateInfo();
    }
    TelemetryStateInfo PopActiveState();
    void OverrideStateInfoId(const std::string& id);
    // Records that the player goes to the page `nextPageId`. `info` receives the page that they leave, with
    // its times. Returns false if they are on the page `nextPageId` already.
    bool TryUpdatePageInfo(const std::string& eventType, const std::string& nextPageId,
                           TelemetryPageInfo& info);

  private:
    void OnStateStartLoading(const TallowTelemetryState& state);
    void OnStateEnter(const TallowTelemetryState&);
    void OnStateExit(const TallowTelemetryState&);
    void OnNavTransitionBegin(std::string_view transitionName);
    TallowTelemetryState* FindDestination(std::string_view transitionName) const;

    const IServerClock* _serverClock = nullptr;
    INavigationService* _navigationService = nullptr;
    GameEventManager* _gameEvents = nullptr;
    const TallowNavigationBehaviour* _navigationBehaviour = nullptr;
    std::vector<TelemetryStateInfo> _stateStack;
    std::vector<TelemetryPageInfo> _telemetryPageInfos;
};

class PageViewTelemetryDispatcher final : public BaseTelemetryDispatcher,
                                          public IPageViewTelemetryDispatcher,
                                          public IInitializable,
                                          public Larkhill::ILifecycleAware {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
    void OnAppReset() override;
    void PageVisited() override;

  private:
    void LogPageVisitedEvent(const TelemetryPageInfo& page);

    PageViewTelemetryProvider* _provider = nullptr;
    GameEventManager* _gameEvents = nullptr;
    IFrameEventNotifierSystem* _frames = nullptr;
};

}  // namespace Tallow
