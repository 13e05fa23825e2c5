#include <algorithm>

#include "app/Player_testing.h"
#include "client/network/http/HttpClient.h"
#include "server/LocalServer.h"

namespace Tallow {
namespace {

struct ABadNetwork : PlayerTest {
    // Sends kRequests requests. Returns the numbers of the answered requests, in the order of the answers.
    std::vector<size_t> Ask() {
        std::vector<size_t> answered;
        size_t ended = 0;
        for (size_t i = 0; i < kRequests; ++i) {
            const Uri uri(player.Server().GameServerBaseUrl() + std::to_string(i));
            HttpClient::Send(NetworkRequest(uri), {}, nullptr, [&, i](const NetworkResponse& response) {
                if (response.HttpResponseCode == 404) answered.push_back(i);
                ++ended;
            });
        }
        player.WaitUntil("the answers", [&] { return ended == kRequests; });
        return answered;
    }

    static constexpr size_t kRequests = 30;
};

TEST_F(ABadNetwork, LosesAndDelaysCallsAlikeForTheSameSeed) {
    std::vector<std::vector<size_t>> answers;
    for (const int seed : {17, 17, 35, 0}) {
        player.UseBadNetwork(seed);
        player.Start();
        answers.push_back(Ask());
        player.Quit();
    }
    EXPECT_LT(answers[0].size(), kRequests);
    EXPECT_GT(answers[0].size(), kRequests / 2);
    EXPECT_FALSE(std::ranges::is_sorted(answers[0]));
    EXPECT_EQ(answers[0], answers[1]);
    EXPECT_NE(answers[0], answers[2]);
    EXPECT_EQ(answers[3].size(), kRequests);
}

}  // namespace
}  // namespace Tallow
