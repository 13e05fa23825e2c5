#include "client/meta/tutorial/progress/TutorialApi.h"

#include "client/foundation/frame/RoutineCreator.h"
#include "client/meta/tutorial/progress/TutorialStateDataSource.h"
#include "client/meta/tutorial/progress/TutorialStaticDataProvider.h"
#include "client/namedvalues/NamedValueKeys.h"
#include "client/persistence/files/Persister.h"
#include "client/TutorialProgress.proto.h"
#include "shared/dto/GameApiResponse.proto.h"
#include "shared/dto/gamestate/tutorial/TutorialGameState.proto.h"
#include "shared/dto/TosPetition.proto.h"
#include "shared/dto/TutorialsDto.proto.h"

namespace Tallow {

INJECT_FIELDS(TutorialApi, BaseServerApi, _gameApiResponseParser, _persister, _staticData, _stateDataSource,
              _routineCreator)

void TutorialApi::InitializePersistenceForFakeServer() { UpdateTutorialStateDataSource(); }

void TutorialApi::CompleteTutorial(const std::string& alias, Larkhill::Callback<> completeCallback) {
    constexpr float kAnswerSeconds = 0.5f;
    ++(*Progress().MutableTutorialCompletions())[_staticData->GetTutorialId(alias)];
    Store();
    _routineCreator->DelayAction(std::move(completeCallback), kAnswerSeconds);
}

void TutorialApi::FakeServerCompleteCurrentCheckpoint() {
    Progress().ClearTutorialCompletions();
    Store();
}

TutorialProgress& TutorialApi::Progress() {
    if (!_tutorialProgress)
        _tutorialProgress = std::make_shared<TutorialProgress>(_persister->LoadOrCreate());
    return *_tutorialProgress;
}

void TutorialApi::Store() {
    _persister->Write(Progress());
    UpdateTutorialStateDataSource();
}

void TutorialApi::UpdateTutorialStateDataSource() {
    TutorialGameState state;
    for (const auto& [tutorialId, count] : Progress().TutorialCompletions()) {
        auto& completions = *state.MutableCompletions()->Add();
        completions.SetTutorialId(tutorialId);
        completions.SetCompletionCount(count);
    }
    _stateDataSource->Override(state);
}

void TutorialApi::SetTutorialFlag(const std::string& alias, bool shouldSet,
                                  Larkhill::Action<> completeCallback) {
    using Call = GameServerCall<TutorialFlagUpdateRequest, ::GameApiResponse>;
    TutorialFlagUpdateRequest request;
    request.SetTutorialFlagAlias(alias);
    request.SetShouldSet(shouldSet);
    Send<Call>(HttpMethod::Post, UriFor(NamedStrings::UpdateFlag), request,
               [this, completeCallback](const Call::Response& response) {
                   _gameApiResponseParser->ParseResponse(response);
                   EnqueuePostPropagationEvent([completeCallback] { completeCallback(); });
               });
}

}  // namespace Tallow
