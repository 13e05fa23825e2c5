#include "server/calls/AccountCalls.h"

#include <algorithm>
#include <iterator>
#include <set>
#include <sstream>

#include "ApiError.proto.h"
#include "engine/platform/GameFolder.h"
#include "server/calls/InventoryCalls.h"
#include "server/calls/ProgressCalls.h"
#include "server/calls/StoreCalls.h"
#include "server/PlayerFile.proto.h"
#include "shared/dto/ClientVariablesDTO.proto.h"
#include "shared/dto/GameApiResponse.proto.h"
#include "shared/dto/gamestate/clientvars/ClientVariablesGameState.proto.h"
#include "shared/dto/gamestate/GameState.proto.h"
#include "shared/dto/gamestate/tos/TosGameState.proto.h"
#include "shared/dto/RegistrationDTO.proto.h"
#include "shared/dto/RequirementsDTO.proto.h"
#include "shared/dto/SetNameDTO.proto.h"
#include "shared/dto/TosPetition.proto.h"

namespace GameServer::AccountCalls {
namespace {

GameContentType ContentTypeOf(const Request& request) {
    const auto name = request.query.find("gameContentType");
    GameContentType type{};
    if (name == request.query.end() || !GameContentType_Parse(name->second, &type))
        throw Refusal{Response::Error(400, grovenova::BadData, "Unknown gameContentType")};
    return type;
}

bool IsAvatar(const std::string& name) {
    static const std::set<std::string> names = [] {
        std::istringstream lines(Engine::GameFolder::Read("server/avatars.txt"));
        return std::set<std::string>(std::istream_iterator<std::string>(lines), {});
    }();
    return names.contains(name);
}

auto& WarningsOf(PlayerFile& player) {
    return *player.MutableState()->MutableTosGameState()->MutableWarnings();
}

}  // namespace

Response GetPlayerState(Call& call) {
    GameApiResponse envelope;
    InventoryCalls::StartInventory(call, envelope);
    ProgressCalls::StartProgress(*call.player);
    StoreCalls::StartStore(call, envelope);
    return call.AnswerWithState(std::move(envelope));
}

Response GetClientVariables(Call& call) {
    return Response::Of(call.player->State().ClientVariablesGameState().ClientVariables());
}

Response UpdateAlias(Call& call) {
    auto request = call.Body<UpdateAliasRequest>();
    UpdateAliasRequest& alias = *call.player->MutableAlias();
    if (!request.Avatar().empty()) {
        if (!IsAvatar(request.Avatar()))
            throw Refusal{Response::Error(400, grovenova::BadData, "Unknown avatar")};
        alias.SetAvatar(request.Avatar());
    } else {
        request.SetAvatar(alias.Avatar());
        alias = request;
    }
    return {};
}

Response RemoveWarning(Call& call) {
    auto& warnings = WarningsOf(*call.player);
    warnings.erase(std::remove(warnings.begin(), warnings.end(), ContentTypeOf(call.request)),
                   warnings.end());
    return {};
}

Response AddWarning(Call& call) {
    RemoveWarning(call);
    WarningsOf(*call.player).Add(ContentTypeOf(call.request));
    return {};
}

// Takes a player's report of another player. Returns a number for the report but does not store it, because
// nobody would read it.
Response TakePetition(Call& call) {
    TosPetitionResponse answer;
    if (call.Body<TosPetitionRequest>().TargetUserId().empty()) {
        answer.SetMessage("The report names nobody");
    } else {
        answer.SetSuccess(true);
        answer.SetUuid(std::to_string(++(*call.player->MutableCounters())["Petitions"]));
    }
    return Response::Of(answer);
}

// Always succeeds, because the protocol has no way to say that a requirement is not met.
Response VerifyRequirements(Call& call) {
    call.Body<VerifyRequirementsRequest>();
    return call.AnswerWithState({});
}

Response CheckNames(Call& call) {
    const auto names = call.Body<SetNameRequest>();
    SetNameResponse answer;
    for (const std::string& name : names.Request()) {
        SetNameSuccess& verdict = *answer.MutableResponse()->Add();
        verdict.SetSetNameRequestText(name);
        verdict.SetSetNameRequestSuccess(true);
    }
    return Response::Of(answer);
}

}  // namespace GameServer::AccountCalls
