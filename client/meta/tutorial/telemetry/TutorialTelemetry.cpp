#include "client/meta/tutorial/telemetry/TutorialTelemetry.h"

#include <algorithm>

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/meta/tutorial/scripts/TutorialEventArgs.h"
#include "client/telemetry/beacon/BeaconEvents.h"

namespace Tallow {

using GameEvents::Application::TutorialCompleted;
using GameEvents::Application::TutorialStarted;

INJECT_FIELDS(TutorialTelemetryProvider, Larkhill::Object, _gameEventManager, _serverClock)

bool TutorialTelemetryProvider::IsIgnoredTutorial(std::string_view tutorialId) {
    constexpr std::string_view kIgnored[] = {"TownExitEnabled", "TownExitDisabled", "DisableNav",
                                             "DisableNavSocial"};
    return std::ranges::count(kIgnored, tutorialId) > 0;
}

void TutorialTelemetryProvider::Initialize(Larkhill::Callback<> onInitialized) {
    Subscribe<&TutorialTelemetryProvider::OnTutorialStarted>(_gameEventManager, TutorialStarted, this);
    Subscribe<&TutorialTelemetryProvider::OnTutorialCompleted>(_gameEventManager, TutorialCompleted, this);
    _tutorialInstallTime = _tutorialEnterTime = _serverClock->Now();
    onInitialized();
}

void TutorialTelemetryProvider::OnTutorialStarted(const TutorialEventArgs& args) {
    if (!IsIgnoredTutorial(args.TutorialId)) _tutorialEnterTime = _serverClock->Now();
}

void TutorialTelemetryProvider::OnTutorialCompleted(const TutorialEventArgs& args) {
    if (!IsIgnoredTutorial(args.TutorialId)) _tutorialExitTime = _serverClock->Now();
}

INJECT_FIELDS(TutorialTelemetryDispatcher, BaseTelemetryDispatcher, _gameEventManager, _times)

void TutorialTelemetryDispatcher::Initialize(Larkhill::Callback<> onInitialized) {
    Subscribe<&TutorialTelemetryDispatcher::OnTutorialStarted>(_gameEventManager, TutorialStarted, this);
    Subscribe<&TutorialTelemetryDispatcher::OnTutorialCompleted>(_gameEventManager, TutorialCompleted, this);
    onInitialized();
}

void TutorialTelemetryDispatcher::OnTutorialStarted(const TutorialEventArgs& args) {
    DispatchMilestone(args.TutorialId, "started", {}, _times->TotalTimeFromEnterSinceInstallation());
}

void TutorialTelemetryDispatcher::OnTutorialCompleted(const TutorialEventArgs& args) {
    DispatchMilestone(args.TutorialId, "completed", _times->TotalTimeToComplete(),
                      _times->TotalTimeFromExitSinceInstallation());
}

void TutorialTelemetryDispatcher::DispatchMilestone(const std::string& tutorialId, const char* moment,
                                                    TimeSpan duration, TimeSpan sinceInstall) {
    if (TutorialTelemetryProvider::IsIgnoredTutorial(tutorialId)) return;
    TryLogEvent([&] {
        Tracking::BeaconMilestoneEvent event("tutorial", tutorialId, moment);
        event.setRealCumulativeDuration(ToDuration(duration.TotalSeconds()));
        event.setTotalCumulativeDuration(ToDuration(sinceInstall.TotalSeconds()));
        return event;
    });
}

}  // namespace Tallow
