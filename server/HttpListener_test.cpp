#include "server/HttpListener.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <string>

namespace GameServer {
namespace {

class Client {
  public:
    explicit Client(int port) {
        const sockaddr_in address{
            .sin_family = AF_INET, .sin_port = htons(port), .sin_addr = {htonl(INADDR_LOOPBACK)}};
        EXPECT_EQ(connect(_socket, reinterpret_cast<const sockaddr*>(&address), sizeof address), 0);
    }
    Client(const Client&) = delete;
    ~Client() { close(_socket); }

    void Say(std::string_view text) const { send(_socket, text.data(), text.size(), 0); }
    std::string Ask() const {
        Say("GET /a HTTP/1.1\r\nHost: x\r\n\r\n");
        char answer[1024];
        const ssize_t length = recv(_socket, answer, sizeof answer, 0);
        return std::string(answer, std::max<ssize_t>(length, 0));
    }
    bool IsHungUp() const {
        char byte;
        return recv(_socket, &byte, 1, MSG_PEEK | MSG_DONTWAIT) == 0;
    }
    bool WaitForHangUp() const {
        const timeval patience{5, 0};
        setsockopt(_socket, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
        char byte;
        return recv(_socket, &byte, 1, 0) == 0;
    }

  private:
    const int _socket = socket(AF_INET, SOCK_STREAM, 0);
};

TEST(HttpListener, SilentConnectionsGiveWayToNewOnes) {
    HttpListener listener([](const Request&) { return HttpListener::Reply{{200, {}, "heard"}}; });
    std::vector<std::unique_ptr<Client>> silent;
    for (int i = 0; i < 300; ++i) {
        silent.push_back(std::make_unique<Client>(listener.Port()));
    }
    EXPECT_NE(Client(listener.Port()).Ask().find("heard"), std::string::npos);
    EXPECT_LT(std::ranges::count_if(silent, [](const auto& client) { return !client->IsHungUp(); }), 50);
    EXPECT_NE(silent.back()->Ask().find("heard"), std::string::npos);
}

TEST(HttpListener, ClosesAConnectionThatFallsSilent) {
    HttpListener listener([](const Request&) { return HttpListener::Reply{}; },
                          std::chrono::milliseconds(50));
    for (const char* words : {"", "GET /a HTT", "POST /a HTTP/1.1\r\nContent-Length: 9\r\n\r\nhalf"}) {
        const Client client(listener.Port());
        client.Say(words);
        EXPECT_TRUE(client.WaitForHangUp()) << words;
    }
}

}  // namespace
}  // namespace GameServer
