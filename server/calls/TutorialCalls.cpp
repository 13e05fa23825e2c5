#include "server/calls/TutorialCalls.h"

#include <algorithm>

#include "ApiError.proto.h"
#include "server/PlayerFile.proto.h"
#include "shared/dto/GameApiResponse.proto.h"
#include "shared/dto/gamestate/GameState.proto.h"
#include "shared/dto/gamestate/tutorial/TutorialGameState.proto.h"
#include "shared/dto/TutorialsDto.proto.h"
#include "tutorial/schemas/shared/TutorialConfig.proto.h"

namespace GameServer::TutorialCalls {
namespace {

grovenova::TutorialConfig ConfigOf(const World& world) {
    grovenova::TutorialConfig config;
    for (const ServerContent::Part& part : world.content.Parts())
        if (part.name == "TutorialConfig") config.ParseFromString(part.bytes);
    return config;
}

// Returns the id of the entry with this alias. If two entries have the alias, the later one counts, as in the
// client.
template <class Entries>
int32_t IdOf(const Entries& entries, const std::string& alias) {
    for (auto entry = entries.rbegin(); entry != entries.rend(); ++entry)
        if (entry->Alias() == alias) return entry->Id();
    throw Refusal{Response::Error(400, grovenova::BadData, "Unknown alias " + alias)};
}

}  // namespace

Response UpdateFlag(Call& call) {
    const auto request = call.Body<TutorialFlagUpdateRequest>();
    const int32_t id = IdOf(ConfigOf(call.world).TutorialFlags(), request.TutorialFlagAlias());
    auto& flags = *call.player->MutableState()->MutableTutorialGameState()->MutableFlagsSet();
    flags.erase(std::remove(flags.begin(), flags.end(), id), flags.end());
    if (request.ShouldSet()) flags.Add(id);
    return call.AnswerWithState({});
}

Response CompleteTutorial(Call& call) {
    const int32_t id =
        IdOf(ConfigOf(call.world).Tutorials(), call.Body<TutorialCompletionRequest>().TutorialAlias());
    auto& all = *call.player->MutableState()->MutableTutorialGameState()->MutableCompletions();
    const auto found =
        std::find_if(all.begin(), all.end(), [&](const auto& each) { return each.TutorialId() == id; });
    auto& completions = found == all.end() ? *all.Add() : *found;
    completions.SetTutorialId(id);
    completions.SetCompletionCount(completions.CompletionCount() + 1);
    return call.AnswerWithState({});
}

Response SetCompletion(Call& call) {
    const auto cheat = call.Body<CheatSetTutorialCompletionRequest>();
    const int32_t id = IdOf(ConfigOf(call.world).Tutorials(), cheat.TutorialAlias());
    auto& all = *call.player->MutableState()->MutableTutorialGameState()->MutableCompletions();
    all.erase(
        std::remove_if(all.begin(), all.end(), [&](const auto& each) { return each.TutorialId() == id; }),
        all.end());
    if (cheat.IsComplete()) {
        auto& completions = *all.Add();
        completions.SetTutorialId(id);
        completions.SetCompletionCount(1);
    }
    return call.AnswerWithState({});
}

}  // namespace GameServer::TutorialCalls
