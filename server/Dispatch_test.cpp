#include "server/Dispatch.h"

#include <google/protobuf/stubs/strutil.h>
#include <gtest/gtest.h>

#include <filesystem>

#include "ApiError.proto.h"
#include "engine/core/DeviceClock.h"
#include "engine/platform/SafeFile.h"
#include "sdk/backend/auth/IdToken.h"
#include "sdk/backend/auth/Secrets.h"
#include "server/owned/Owned.h"
#include "server/PlayerFile.proto.h"
#include "server/PlayerStore.h"
#include "server/Routes.h"
#include "SessionApi.proto.h"
#include "shared/dto/GameApiResponse.proto.h"
#include "shared/dto/gamestate/GameState.proto.h"
#include "shared/dto/gamestate/inventory/InventoryGameState.proto.h"
#include "shared/dto/gamestate/tutorial/TutorialGameState.proto.h"
#include "shared/dto/RegistrationDTO.proto.h"
#include "shared/dto/TutorialsDto.proto.h"
#include "tutorial/schemas/shared/TutorialConfig.proto.h"

namespace GameServer {
namespace {

class Server : public testing::Test {
  protected:
    Server() {
        world.dataFolder = testing::TempDir() + Backend::Secrets::RandomHex(8);
        world.signInKey = "key";
        world.content.SetOverrides("{}");
        routes.push_back({"POST", "count", [](Call& call) {
                              const int64_t count = ++(*call.player->MutableCounters())["count"];
                              if (call.request.body == "refuse") throw Refusal{Response::Error(400, 15)};
                              if (call.request.body == "throw") throw std::runtime_error("broken");
                              return Response{200, {}, std::to_string(count)};
                          }});
        SignIn("ann");
    }
    ~Server() override { std::filesystem::remove_all(world.dataFolder); }

    void SignIn(const std::string& playerId) {
        std::string credentials;
        google::protobuf::Base64Escape(":" + world.sessions.Open(playerId, world.Now()).token, &credentials);
        headers["authorization"] = "Basic " + credentials;
    }

    Response Ask(const std::string& method, const std::string& path, const std::string& body = "") {
        return Dispatch({method, path, {}, headers, body}, routes, world);
    }

    Response Count(const std::string& requestId, const std::string& body = "") {
        headers["vantor-request-id"] = requestId;
        return Ask("POST", "count", body);
    }

    static std::pair<int, int> Failure(const Response& response) {
        grovenova::ApiErrorResponse error;
        error.ParseFromString(response.body);
        return {response.status, error.ErrorCode()};
    }

