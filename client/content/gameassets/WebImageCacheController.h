#pragma once

#include <memory>
#include <unordered_map>
#include <vector>

#include "client/foundation/events/Callback.h"
#include "client/foundation/injection/ILifecycleAware.h"
#include "client/foundation/text/SmallString.h"

namespace Engine {
class Texture;
}

namespace Tallow {

class INamedValueService;
struct NetworkResponse;

enum class WebImageHandleType : int32_t {
    Dispose,  // freed when its last user releases it
    Retain,   // kept until the next soft reboot
};

using UrlHash = Vantor::Text::SmallString64;  // in hexadecimal digits

struct WebImage {
    int32_t RefCount = 0;
    std::shared_ptr<const Engine::Texture> Texture;  // null once the image has left the cache
    WebImageHandleType CurrentHandleType = WebImageHandleType::Dispose;
    Tallow::UrlHash UrlHash;
};

// Downloads images whose addresses come from the server. Each image is shared by all its users, and kept only
// in memory.
class WebImageCacheController final : public Larkhill::Object, public Larkhill::ILifecycleAware {
    INJECTABLE();

  public:
    using OnImage = Larkhill::Callback<std::shared_ptr<WebImage>>;  // null if the download has failed

    static constexpr int kLongestSide = 4096;
    static constexpr int64_t kMostBytes = 8 << 20;

    // Passes the image to `onComplete`: before this function returns if the image is already in memory or the
    // address is invalid, or else after the download. Every image must be given back with ReleaseImage.
    void LoadImage(const std::string& url, WebImageHandleType handleType, OnImage onComplete);
    void ReleaseImage(const WebImage* image, WebImageHandleType requestHandleType);

    void OnAppReset() override;

  private:
    struct WebImageRequest {
        WebImageHandleType handleType;
        OnImage onComplete;
    };

    void Download(const std::string& url, const UrlHash& urlHash);
    void ImageLoaded(const UrlHash& urlHash, std::shared_ptr<const Engine::Texture> texture);
    void Answer(WebImageRequest& request, std::shared_ptr<WebImage> image);

    INamedValueService* _namedValueService = nullptr;
    std::unordered_map<UrlHash, std::shared_ptr<WebImage>> _webImages;
    std::unordered_map<UrlHash, std::vector<WebImageRequest>> _pendingRequests;  // waiting for a download
};

}  // namespace Tallow
