#pragma once

#include "client/foundation/steps/IInitializable.h"
#include "client/foundation/time/DateTime.h"
#include "client/telemetry/beacon/BaseTelemetryDispatcher.h"

namespace Tallow {

class GameEventManager;
class IServerClock;
class TutorialEventArgs;

// Times the tutorials by the server's clock: one set of times for all of them, from the program's start on.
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

// Reports each start and completion as a milestone. To be initialised after the provider, which has to hear
// of them first.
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