    Engine::VirtualClock clock;
    World world;
    std::vector<Route> routes = AllRoutes();
    TextMap headers;
};

TEST_F(Server, ARepeatedRequestIdGetsTheFirstAnswerAgain) {
    EXPECT_EQ(Count("a").body, "1");
    EXPECT_EQ(Failure(Count("b", "refuse")), std::pair(400, 15));
    EXPECT_EQ(Count("c", "throw").status, 500);
    EXPECT_EQ(Count("d").body, "2");
    EXPECT_EQ(Count("a").body, "1");
    EXPECT_EQ(Failure(Count("b")), std::pair(400, 15));

    SignIn("../bob");
    EXPECT_EQ(Count("d").body, "1");
}

TEST_F(Server, ARepeatedAnswerHasThePresentStateInTheSectionsOfTheFirstAnswer) {
    const auto earn = [](Call& call) {
        if (call.request.body == "nothing") return Response::Of(GameApiResponse());
        Owned(*call.player).AddCurrency("Gems", 1);
        return call.AnswerWithState({});
    };
    routes.push_back({"POST", "earn", earn, Access::Player, {kInventorySection}});
    const auto gemsAfter = [&](const std::string& requestId, const std::string& body = "") {
        headers["vantor-request-id"] = requestId;
        GameApiResponse answer;
        answer.ParseFromString(Ask("POST", "earn", body).body);
        for (const CurrencyBalance& currency : answer.GameState().InventoryGameState().Currencies())
            if (currency.CurrencyAlias() == "Gems") return currency.Balance();
        return int64_t{-1};
    };
    const int64_t first = gemsAfter("a");
    EXPECT_EQ(gemsAfter("b"), first + 1);
    EXPECT_EQ(gemsAfter("a"), first + 1);
    for (int i = 0; i < 2; ++i)
        EXPECT_EQ(gemsAfter("c", "nothing"), -1);
}

TEST_F(Server, HandlesARequestThatItHadPostponed) {
    headers["x-config-id"] = "older";
    EXPECT_EQ(Count("a").status, 412);
    headers["x-config-id"] = world.content.OverridesHash();
    clock.Advance(3600);
    EXPECT_EQ(Failure(Count("a")), std::pair(401, 6));
    EXPECT_EQ(Ask("POST", "session/v1/renew").status, 200);
    SignIn("ann");
    EXPECT_EQ(Count("a").body, "1");
}

TEST_F(Server, KeepsASessionWhenTheDevicesClockIsSet) {
    for (int64_t turn : {-86400, 86400}) {
        SignIn("ann");
        clock.SetDate(world.Now() + turn);
        clock.Advance(3599);
        EXPECT_EQ(Ask("GET", "client-variables/v1/").status, 200) << turn;
    }
    clock.Advance(1);
    EXPECT_EQ(Failure(Ask("GET", "client-variables/v1/")), std::pair(401, 6));
}

TEST_F(Server, BadRequestsAreRefused) {
    const auto signIn = [&](const std::string& key) {
        grovenova::SessionInitRequest request;
        request.MutableBackend()->set_idtoken(Backend::IdToken::Issue("ann", 0, world.Now(), key));
        return Ask("POST", "session/v1/init", request.SerializeAsString());
    };
    EXPECT_EQ(signIn("key").status, 200);
    EXPECT_EQ(Failure(signIn("forged")), std::pair(401, 8));
    EXPECT_EQ(Failure(Ask("POST", "registration/v1/alias", "\xff")), std::pair(400, 2));
    EXPECT_EQ(Failure(Ask("POST", "registration/v1/removeWarning")), std::pair(400, 2));
    UpdateAliasRequest alias;
    alias.SetAvatar("atlas.ui.coin");
    EXPECT_EQ(Failure(Ask("POST", "registration/v1/alias", alias.SerializeAsString())), std::pair(400, 2));
    for (const char* path : {"cdn/../players", "cdn/parts/../../players", "cdn/parts/", "count", ""})
        EXPECT_EQ(Ask("GET", path).status, 404) << path;

    headers.clear();
    EXPECT_EQ(Failure(Ask("GET", "client-variables/v1/")), std::pair(401, 6));
    EXPECT_EQ(Failure(Ask("POST", "session/v1/renew")), std::pair(401, 6));
}

TEST_F(Server, SendsOnlyTheSectionsThatTheRouteLists) {
    const auto fill = [](Call& call) {
        call.player->MutableState()->MutableTosGameState();
        call.player->MutableState()->MutableTutorialGameState();
        return call.AnswerWithState({});
    };
    routes.push_back({"GET", "state", fill, Access::Player, {::GameState::kTosGameStateFieldNumber}});
    GameApiResponse answer;
    ASSERT_TRUE(answer.ParseFromString(Ask("GET", "state").body));
    EXPECT_TRUE(answer.GameState().HasTosGameState());
    EXPECT_FALSE(answer.GameState().HasTutorialGameState());
}

TEST_F(Server, CountsHowOftenATutorialWasCompleted) {
    grovenova::TutorialConfig config;
    config.MutableTutorials()->Add()->SetAlias("lesson");
    world.content.SetPart("TutorialConfig", config.SerializeAsString());
    const auto complete = [&](const char* alias) {
        TutorialCompletionRequest request;
        request.SetTutorialAlias(alias);
        return Ask("POST", "tutorial/v1/complete-tutorial", request.SerializeAsString());
    };
    for (int count : {1, 2}) {
        GameApiResponse answer;
        ASSERT_TRUE(answer.ParseFromString(complete("lesson").body));
        const auto& completions = answer.GameState().TutorialGameState().Completions();
        ASSERT_EQ(completions.size(), 1);
        EXPECT_EQ(completions[0].CompletionCount(), count);
    }
    EXPECT_EQ(complete("unknown").status, 400);
}

TEST_F(Server, ADamagedFileIsReplacedByItsCopyAndSetAside) {
    for (int i = 1; i <= 3; ++i)
        Count(std::to_string(i));
    const std::string file = world.dataFolder + "/players/" + Backend::Secrets::Sha256Hex("ann");
    const std::string bytes = Engine::SafeFile::Read(file).value();
    const auto countAfter = [&](const std::string& damaged, const std::string& name) {
        Engine::SafeFile::Replace(name, damaged, name + "~");
        return (*PlayerStore::Load(world.dataFolder, "ann").MutableCounters())["count"];
    };

    for (size_t length = 0; length < bytes.size(); ++length) {
        EXPECT_EQ(countAfter(bytes.substr(0, length), file), 3) << "cut to " << length;
        EXPECT_TRUE(PlayerStore::AnyPlayerHas(world.dataFolder, "count")) << "cut to " << length;
    }
    EXPECT_EQ(countAfter(bytes + "sixsix", file), 3);
    EXPECT_EQ(Engine::SafeFile::Read(file + ".damaged"), bytes + "sixsix");
    EXPECT_EQ(Count("4").body, "4");
    EXPECT_EQ(countAfter("sixsix", file + ".copy"), 4);
    EXPECT_EQ(countAfter("sixsix", file), 0) << "a start must be possible";
}

TEST_F(Server, FindsACounterInEachPlayersFileEvenWithoutACopy) {
    Count("1");
    const std::string file = world.dataFolder + "/players/" + Backend::Secrets::Sha256Hex("ann");
    std::filesystem::remove(file + ".copy");  // earlier versions wrote no copy
    EXPECT_TRUE(PlayerStore::AnyPlayerHas(world.dataFolder, "count"));
    EXPECT_FALSE(PlayerStore::AnyPlayerHas(world.dataFolder, "another"));

    for (const char* ending : {"~wip", ".damaged"}) {
        std::filesystem::rename(file, file + ending);
        EXPECT_FALSE(PlayerStore::AnyPlayerHas(world.dataFolder, "count")) << ending;
        std::filesystem::rename(file + ending, file);
    }
}

TEST_F(Server, DoesNotReplaceAFileThatItCannotRead) {
    Count("1");
    const std::string file = world.dataFolder + "/players/" + Backend::Secrets::Sha256Hex("ann");
    std::filesystem::rename(file, file + ".hidden");
    std::filesystem::create_symlink(file, file);
    EXPECT_EQ(Count("2").status, 500);
    std::filesystem::rename(file + ".hidden", file);
    EXPECT_EQ(Count("3").body, "2");
}

TEST_F(Server, SaysIfAPlayersFileCannotBeSavedBecauseTheDiskIsFull) {
    for (const auto& [error, status] : {std::pair{ENOSPC, 507}, {EDQUOT, 507}, {EIO, 500}}) {
        Engine::SafeFile::Watch([&] { throw std::system_error(error, std::system_category()); });
        EXPECT_EQ(Count("1").status, status) << error;
    }
    Engine::SafeFile::Watch({});
    EXPECT_EQ(Count("1").body, "1") << "the same request succeeds once there is room";
}

TEST(PlayerStore, KeepsTheNewestHundredAnswers) {
    PlayerFile player;
    for (int id = 0; id <= 100; ++id)
        PlayerStore::KeepAnswer(player, std::to_string(id), {});
    EXPECT_FALSE(PlayerStore::FindAnswer(player, "0"));
    EXPECT_TRUE(PlayerStore::FindAnswer(player, "1"));
}

}  // namespace
}  // namespace GameServer
