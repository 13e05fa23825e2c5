/*
 * Turns method calls on the C++ handles into calls of the SDK's functions, and SDK pointers into
 * new handles. A request is created, filled in through its setters and then sent, either by its
 * own Send or by SendRequest; the GET and POST shortcuts take everything in one call. A connection
 * leads back to its request and on to the response. A callback crosses as two values: the function
 * Receive<...>, which the SDK can call, and the data from Keep, by which the delegate is found
 * again.
 */
#include "client/sdkbridge/http/KestrelBridge_CorvaneNetwork.h"

#include "client/sdkbridge/core/Receive.h"
#include "client/sdkbridge/http/KeptDelegate.h"

// Call Hold for all handles before you create an argument that the SDK takes over and frees. Hold throws if a
// handle is closed, and then nobody would free an argument that was created before.
namespace Tallow {

// Lets the SDK create the request and hands the new pointer to the constructor below, so both ways
// of construction end with the same dispose function. No handle exists yet, so there is nothing to
// Hold before Keep.
KestrelBridge_CorvaneRequest::KestrelBridge_CorvaneRequest(const std::string& api, Method method,
                                                           CorvaneRequestPreparingCallback callback)
    : KestrelBridge_CorvaneRequest(sdk.CorvaneRequest_CorvaneRequest(
          api.c_str(), int32_t(method), Receive<CorvaneRequestPreparingCallback>, Keep(callback))) {}

KestrelBridge_CorvaneRequest::KestrelBridge_CorvaneRequest(KestrelNativeCorvaneRequest* pointer)
    : NativeHandle(pointer, sdk.CorvaneRequest_Dispose) {}

// Wraps the pointer in a new handle at each call, so the results of two calls differ as
// shared_ptrs; don't compare them to find out whether the request is the same.
KestrelHttpRequestHandle KestrelBridge_CorvaneRequest::GetHttpRequest() const {
    return std::make_shared<KestrelBridge_HttpRequest>(sdk.CorvaneRequest_getHttpRequest(Hold(*this)));
}
void KestrelBridge_CorvaneRequest::SetHttpRequest(const KestrelHttpRequestHandle& request) {
    sdk.CorvaneRequest_setHttpRequest(Hold(*this), Hold(request, "request"));
}
std::string KestrelBridge_CorvaneRequest::GetBaseUrl() const {
    return MarshalUtility::ReadText(sdk.CorvaneRequest_getBaseUrl(Hold(*this)));
}
void KestrelBridge_CorvaneRequest::SetBaseUrl(const std::string& url) {
    sdk.CorvaneRequest_setBaseUrl(Hold(*this), url.c_str());
}
std::string KestrelBridge_CorvaneRequest::GetApi() const {
    return MarshalUtility::ReadText(sdk.CorvaneRequest_getApi(Hold(*this)));
}
void KestrelBridge_CorvaneRequest::SetApi(const std::string& api) {
    sdk.CorvaneRequest_setApi(Hold(*this), api.c_str());
}
KestrelTextMap KestrelBridge_CorvaneRequest::GetUrlParameters() const {
    return MarshalUtility::ConvertMapToDictionary(sdk.CorvaneRequest_getUrlParameters(Hold(*this)),
                                                  MarshalUtility::MarshalType::ReturnValue);
}
void KestrelBridge_CorvaneRequest::SetUrlParameters(const KestrelTextMap& parameters) {
    // Needs a statement of its own: inside the call below, C++ could convert the map first, and a
    // throwing Hold would then leave that map without an owner.
    const auto request = Hold(*this);
    sdk.CorvaneRequest_setUrlParameters(request, MarshalUtility::ConvertDictionaryToMap(parameters));
}
std::string KestrelBridge_CorvaneRequest::GetJsonData() const {
    return MarshalUtility::ReadText(sdk.CorvaneRequest_getJsonData(Hold(*this)));
}
void KestrelBridge_CorvaneRequest::SetJsonData(const std::string& jsonData) {
    // Goes over as a C string without a length, so a zero byte inside the text would end it early.
    sdk.CorvaneRequest_setJsonData(Hold(*this), jsonData.c_str());
}
auto KestrelBridge_CorvaneRequest::GetMethod() const -> Method {
    return Method(sdk.CorvaneRequest_getMethod(Hold(*this)));
}
void KestrelBridge_CorvaneRequest::SetMethod(Method method) {
    sdk.CorvaneRequest_setMethod(Hold(*this), int32_t(method));
}
CorvaneRequestPreparingCallback KestrelBridge_CorvaneRequest::GetPrepareRequestCallback() const {
    // The SDK gives back the data that came from Keep, not the delegate. The template type must be
    // the one that SetPrepareRequestCallback stores, because KeptDelegate casts from void* and
    // can't check it.
    return KeptDelegate<CorvaneRequestPreparingCallback>(
        sdk.CorvaneRequest_getPrepareRequestCallback(Hold(*this)));
}
void KestrelBridge_CorvaneRequest::SetPrepareRequestCallback(CorvaneRequestPreparingCallback callback) {
    const auto request = Hold(*this);
    sdk.CorvaneRequest_setPrepareRequestCallback(request, Receive<CorvaneRequestPreparingCallback>,
                                                 Keep(callback));
}
void KestrelBridge_CorvaneRequest::Send() { sdk.CorvaneRequest_send(Hold(*this)); }

KestrelBridge_CorvaneResponse::KestrelBridge_CorvaneResponse(KestrelNativeCorvaneResponse* pointer)
    : NativeHandle(pointer, sdk.CorvaneResponse_Dispose) {}

KestrelHttpResponseHandle KestrelBridge_CorvaneResponse::GetHttpResponse() const {
    return std::make_shared<KestrelBridge_HttpResponse>(sdk.CorvaneResponse_getHttpResponse(Hold(*this)));
}
bool KestrelBridge_CorvaneResponse::IsCompleted() const {
    return sdk.CorvaneResponse_isCompleted(Hold(*this));
}
KestrelErrorHandle KestrelBridge_CorvaneResponse::GetError() const {
    return KestrelBridge_Error::Wrap(sdk.CorvaneResponse_getError(Hold(*this)));
}
KestrelDictionary KestrelBridge_CorvaneResponse::GetJsonData() const {
    const JsonNode json =
        JsonNode::Parse(MarshalUtility::ReadText(sdk.CorvaneResponse_getJsonData(Hold(*this))));
    // Null passes, and the converter makes the dictionary from it. Other kinds than an object must
    // be refused here: {"a":1} goes through, while [1] is an array and throws.
    if (!json.IsNull() && json.GetKind() != JsonNode::Kind::Object)
        throw std::runtime_error("The response's JSON is no object");
    return MarshalUtility::ConvertJsonToDictionary(json);
}

KestrelBridge_CorvaneNetworkConnectionHandle::KestrelBridge_CorvaneNetworkConnectionHandle(
    KestrelNativeCorvaneConnection* pointer)
    : NativeHandle(pointer, sdk.CorvaneNetworkConnectionHandleWrapper_Dispose) {}

void KestrelBridge_CorvaneNetworkConnectionHandle::Wait() {
    sdk.CorvaneNetworkConnectionHandle_wait(Hold(*this));
}
void KestrelBridge_CorvaneNetworkConnectionHandle::Cancel() {
    sdk.CorvaneNetworkConnectionHandle_cancel(Hold(*this));
}
CorvaneRequestHandle KestrelBridge_CorvaneNetworkConnectionHandle::GetRequest() const {
    return std::make_shared<KestrelBridge_CorvaneRequest>(
        sdk.CorvaneNetworkConnectionHandle_getRequest(Hold(*this)));
}
std::shared_ptr<KestrelBridge_CorvaneResponse> KestrelBridge_CorvaneNetworkConnectionHandle::GetResponse()
    const {
    return std::make_shared<KestrelBridge_CorvaneResponse>(
        sdk.CorvaneNetworkConnectionHandle_getResponse(Hold(*this)));
}
CorvaneNetworkConnectionCallback KestrelBridge_CorvaneNetworkConnectionHandle::GetHeaderCallback() const {
    // An unset callback ends in KeptDelegate's std::invalid_argument, not in an empty delegate, so
    // a caller that only wants to look must catch it.
    return KeptDelegate<CorvaneNetworkConnectionCallback>(
        sdk.CorvaneNetworkConnectionHandle_getHeaderCallback(Hold(*this)));
}
// The header, progress and completion setters differ only in the SDK function they call and share
// one delegate type, so the compiler won't notice if two are mixed up.
void KestrelBridge_CorvaneNetworkConnectionHandle::SetHeaderCallback(
    CorvaneNetworkConnectionCallback callback) {
    const auto connection = Hold(*this);
    sdk.CorvaneNetworkConnectionHandle_setHeaderCallback(
        connection, Receive<CorvaneNetworkConnectionCallback>, Keep(callback));
}
CorvaneNetworkConnectionCallback KestrelBridge_CorvaneNetworkConnectionHandle::GetProgressCallback() const {
    return KeptDelegate<CorvaneNetworkConnectionCallback>(
        sdk.CorvaneNetworkConnectionHandle_getProgressCallback(Hold(*this)));
}
void KestrelBridge_CorvaneNetworkConnectionHandle::SetProgressCallback(
    CorvaneNetworkConnectionCallback callback) {
    const auto connection = Hold(*this);
    sdk.CorvaneNetworkConnectionHandle_setProgressCallback(
        connection, Receive<CorvaneNetworkConnectionCallback>, Keep(callback));
}
CorvaneNetworkConnectionCallback KestrelBridge_CorvaneNetworkConnectionHandle::GetCompletionCallback() const {
    return KeptDelegate<CorvaneNetworkConnectionCallback>(
        sdk.CorvaneNetworkConnectionHandle_getCompletionCallback(Hold(*this)));
}
void KestrelBridge_CorvaneNetworkConnectionHandle::SetCompletionCallback(
    CorvaneNetworkConnectionCallback callback) {
    const auto connection = Hold(*this);
    sdk.CorvaneNetworkConnectionHandle_setCompletionCallback(
        connection, Receive<CorvaneNetworkConnectionCallback>, Keep(callback));
}

namespace KestrelBridge_CorvaneNetwork {

CorvaneConnectionHandle SendGetRequest(const std::string& baseUrl, const std::string& api,
                                       const KestrelTextMap& urlParameters,
                                       CorvaneNetworkConnectionCallback callback) {
    // No handle comes in, so no Hold can throw here, and the map can be converted inside the call.
    // The handle returned is for the new connection, through which the caller can wait or cancel.
    return std::make_shared<KestrelBridge_CorvaneNetworkConnectionHandle>(sdk.CorvaneNetwork_sendGetRequest(
        baseUrl.c_str(), api.c_str(), MarshalUtility::ConvertDictionaryToMap(urlParameters),
        Receive<CorvaneNetworkConnectionCallback>, Keep(callback)));
}
CorvaneConnectionHandle SendPostRequest(const std::string& baseUrl, const std::string& api,
                                        const KestrelTextMap& urlParameters, const std::string& jsonPostBody,
                                        CorvaneNetworkConnectionCallback callback) {
    // The URL parameters stay separate from the JSON body. The body is passed on as given, without
    // a parse, so a mistake in the JSON isn't noticed on this side.
    return std::make_shared<KestrelBridge_CorvaneNetworkConnectionHandle>(sdk.CorvaneNetwork_sendPostRequest(
        baseUrl.c_str(), api.c_str(), MarshalUtility::ConvertDictionaryToMap(urlParameters),
        jsonPostBody.c_str(), Receive<CorvaneNetworkConnectionCallback>, Keep(callback)));
}
void SendRequest(const CorvaneRequestHandle& request, CorvaneNetworkConnectionCallback callback) {
    // Held before Keep runs, so that a closed request throws before the delegate is stored.
    // Nothing is returned: the connection reaches the caller only through the callback.
    const auto held = Hold(request, "request");
    sdk.CorvaneNetwork_sendRequest(held, Receive<CorvaneNetworkConnectionCallback>, Keep(callback));
}

}  // namespace KestrelBridge_CorvaneNetwork
}  // namespace Tallow
