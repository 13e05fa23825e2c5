/*
 * Declares typed handles for a request, its response and the connection that links them, so that
 * callers need no raw SDK pointers. Each class derives from NativeHandle, which gets the pointer
 * and the matching dispose function, and declares no fields of its own. Control runs from a send
 * function to a connection handle, whose GetRequest and GetResponse lead to the other two classes.
 * Callbacks get a connection handle too, and can ask it for the response.
 */
#pragma once

#include "client/foundation/events/Action.h"
#include "client/sdkbridge/core/KestrelBridge_Error.h"
#include "client/sdkbridge/core/KestrelValue.h"
#include "sdk/kestrel_api.h"

// Sends requests through the SDK's own HTTP client. Times and lengths are neither converted nor checked.
// Errors are reported in the response.
namespace Tallow {

class KestrelBridge_HttpRequest final : public NativeHandle<KestrelNativeHttpRequest> {
  public:
    // These numbers go to the SDK as they are: HTTP_GET is 0 and HTTP_POST is 2. Add or move
    // enumerators only in step with the SDK.
    enum class Method : int32_t { HTTP_GET, HTTP_HEAD, HTTP_POST, HTTP_PUT };

    explicit KestrelBridge_HttpRequest(KestrelNativeHttpRequest* pointer);
    static std::shared_ptr<KestrelBridge_HttpRequest> RequestWithUrl(const std::string& url);

    std::string GetUrl() const;
    Method GetMethod() const;
    void SetMethod(Method method);
    std::optional<std::string> GetData() const;
    void SetData(const std::string& data);
    KestrelTextMap GetHeaders() const;
    void SetHeaders(const KestrelTextMap& headers);
    double GetTimeout() const;
    void SetTimeout(double timeout);
    std::string GetTargetFilePath() const;
    void SetTargetFilePath(const std::string& targetFilePath);
    bool GetRunInBackground() const;
    void SetRunInBackground(bool runInBackground);
};
using KestrelHttpRequestHandle = std::shared_ptr<KestrelBridge_HttpRequest>;

// Offers no setters, so a caller can read a response but not change it.
class KestrelBridge_HttpResponse final : public NativeHandle<KestrelNativeHttpResponse> {
  public:
    explicit KestrelBridge_HttpResponse(KestrelNativeHttpResponse* pointer);

    bool IsCompleted() const;
    std::string GetUrl() const;
    int32_t GetStatusCode() const;
    KestrelTextMap GetHeaders() const;
    // An int64_t can hold lengths above 2,147,483,647, the largest int32_t.
    int64_t GetExpectedContentLength() const;
    int64_t GetDownloadedContentLength() const;
    double GetLastModified() const;
    std::optional<std::string> GetData() const;
    KestrelErrorHandle GetError() const;
};
using KestrelHttpResponseHandle = std::shared_ptr<KestrelBridge_HttpResponse>;

// Declared ahead because the callback type refers to a shared_ptr of this class, while the class's
// own methods take and return that callback type.
class KestrelBridge_NetworkConnectionHandle;
using KestrelConnectionHandle = std::shared_ptr<KestrelBridge_NetworkConnectionHandle>;
using NetworkConnectionCallback =
    Larkhill::Action<const KestrelConnectionHandle&>;  // gets a new handle at each call

// A request that is in progress. A getter that returns a callback throws if that callback is not set.
class KestrelBridge_NetworkConnectionHandle final : public NativeHandle<KestrelNativeConnection> {
  public:
    explicit KestrelBridge_NetworkConnectionHandle(KestrelNativeConnection* pointer);

    void Wait();
    void Cancel();
    KestrelHttpRequestHandle GetRequest() const;
    KestrelHttpResponseHandle GetResponse() const;
    NetworkConnectionCallback GetHeaderCallback() const;
    void SetHeaderCallback(NetworkConnectionCallback callback);
    NetworkConnectionCallback GetProgressCallback() const;
    void SetProgressCallback(NetworkConnectionCallback callback);
    NetworkConnectionCallback GetCompletionCallback() const;
    void SetCompletionCallback(NetworkConnectionCallback callback);
};

namespace KestrelBridge_Network {
KestrelConnectionHandle SendGetRequest(const std::string& url, NetworkConnectionCallback callback);
KestrelConnectionHandle SendPostRequest(const std::string& url, const std::string& data,
                                        NetworkConnectionCallback callback);
// Use this one for headers, a timeout or a target file, which the two functions above have no
// arguments for.
KestrelConnectionHandle SendRequest(const KestrelHttpRequestHandle& request,
                                    NetworkConnectionCallback callback);
}  // namespace KestrelBridge_Network

}  // namespace Tallow
