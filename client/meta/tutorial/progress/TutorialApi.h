#pragma once

#include <memory>

#include "client/network/calls/BaseServerApi.h"

class TutorialProgress;

namespace Tallow {

class GameApiResponseParser;
template <class T>
class IdentityBasedPersister;
class RoutineCreator;
class TutorialStateDataSource;
class TutorialStaticDataProvider;

// Records completed tutorials on the device, and tutorial flags on the server.
class TutorialApi final : public BaseServerApi {
    INJECTABLE();

  public:
    void InitializePersistenceForFakeServer();

    // Records the completion only on the device. Calls back after half a second, as a server might.
    void CompleteTutorial(const std::string& alias, Larkhill::Callback<> completeCallback);
    // Does what a server would do after a won battle: forgets the completions that CompleteTutorial has
    // recorded.
    void FakeServerCompleteCurrentCheckpoint();

    // Sets or clears a flag on the server. Calls back when the client's data contains the response, but not
    // after a failure.
    void SetTutorialFlag(const std::string& alias, bool shouldSet, Larkhill::Action<> completeCallback);

  private:
    TutorialProgress& Progress();
    void Store();
    void UpdateTutorialStateDataSource();

    GameApiResponseParser* _gameApiResponseParser = nullptr;
    IdentityBasedPersister<TutorialProgress>* _persister = nullptr;
    const TutorialStaticDataProvider* _staticData = nullptr;
    TutorialStateDataSource* _stateDataSource = nullptr;
    RoutineCreator* _routineCreator = nullptr;
    std::shared_ptr<TutorialProgress> _tutorialProgress;
};

}  // namespace Tallow
