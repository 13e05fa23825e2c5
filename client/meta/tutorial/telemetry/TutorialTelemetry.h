#pragma once

#include "client/foundation/steps/IInitializable.h"
#include "client/foundation/time/DateTime.h"
#include "client/telemetry/beacon/BaseTelemetryDispatcher.h"

namespace Tallow {

class GameEventManager;
class IServerClock;
class TutorialEventArgs;

// Measures how long tutorials take, by the server's clock. It only knows the latest start and the latest end,
// whichever tutorials they belong to. In the names below, "Installation" means the latest boot.
class TutorialTelemetryProvider final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    static bool IsIgnoredTutorial(std::string_view tutorialId);  // neither timed nor reported

    void Initialize(Larkhill::Callback<> onInitialized) override;

    TimeSpan TotalTimeToComplete() const { return _tutorialExitTime - _tutorialEnterTime; }
    TimeSpan TotalTimeFromEnterSinceInstallation() const { return _tutorialEnterTime - _tutorialInstallTime; }
    TimeSpan TotalTimeFromExitSinceInstallation() const { return _tutorialExitTime - _tutorialInstallTime; }

  private:
    void OnTutorialStarted(const TutorialEventArgs& args);
    void OnTutorialCompleted(const TutorialEventArgs& args);

    GameEventManager* _gameEventManager = nullptr;
    const IServerClock* _serverClock = nullptr;
    DateTime _tutorialInstallTime, _tutorialEnterTime, _tutorialExitTime;
};

// Reports the start and the completion of tutorials as milestones. Initialize it after the
// TutorialTelemetryProvider, which must receive these events first.
class TutorialTelemetryDispatcher final : public BaseTelemetryDispatcher, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    void OnTutorialStarted(const TutorialEventArgs& args);
    void OnTutorialCompleted(const TutorialEventArgs& args);
    void DispatchMilestone(const std::string& tutorialId, const char* moment, TimeSpan duration,
                           TimeSpan sinceInstall);

    GameEventManager* _gameEventManager = nullptr;
    const TutorialTelemetryProvider* _times = nullptr;
};

}  // namespace Tallow
