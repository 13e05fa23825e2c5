#include "client/content/gameassets/WebImageCacheController.h"

#include "client/foundation/log/TallowLog.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/network/http/HttpClient.h"
#include "engine/content/Catalog.h"
#include "engine/render/ForeignPng.h"
#include "engine/render/Texture.h"

namespace Tallow {

namespace {

std::optional<Uri> WebAddressOf(const std::string& url) {
    try {
        Uri uri(url);
        if (uri.Scheme() == "http" || uri.Scheme() == "https") return uri;
    } catch (const std::invalid_argument&) {
    }
    return std::nullopt;
}

std::shared_ptr<const Engine::Texture> TextureOf(const NetworkResponse& response, const std::string& url) {
    try {
        if (response.HttpResponseCode / 100 != 2)
            throw std::runtime_error(response.IsTimedOut                          ? "TimedOut"
                                     : response.Status == ResponseStatus::Aborted ? "Aborted"
                                                                                  : "Error");
        return std::make_shared<Engine::Texture>(
            Engine::DecodeForeignPng(response.Body, WebImageCacheController::kLongestSide));
    } catch (const std::runtime_error& error) {
        TallowLog::Error(LogCategory::Assets, std::string("Unexpected HttpRequestState ") + error.what() +
                                                  " returned for web image request " + url);
        return nullptr;
    }
}

}  // namespace

INJECT_FIELDS(WebImageCacheController, Larkhill::Object, _namedValueService)

void WebImageCacheController::LoadImage(const std::string& url, WebImageHandleType handleType,
                                        OnImage onComplete) {
    const UrlHash urlHash(Engine::Content::Sha256(url));
    WebImageRequest request{handleType, std::move(onComplete)};
    if (const auto cached = _webImages.find(urlHash); cached != _webImages.end())
        return Answer(request, cached->second);

    auto& waiting = _pendingRequests[urlHash];
    waiting.push_back(std::move(request));
    if (waiting.size() == 1) Download(url, urlHash);
}

void WebImageCacheController::Download(const std::string& url, const UrlHash& urlHash) {
    const auto uri = WebAddressOf(url);
    if (!uri) {
        TallowLog::Error(LogCategory::Ui,
                         "Failed to load web image for invalid Url Schema. Image URL " + url);
        return ImageLoaded(urlHash, nullptr);
    }
    NetworkRequest request(*uri);
    request.MaxResponseBytes = kMostBytes;
    request.RequestTimeout =
        TimeSpan::FromMilliseconds(_namedValueService->IntValue(NamedInts::ClientWebImageDownloadTimeoutMs));
    HttpClient::Send(request, {}, {}, [this, url, urlHash](NetworkResponse response) {
        ImageLoaded(urlHash, TextureOf(response, url));
    });
}

void WebImageCacheController::ImageLoaded(const UrlHash& urlHash,
                                          std::shared_ptr<const Engine::Texture> texture) {
    auto waiting = std::move(_pendingRequests.extract(urlHash).mapped());
    std::shared_ptr<WebImage> image;
    // Counts the download as a user of the image, too. Otherwise the first caller could free the image before
    // the next caller gets it.
    if (texture)
        image = _webImages[urlHash] =
            std::make_shared<WebImage>(WebImage{.RefCount = 1, .Texture = texture, .UrlHash = urlHash});
    for (auto request = waiting.rbegin(); request != waiting.rend(); ++request)
        Answer(*request, image);
    ReleaseImage(image.get(), WebImageHandleType::Dispose);
}

void WebImageCacheController::Answer(WebImageRequest& request, std::shared_ptr<WebImage> image) {
    if (image && !request.onComplete.IsSilenced()) {
        ++image->RefCount;
        if (request.handleType == WebImageHandleType::Retain) image->CurrentHandleType = request.handleType;
    }
    request.onComplete(std::move(image));
}

void WebImageCacheController::ReleaseImage(const WebImage* image, WebImageHandleType requestHandleType) {
    const auto found = image ? _webImages.find(image->UrlHash) : _webImages.end();
    if (found == _webImages.end()) return;
    WebImage& cached = *found->second;
    const bool isDisposable = cached.CurrentHandleType == WebImageHandleType::Dispose;
    if (isDisposable || requestHandleType == WebImageHandleType::Dispose)
        cached.RefCount = std::max(cached.RefCount - 1, 0);
    if (!isDisposable || cached.RefCount > 0) return;
    cached.Texture = nullptr;
    _webImages.erase(found);
}

void WebImageCacheController::OnAppReset() {
    for (const auto& [urlHash, image] : std::exchange(_webImages, {}))
        image->Texture = nullptr;
}

}  // namespace Tallow
