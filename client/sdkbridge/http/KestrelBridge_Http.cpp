/*
 * Carries plain HTTP requests to the SDK and brings the answers back. A caller either creates a
 * request with RequestWithUrl, adjusts it through the setters and passes it to SendRequest, or
 * uses a shortcut that takes just a URL and, for POST, the data. Each send function returns a
 * connection handle, and one callback type serves for headers, progress and completion. The values
 * live in the SDK, not in these classes: a getter asks for the value at each call, and a setter
 * passes it on at once.
 */
#include "client/sdkbridge/http/KestrelBridge_Http.h"

#include "client/sdkbridge/core/Receive.h"
#include "client/sdkbridge/http/KeptDelegate.h"

// Call Hold for all handles before you create an argument that the SDK takes over and frees. Hold throws if a
// handle is closed, and then nobody would free an argument that was created before.
namespace Tallow {

// Adopts a pointer that the SDK has returned. The dispose function must be the one for this type;
// the response and the connection each have their own.
KestrelBridge_HttpRequest::KestrelBridge_HttpRequest(KestrelNativeHttpRequest* pointer)
    : NativeHandle(pointer, sdk.HttpRequest_Dispose) {}

KestrelHttpRequestHandle KestrelBridge_HttpRequest::RequestWithUrl(const std::string& url) {
    // No Hold is needed, since the request doesn't exist before the call. The class has no setter
    // for the URL, so another URL takes another request.
    return std::make_shared<KestrelBridge_HttpRequest>(sdk.HttpRequest_requestWithUrl(url.c_str()));
}
std::string KestrelBridge_HttpRequest::GetUrl() const {
    // The temporary from Hold lives until the end of the statement, so it is still there while
    // ReadText reads the SDK's text.
    return MarshalUtility::ReadText(sdk.HttpRequest_getUrl(Hold(*this)));
}
auto KestrelBridge_HttpRequest::GetMethod() const -> Method {
    // The number is cast unchecked: 2 becomes HTTP_POST, but a number above 3 would give a value
    // that no enumerator names.
    return Method(sdk.HttpRequest_getMethod(Hold(*this)));
}
void KestrelBridge_HttpRequest::SetMethod(Method method) {
    sdk.HttpRequest_setMethod(Hold(*this), int32_t(method));
}
std::optional<std::string> KestrelBridge_HttpRequest::GetData() const {
    return MarshalUtility::ConvertStructToData(sdk.HttpRequest_getData(Hold(*this)));
}
void KestrelBridge_HttpRequest::SetData(const std::string& data) {
    // As a separate statement this surely runs before ConvertDataToStruct; as two arguments of one
    // call, C++ could evaluate them in either order.
    const auto request = Hold(*this);
    sdk.HttpRequest_setData(request, MarshalUtility::ConvertDataToStruct(data));
}
KestrelTextMap KestrelBridge_HttpRequest::GetHeaders() const {
    return MarshalUtility::ConvertMapToDictionary(sdk.HttpRequest_getHeaders(Hold(*this)),
                                                  MarshalUtility::MarshalType::ReturnValue);
}
void KestrelBridge_HttpRequest::SetHeaders(const KestrelTextMap& headers) {
    const auto request = Hold(*this);
    sdk.HttpRequest_setHeaders(request, MarshalUtility::ConvertDictionaryToMap(headers));
}
double KestrelBridge_HttpRequest::GetTimeout() const { return sdk.HttpRequest_getTimeout(Hold(*this)); }
void KestrelBridge_HttpRequest::SetTimeout(double timeout) {
    sdk.HttpRequest_setTimeout(Hold(*this), timeout);
}
std::string KestrelBridge_HttpRequest::GetTargetFilePath() const {
    return MarshalUtility::ReadText(sdk.HttpRequest_getTargetFilePath(Hold(*this)));
}
void KestrelBridge_HttpRequest::SetTargetFilePath(const std::string& targetFilePath) {
    sdk.HttpRequest_setTargetFilePath(Hold(*this), targetFilePath.c_str());
}
bool KestrelBridge_HttpRequest::GetRunInBackground() const {
    return sdk.HttpRequest_getRunInBackground(Hold(*this));
}
void KestrelBridge_HttpRequest::SetRunInBackground(bool runInBackground) {
    sdk.HttpRequest_setRunInBackground(Hold(*this), runInBackground);
}

KestrelBridge_HttpResponse::KestrelBridge_HttpResponse(KestrelNativeHttpResponse* pointer)
    : NativeHandle(pointer, sdk.HttpResponse_Dispose) {}

bool KestrelBridge_HttpResponse::IsCompleted() const { return sdk.HttpResponse_isCompleted(Hold(*this)); }
std::string KestrelBridge_HttpResponse::GetUrl() const {
    return MarshalUtility::ReadText(sdk.HttpResponse_getUrl(Hold(*this)));
}
int32_t KestrelBridge_HttpResponse::GetStatusCode() const {
    return sdk.HttpResponse_getStatusCode(Hold(*this));
}
KestrelTextMap KestrelBridge_HttpResponse::GetHeaders() const {
    return MarshalUtility::ConvertMapToDictionary(sdk.HttpResponse_getHeaders(Hold(*this)),
                                                  MarshalUtility::MarshalType::ReturnValue);
}
int64_t KestrelBridge_HttpResponse::GetExpectedContentLength() const {
    return sdk.HttpResponse_getExpectedContentLength(Hold(*this));
}
int64_t KestrelBridge_HttpResponse::GetDownloadedContentLength() const {
    return sdk.HttpResponse_getDownloadedContentLength(Hold(*this));
}
double KestrelBridge_HttpResponse::GetLastModified() const {
    return sdk.HttpResponse_getLastModified(Hold(*this));
}
std::optional<std::string> KestrelBridge_HttpResponse::GetData() const {
    return MarshalUtility::ConvertStructToData(sdk.HttpResponse_getData(Hold(*this)));
}
KestrelErrorHandle KestrelBridge_HttpResponse::GetError() const {
    // A failed transfer is reported through this handle; a closed response handle is a different
    // case, and makes Hold throw.
    return KestrelBridge_Error::Wrap(sdk.HttpResponse_getError(Hold(*this)));
}

KestrelBridge_NetworkConnectionHandle::KestrelBridge_NetworkConnectionHandle(KestrelNativeConnection* pointer)
    : NativeHandle(pointer, sdk.NetworkConnectionHandleWrapper_Dispose) {}

void KestrelBridge_NetworkConnectionHandle::Wait() { sdk.NetworkConnectionHandle_wait(Hold(*this)); }
void KestrelBridge_NetworkConnectionHandle::Cancel() { sdk.NetworkConnectionHandle_cancel(Hold(*this)); }
KestrelHttpRequestHandle KestrelBridge_NetworkConnectionHandle::GetRequest() const {
    // Builds a new handle at each call, as GetResponse does, so keep the result if you need it
    // more than once.
    return std::make_shared<KestrelBridge_HttpRequest>(sdk.NetworkConnectionHandle_getRequest(Hold(*this)));
}
KestrelHttpResponseHandle KestrelBridge_NetworkConnectionHandle::GetResponse() const {
    return std::make_shared<KestrelBridge_HttpResponse>(sdk.NetworkConnectionHandle_getResponse(Hold(*this)));
}
NetworkConnectionCallback KestrelBridge_NetworkConnectionHandle::GetHeaderCallback() const {
    // KeptDelegate turns the callback data from the SDK back into the delegate; its template type
    // must match the type that the setter gives to Keep.
    return KeptDelegate<NetworkConnectionCallback>(
        sdk.NetworkConnectionHandle_getHeaderCallback(Hold(*this)));
}
void KestrelBridge_NetworkConnectionHandle::SetHeaderCallback(NetworkConnectionCallback callback) {
    const auto connection = Hold(*this);
    // Receive is the function that the SDK calls, and Keep's result is the data that it gets with
    // the call; both must be for the same delegate type.
    sdk.NetworkConnectionHandle_setHeaderCallback(connection, Receive<NetworkConnectionCallback>,
                                                  Keep(callback));
}
NetworkConnectionCallback KestrelBridge_NetworkConnectionHandle::GetProgressCallback() const {
    return KeptDelegate<NetworkConnectionCallback>(
        sdk.NetworkConnectionHandle_getProgressCallback(Hold(*this)));
}
void KestrelBridge_NetworkConnectionHandle::SetProgressCallback(NetworkConnectionCallback callback) {
    const auto connection = Hold(*this);
    sdk.NetworkConnectionHandle_setProgressCallback(connection, Receive<NetworkConnectionCallback>,
                                                    Keep(callback));
}
NetworkConnectionCallback KestrelBridge_NetworkConnectionHandle::GetCompletionCallback() const {
    return KeptDelegate<NetworkConnectionCallback>(
        sdk.NetworkConnectionHandle_getCompletionCallback(Hold(*this)));
}
void KestrelBridge_NetworkConnectionHandle::SetCompletionCallback(NetworkConnectionCallback callback) {
    const auto connection = Hold(*this);
    sdk.NetworkConnectionHandle_setCompletionCallback(connection, Receive<NetworkConnectionCallback>,
                                                      Keep(callback));
}

namespace KestrelBridge_Network {

KestrelConnectionHandle SendGetRequest(const std::string& url, NetworkConnectionCallback callback) {
    return std::make_shared<KestrelBridge_NetworkConnectionHandle>(
        sdk.Network_sendGetRequest(url.c_str(), Receive<NetworkConnectionCallback>, Keep(callback)));
}
KestrelConnectionHandle SendPostRequest(const std::string& url, const std::string& data,
                                        NetworkConnectionCallback callback) {
    // Without a handle to Hold, nothing has to come before the conversion of the data. The data
    // goes over as a struct, while the URL is a C string and ends at its first zero byte.
    return std::make_shared<KestrelBridge_NetworkConnectionHandle>(
        sdk.Network_sendPostRequest(url.c_str(), MarshalUtility::ConvertDataToStruct(data),
                                    Receive<NetworkConnectionCallback>, Keep(callback)));
}
KestrelConnectionHandle SendRequest(const KestrelHttpRequestHandle& request,
                                    NetworkConnectionCallback callback) {
    // Must come first: if the request's handle is closed, this throws before Keep has stored a
    // delegate that no call would use.
    const auto held = Hold(request, "request");
    return std::make_shared<KestrelBridge_NetworkConnectionHandle>(
        sdk.Network_sendRequest(held, Receive<NetworkConnectionCallback>, Keep(callback)));
}

}  // namespace KestrelBridge_Network
}  // namespace Tallow
