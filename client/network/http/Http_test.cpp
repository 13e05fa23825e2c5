#include <netinet/in.h>
#include <openssl/ssl.h>
#include <unistd.h>
#include <csignal>
#include <filesystem>
#include <thread>
#include "client/foundation/files/FileUtils.h"
#include "client/foundation/injection/Boot_testing.h"
#include "client/foundation/log/Log_testing.h"
#include "client/foundation/modules/SystemModule.h"
#include "client/foundation/timers/ActionDelayer.h"
#include "client/namedvalues/NamedValueModule.h"
#include "client/network/http/Http_testing.h"
#include "client/network/http/HttpKitExtensions.h"
#include "client/network/http/HttpModule.h"
#include "client/network/http/IHttpRequestCoordinator.h"
#include "client/network/http/NetworkRequestFactory.h"
#include "engine/core/DeviceClock.h"
#include "sdk/backend/auth/Secrets.h"
#include "server/LocalServer.h"

namespace Tallow {

namespace {

using GameServer::Delivery;
using GameServer::Response;

class Http : public ClientTest {
  protected:
    Http() {
        std::filesystem::create_directories(folder);
        injector.Get<ActionDelayer>()->Initialize({});
    }
    ~Http() override {
        if (Larkhill::Injector::Instance()) Larkhill::Generation::Current()->Reset();
        std::filesystem::remove_all(folder);
    }

    std::shared_ptr<NetworkRequest> RequestTo(const std::string& address) {
        auto request = injector.Get<INetworkRequestFactory>()->CreateNewNetworkRequest(
            Uri(server.GameServerBaseUrl()).Resolve(address), HttpMethod::Get);
        request->OnRequestFinished = [this](const NetworkResponse& response) {
            responses.push_back(response);
        };
        return request;
    }

    NetworkResponse Fetch(std::shared_ptr<NetworkRequest> request) {
        responses.clear();
        coordinator.Process(std::move(request));
        EXPECT_TRUE(responses.empty());
        EXPECT_TRUE(StepUntil([&] { return !responses.empty(); }));
        return responses.at(0);
    }

