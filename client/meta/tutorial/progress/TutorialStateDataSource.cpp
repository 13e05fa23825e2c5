#include "client/meta/tutorial/progress/TutorialStateDataSource.h"

#include "client/meta/tutorial/progress/TutorialStaticDataProvider.h"
#include "shared/dto/gamestate/GameState.proto.h"
#include "shared/dto/gamestate/tutorial/TutorialGameState.proto.h"

namespace Tallow {

INJECT_FIELDS(TutorialStateDataSource, Larkhill::Object, _staticData)

void TutorialStateDataSource::Override(const TutorialGameState& state) {
    _flagsSet = {state.FlagsSet().begin(), state.FlagsSet().end()};
    _completionCounts.clear();
    for (const auto& completions : state.Completions())
        _completionCounts.emplace(completions.TutorialId(), completions.CompletionCount());
}

int32_t TutorialStateDataSource::GetTutorialCompletionCount(std::string_view tutorialAlias) const {
    const auto found = _completionCounts.find(_staticData->GetTutorialId(tutorialAlias));
    return found == _completionCounts.end() ? 0 : found->second;
}

bool TutorialStateDataSource::IsFlagSet(std::string_view flagAlias) const {
    return _flagsSet.contains(_staticData->GetFlagId(flagAlias));
}

INJECT_FIELDS(TutorialGameStateParser, Larkhill::Object, _dataSource)

void TutorialGameStateParser::ParseGameState(const ::GameState& state) {
    _dataSource->Override(state.TutorialGameState());
}

}  // namespace Tallow
