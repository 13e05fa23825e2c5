#include "server/PlayerStore.h"

#include <filesystem>
#include <fstream>

#include "engine/platform/SafeFile.h"
#include "sdk/backend/auth/Secrets.h"
#include "server/PlayerFile.pb.h"

namespace GameServer::PlayerStore {
namespace {

constexpr int kKeptAnswers = 1000;

// An id may hold any characters; its hash is a name that stays in the folder.
std::string PathOf(const std::string& folder, const std::string& playerId) {
    return folder + "/players/" + Backend::Secrets::Sha256Hex(playerId);
}

}  // namespace

PlayerFile Load(const std::string& folder, const std::string& playerId) {
    const std::string path = PathOf(folder, playerId);
    PlayerFile player;
    if (!std::filesystem::exists(path)) return player;
    std::ifstream file(path, std::ios::binary);
    if (!file || !player.ParseFromIstream(&file)) throw std::runtime_error("The player's file is damaged");
    return player;
}

void Save(const std::string& folder, const std::string& playerId, const PlayerFile& player) {
    const std::string path = PathOf(folder, playerId);
    Engine::SafeFile::Replace(path, player.SerializeAsString(), path + "~wip");
}

std::optional<Response> FindAnswer(const PlayerFile& player, const std::string& requestId) {
    for (const KeptAnswer& answer : player.Answers())
        if (answer.RequestId() == requestId)
            return Response{
                answer.Status(), {answer.Headers().begin(), answer.Headers().end()}, answer.Body()};
    return std::nullopt;
}

void KeepAnswer(PlayerFile& player, const std::string& requestId, const Response& response) {
    auto& answers = *player.MutableAnswers();
    KeptAnswer& answer = *answers.Add();
    answer.SetRequestId(requestId);
    answer.SetStatus(response.status);
    answer.MutableHeaders()->insert(response.headers.begin(), response.headers.end());
    answer.SetBody(response.body);
    if (answers.size() > kKeptAnswers) answers.DeleteSubrange(0, answers.size() - kKeptAnswers);
}

}  // namespace GameServer::PlayerStore
