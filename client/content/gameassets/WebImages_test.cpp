#include "client/content/gameassets/Assets_testing.h"
#include "client/content/gameassets/WebImageCacheController.h"
#include "client/foundation/files/FileUtils.h"
#include "client/network/http/Http_testing.h"
#include "engine/render/Texture.h"
#include "server/LocalServer.h"

namespace Tallow {
namespace {

struct WebImages : AssetsTest {
    WebImages() { Start(); }

    std::string Png(int width) {
        const std::string file = dataFolder.Path() + "/picture.png";
        Engine::Image{width, 1, std::vector<uint8_t>(4 * width, 200)}.SavePng(file);
        return *Larkhill::FileUtils::ReadFileBytes(file);
    }
    void Serve(int status, const std::string& body) {
        web.Script("art", {GameServer::Response{status, {}, body}});
    }
    void Load(WebImageHandleType type, const std::string& from = "") {
        Cache().LoadImage(from.empty() ? web.GameServerBaseUrl() + "art" : from, type,
                          [this](auto image) { images.push_back(image); });
    }
    void WaitFor(size_t count) {
        ASSERT_TRUE(StepUntil([&] { return images.size() == count; }));
    }
    static WebImageCacheController& Cache() { return Get<WebImageCacheController>(); }

    GameServer::LocalServer web{{.dataFolder = dataFolder.Path() + "/server", .recordsRequests = true}};
    std::vector<std::shared_ptr<WebImage>> images;
};

TEST_F(WebImages, AnImageIsSharedAndFreedWithItsLastUserUnlessAUserRetainsIt) {
    using enum WebImageHandleType;
    Serve(200, Png(3));
    Load(Dispose);
    Load(Dispose);
    WaitFor(2);
    Cache().ReleaseImage(images[0].get(), Dispose);
    EXPECT_EQ(images[1]->Texture->Width(), 3);
    Cache().ReleaseImage(images[1].get(), Dispose);
    EXPECT_FALSE(images[1]->Texture);

    Serve(200, Png(4));
    Load(Retain);
    WaitFor(3);
    Load(Dispose);
    Cache().ReleaseImage(images.at(3).get(), Dispose);
    Cache().ReleaseImage(images[2].get(), Retain);
    EXPECT_TRUE(images[2]->Texture);
    EXPECT_EQ(web.Requests("art").size(), 2u);
}

TEST_F(WebImages, ADamagedImageFailsAndIsNotCached) {
    std::string lying = Png(4000);
    lying[18] = 0;  // now its header says 160 pixels
    const std::pair<int, std::string> answers[] = {{404, Png(3)},
                                                   {200, "<html>"},
                                                   {200, Png(4097)},
                                                   {200, lying},
                                                   {200, Png(3) + std::string(8 << 20, ' ')},
                                                   {200, Png(3).substr(0, 45)}};
    for (const auto& [status, body] : answers) {
        Serve(status, body);
        Load(WebImageHandleType::Retain);
        WaitFor(1);
        EXPECT_FALSE(std::exchange(images, {})[0]);
    }
    for (const char* url : {"file:///picture.png", "picture.png"})
        Load(WebImageHandleType::Retain, url);
    EXPECT_THAT(images, testing::ElementsAre(nullptr, nullptr));
    EXPECT_EQ(std::exchange(errors, {}).size(), 8u);
}

}  // namespace
}  // namespace Tallow
