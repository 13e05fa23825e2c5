#pragma once

#include "client/sdkbridge/http/KestrelBridge_Http.h"

// Sends requests to the SDK's servers. Requests and answers contain JSON.
namespace Tallow {

class KestrelBridge_CorvaneRequest;
using CorvaneRequestHandle = std::shared_ptr<KestrelBridge_CorvaneRequest>;
// Called one frame after the SDK has prepared a request, when it may be too late to change the request.
using CorvaneRequestPreparingCallback = Larkhill::Action<const CorvaneRequestHandle&>;

class KestrelBridge_CorvaneRequest final : public NativeHandle<KestrelNativeCorvaneRequest> {
  public:
    using Method = KestrelBridge_HttpRequest::Method;

    explicit KestrelBridge_CorvaneRequest(KestrelNativeCorvaneRequest* pointer);
    KestrelBridge_CorvaneRequest(const std::string& api, Method method,
                                 CorvaneRequestPreparingCallback callback);

    KestrelHttpRequestHandle GetHttpRequest() const;
    void SetHttpRequest(const KestrelHttpRequestHandle& request);
    std::string GetBaseUrl() const;
    void SetBaseUrl(const std::string& url);
    std::string GetApi() const;
    void SetApi(const std::string& api);
    KestrelTextMap GetUrlParameters() const;
    void SetUrlParameters(const KestrelTextMap& parameters);
    std::string GetJsonData() const;
    void SetJsonData(const std::string& jsonData);
    Method GetMethod() const;
    void SetMethod(Method method);
    CorvaneRequestPreparingCallback GetPrepareRequestCallback() const;  // throws if there is no callback
    void SetPrepareRequestCallback(CorvaneRequestPreparingCallback callback);
    void Send();
};

class KestrelBridge_CorvaneResponse final : public NativeHandle<KestrelNativeCorvaneResponse> {
  public:
    explicit KestrelBridge_CorvaneResponse(KestrelNativeCorvaneResponse* pointer);

    KestrelHttpResponseHandle GetHttpResponse() const;
    bool IsCompleted() const;
    KestrelErrorHandle GetError() const;
    KestrelDictionary GetJsonData() const;  // empty if there is no JSON; throws if the JSON is no object
};

class KestrelBridge_CorvaneNetworkConnectionHandle;
using CorvaneConnectionHandle = std::shared_ptr<KestrelBridge_CorvaneNetworkConnectionHandle>;
using CorvaneNetworkConnectionCallback = Larkhill::Action<const CorvaneConnectionHandle&>;

// A request that is in progress. A getter that returns a callback throws if that callback is not set.
class KestrelBridge_CorvaneNetworkConnectionHandle final
    : public NativeHandle<KestrelNativeCorvaneConnection> {
  public:
    explicit KestrelBridge_CorvaneNetworkConnectionHandle(KestrelNativeCorvaneConnection* pointer);

    void Wait();
    void Cancel();
    CorvaneRequestHandle GetRequest() const;
    std::shared_ptr<KestrelBridge_CorvaneResponse> GetResponse() const;
    CorvaneNetworkConnectionCallback GetHeaderCallback() const;
    void SetHeaderCallback(CorvaneNetworkConnectionCallback callback);
    CorvaneNetworkConnectionCallback GetProgressCallback() const;
    void SetProgressCallback(CorvaneNetworkConnectionCallback callback);
    CorvaneNetworkConnectionCallback GetCompletionCallback() const;
    void SetCompletionCallback(CorvaneNetworkConnectionCallback callback);
};

namespace KestrelBridge_CorvaneNetwork {
CorvaneConnectionHandle SendGetRequest(const std::string& baseUrl, const std::string& api,
                                       const KestrelTextMap& urlParameters,
                                       CorvaneNetworkConnectionCallback callback);
CorvaneConnectionHandle SendPostRequest(const std::string& baseUrl, const std::string& api,
                                        const KestrelTextMap& urlParameters, const std::string& jsonPostBody,
                                        CorvaneNetworkConnectionCallback callback);
void SendRequest(const CorvaneRequestHandle& request, CorvaneNetworkConnectionCallback callback);
}  // namespace KestrelBridge_CorvaneNetwork

}  // namespace Tallow
