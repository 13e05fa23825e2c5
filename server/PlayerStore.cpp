#include "server/PlayerStore.h"

#include <filesystem>
#include <set>

#include "engine/platform/FileWithCopy.h"
#include "engine/platform/SafeFile.h"
#include "sdk/backend/auth/Secrets.h"
#include "server/PlayerFile.proto.h"
#include "shared/dto/TosPetition.proto.h"

namespace GameServer::PlayerStore {
namespace {

// How many answers are kept for each player. With more, saving would get slower, because each save writes all
// of them.
constexpr int kKeptAnswers = 100;

constexpr size_t kHashLength = 64;  // the length of what Sha256Hex returns

// The file's name is a hash, because a player's id may hold any characters, even "../".
std::string PathOf(const std::string& folder, const std::string& playerId) {
    return folder + "/players/" + Backend::Secrets::Sha256Hex(playerId);
}

std::string CopyOf(const std::string& path) { return path + ".copy"; }

PlayerFile LoadFrom(const std::string& path) {
    PlayerFile player;
    const auto parse = [&](const std::string& bytes) { return player.ParseFromString(bytes); };
    const bool isLoaded = Engine::FileWithCopy::Load(path, CopyOf(path), parse) == Engine::FileState::Loaded;
    return isLoaded ? player : PlayerFile();
}

}  // namespace

PlayerFile Load(const std::string& folder, const std::string& playerId) {
    return LoadFrom(PathOf(folder, playerId));
}

void Save(const std::string& folder, const std::string& playerId, const PlayerFile& player) {
    const std::string path = PathOf(folder, playerId);
    const std::string bytes = player.SerializeAsString();
    for (const std::string& file : {CopyOf(path), path})
        Engine::SafeFile::Replace(file, bytes, path + "~wip");
}

bool AnyPlayerHas(const std::string& folder, const std::string& counter) {
    // A player may have a file, a copy or both. Both names begin with the hash of the player's id.
    std::set<std::string> hashes;
    std::error_code none;  // without the folder, the loop does nothing; the first save creates it
    for (const auto& file : std::filesystem::directory_iterator(folder + "/players", none))
        hashes.insert(file.path().filename().string().substr(0, kHashLength));
    return std::ranges::any_of(hashes, [&](const std::string& hash) {
        return LoadFrom(folder + "/players/" + hash).Counters().contains(counter);
    });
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