    Engine::VirtualClock clock;
    const std::string folder = testing::TempDir() + Backend::Secrets::RandomHex(8);
    GameServer::LocalServer server{{.dataFolder = folder, .recordsRequests = true}};
    Larkhill::Injector& injector = Larkhill::Boot([](Larkhill::TestModule& module) {
        module.Install<SystemModule>();
        module.Install<NamedValueModule>();
        module.Install<HttpModule>();
    });
    IHttpRequestCoordinator& coordinator = *injector.Get<IHttpRequestCoordinator>();
    INetworkStatsProvider& stats = *injector.Get<INetworkStatsProvider>();
    std::vector<NetworkResponse> responses;
};

TEST_F(Http, RetriesFailuresThatMayPass) {
    const struct {
        GameServer::LocalServer::Scripted script;
        int code;
        size_t sends;
    } cases[] = {
        {{Response{200}}, 200, 1},
        {{Response{304}}, 304, 1},
        {{Response{404}}, 404, 1},
        {{Response{503}}, 503, 1},
        {{Response{403}}, 403, 3},
        {{Response{500}}, 500, 3},
        {{Response{200, {}, "whole"}, Delivery::Cut}, -1, 3},
        {{Response{200}, Delivery::Dropped}, -1, 3},
    };
    char name = 'a';
    for (const auto& [script, code, sends] : cases) {
        const std::string path(1, name++);
        server.Script(path, script, 3);
        const NetworkResponse response = Fetch(RequestTo(path));
        EXPECT_EQ(response.HttpResponseCode, code);
        EXPECT_EQ(response.Status == ResponseStatus::Success, code == 200 || code == 304) << path;
        EXPECT_EQ(server.Requests(path).size(), sends) << path;
    }
    EXPECT_EQ(server.Requests().back().Header("vantor-retry-attempt"), "2");
    EXPECT_EQ(stats.TotalRetriesAttemptedCount, 8);
    EXPECT_EQ(stats.ActiveRequestCount + stats.ActiveRetryCount + stats.RetriesPendingCount, 0);
}

TEST_F(Http, SendsOnlyTheGivenHeadersAndBody) {
    auto request = RequestTo("echo");
    request->Payload = std::string("a\0b", 3);
    request->OnGenerateRequestHeaders = [] {
        return RequestHeaders{{"Empty", ""}, {"Hash", "x\r\nEvil: 1"}};
    };
    server.Script("echo", {Response{200, {{"X-Answer", "yes"}}, "body"}});
    const NetworkResponse response = Fetch(request);
    EXPECT_EQ(response.Body, "body");
    EXPECT_THAT(response.Headers.at("x-answer"), testing::ElementsAre("yes"));

    const GameServer::Request seen = server.Requests().at(0);
    EXPECT_EQ(seen.method, "GET");
    EXPECT_EQ(seen.body, *request->Payload);
    EXPECT_TRUE(seen.headers.contains("empty"));
    for (const char* name : {"content-type", "expect", "evil", "vantor-retry-attempt"})
        EXPECT_FALSE(seen.headers.contains(name)) << name;
}

TEST_F(Http, NeitherAnAddressNorARedirectReadsLocalFiles) {
    Larkhill::FileUtils::CreateFile(folder + "/secret", "secret");
    server.Script("moved", {Response{302, {{"Location", "file://" + folder + "/secret"}}}}, 3);
    for (const std::string& address : {"file://" + folder + "/secret", std::string("moved")})
        EXPECT_EQ(Fetch(RequestTo(address)).Status, ResponseStatus::Fail) << address;
}

TEST_F(Http, ABodyMayNotBeLongerThanTheRequestAllows) {
    for (const auto& [length, status] :
         {std::pair{100, ResponseStatus::Success}, {101, ResponseStatus::Fail}}) {
        server.Script("long", {Response{200, {}, std::string(length, 'x')}});
        auto request = RequestTo("long");
        request->MaxRetries = 0;
        request->MaxResponseBytes = 100;
        EXPECT_EQ(Fetch(request).Status, status) << length;
    }
}

TEST_F(Http, ALateAnswerIsATimeOutAndACancelledRequestIsAborted) {
    server.Script("slow", {Response{200}, Delivery::HeldBack}, 3);
    auto request = RequestTo("slow");
    request->MaxRetries = 0;
    request->RequestTimeout = TimeSpan::FromMilliseconds(50);
    EXPECT_TRUE(Fetch(request).IsTimedOut);
    request->RequestTimeout = TimeSpan();
    request->SilenceTimeout = TimeSpan::FromSeconds(1);
    EXPECT_TRUE(Fetch(request).IsTimedOut);

    responses.clear();
    EXPECT_TRUE(coordinator.Cancel(coordinator.Process(RequestTo("slow"))));
    ASSERT_TRUE(StepUntil([&] { return !responses.empty(); }));
    EXPECT_EQ(responses[0].Status, ResponseStatus::Aborted);
}

TEST_F(Http, ARequestCancelledBeforeItsRetryNeverCallsBack) {
    server.Script("broken", {Response{500}});
    const int32_t id = coordinator.Process(RequestTo("broken"));
    ASSERT_TRUE(StepUntil([&] { return stats.RetriesPendingCount == 1; }));
    EXPECT_TRUE(coordinator.Cancel(id));
    EXPECT_FALSE(coordinator.Cancel(id));
    StepFor(2);
    EXPECT_TRUE(responses.empty());
    EXPECT_EQ(server.Requests().size(), 1u);
}

TEST_F(Http, ADownloadIsWholeOrAbsent) {
    const std::string path = folder + "/file";
    const auto download = [&](const GameServer::LocalServer::Scripted& script) {
        server.Script("file", script);
        auto request = RequestTo("file");
        request->FullDestinationPath = path;
        request->MaxRetries = 0;
        return Fetch(request).Status;
    };
    EXPECT_EQ(download({Response{200, {}, "content"}}), ResponseStatus::Success);
    EXPECT_EQ(Larkhill::FileUtils::ReadFileBytes(path), "content");

    EXPECT_EQ(download({Response{200, {}, "content"}, Delivery::Cut}), ResponseStatus::Fail);
    EXPECT_TRUE(std::filesystem::is_empty(folder));

    std::filesystem::create_symlink("/dev/full", path + "~wip");
    EXPECT_EQ(download({Response{200, {}, "content"}}), ResponseStatus::Fail);
    EXPECT_TRUE(std::filesystem::is_empty(folder));
}

// Accepts one connection, and answers the TLS handshake with a self-signed certificate.
void ServeUntrusted(int listening) {
    // Blocks SIGPIPE, which would end the test program when the client refuses the certificate.
    sigset_t signals;
    sigemptyset(&signals);
    sigaddset(&signals, SIGPIPE);
    pthread_sigmask(SIG_BLOCK, &signals, nullptr);

    EVP_PKEY* key = EVP_EC_gen("P-256");
    X509* certificate = X509_new();
    X509_gmtime_adj(X509_getm_notBefore(certificate), -60);
    X509_gmtime_adj(X509_getm_notAfter(certificate), 600);
    X509_NAME_add_entry_by_txt(X509_get_subject_name(certificate), "CN", MBSTRING_ASC,
                               reinterpret_cast<const unsigned char*>("127.0.0.1"), -1, -1, 0);
    X509_set_issuer_name(certificate, X509_get_subject_name(certificate));
    X509_set_pubkey(certificate, key);
    X509_sign(certificate, key, EVP_sha256());

    SSL_CTX* context = SSL_CTX_new(TLS_server_method());
    SSL_CTX_use_cert_and_key(context, certificate, key, nullptr, 1);
    SSL* tls = SSL_new(context);
    const int connection = accept(listening, nullptr, nullptr);
    SSL_set_fd(tls, connection);
    char request;
    SSL_accept(tls);  // some versions of libcurl check the certificate only after the handshake
    EXPECT_LE(SSL_read(tls, &request, 1), 0);
    close(connection);
    SSL_free(tls);
    SSL_CTX_free(context);
    X509_free(certificate);
    EVP_PKEY_free(key);
}

TEST_F(Http, ACertificateThatIsNotTrustedFailsTheRequest) {
    const int listening = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t length = sizeof address;
    ASSERT_EQ(bind(listening, reinterpret_cast<sockaddr*>(&address), length), 0);
    listen(listening, 1);
    getsockname(listening, reinterpret_cast<sockaddr*>(&address), &length);
    std::jthread peer(ServeUntrusted, listening);

    auto request = RequestTo("https://127.0.0.1:" + std::to_string(ntohs(address.sin_port)));
    request->MaxRetries = 0;
    const NetworkResponse response = Fetch(request);
    close(listening);
    ASSERT_TRUE(response.Exception);
    EXPECT_THAT(response.Exception->Message, testing::HasSubstr("certificate"));
}

TEST(HttpKitExtensions, LogsShowNoToken) {
    EXPECT_EQ(
        HttpKitExtensions::HeadersToString(RequestHeaders{{"Accept", "a"}, {"authorization", "Basic t"}}),
        "{\n Accept => a\n authorization => ***\n}");
}

}  // namespace

}  // namespace Tallow
