/*
 * Forwards the calls of each platform's connector to the matching function of `sdk`, turning
 * strings into C pointers, SDK numbers into State and SDK maps into KestrelTextMap. The Google
 * connector also hands callbacks to the SDK, for state changes and for authentication codes. When
 * the SDK asks for a code, control passes to the game's ServerAuthCodeCallback, and the game's
 * answer returns through a RequestCallback that still carries the SDK's own request object.
 */
#include "client/sdkbridge/signin/KestrelBridge_SocialConnectors.h"

#include "client/sdkbridge/core/Receive.h"

namespace Tallow {

// The SDK's request for an authentication code. The game passes this request back to the SDK together with
// the code.
struct AuthCodeRequest {
    // Tells the SDK which request an answer belongs to. The pointer is only passed along here,
    // never released.
    KestrelNativeAuthCodeRequest* native;
};

// The unnamed tag parameter carries no data. Its type selects this overload by the wanted result,
// which is the second argument of a NativeAuthCodeCallback.
AuthCodeRequest FromNative(As<AuthCodeRequest>, KestrelNativeAuthCodeRequest* native) { return {native}; }

namespace KestrelBridge_FacebookConnectorService {

void Connect(const std::string& fbUserId, const std::string& fbAccessToken) {
    sdk.FacebookConnect(fbUserId.c_str(), fbAccessToken.c_str());
}

// The number of strings decides which SDK function runs: two go to FacebookConnect with an access
// token, three to FacebookConnect2 with an authentication token and its nonce.
void Connect(const std::string& fbUserId, const std::string& fbAuthToken,
             const std::string& fbAuthTokenNonce) {
    sdk.FacebookConnect2(fbUserId.c_str(), fbAuthToken.c_str(), fbAuthTokenNonce.c_str());
}

void Disconnect() { sdk.FacebookDisconnect(); }

// The cast goes by number, 0 to CONNECTED and 1 to DISCONNECTED, so the order of the enumerators
// has to agree with the SDK. The same holds for the other connectors.
State GetState() { return State(sdk.FacebookGetState()); }

KestrelTextMap GetParameters() {
    // ReturnValue marks a map that the SDK call has returned, in contrast to CallbackParam, which
    // is used for data that arrives in a callback.
    return MarshalUtility::ConvertMapToDictionary(sdk.FacebookGetParameters(),
                                                  MarshalUtility::MarshalType::ReturnValue);
}

}  // namespace KestrelBridge_FacebookConnectorService

namespace KestrelBridge_TwitchConnectorService {

void Connect(const std::string& twitchToken, const OptionalText& registrationSource,
             const OptionalText& authenticationSource) {
    sdk.TwitchConnect(twitchToken.c_str(), registrationSource.c_str(), authenticationSource.c_str());
}

void Disconnect() { sdk.TwitchDisconnect(); }

State GetState() { return State(sdk.TwitchGetState()); }

KestrelTextMap GetParameters() {
    return MarshalUtility::ConvertMapToDictionary(sdk.TwitchGetParameters(),
                                                  MarshalUtility::MarshalType::ReturnValue);
}

}  // namespace KestrelBridge_TwitchConnectorService

namespace KestrelBridge_TwitterConnectorService {

void Connect(const std::string& twitterToken, const std::string& twitterTokenSecret,
             const OptionalText& registrationSource, const OptionalText& authenticationSource) {
    sdk.TwitterConnect(twitterToken.c_str(), twitterTokenSecret.c_str(), registrationSource.c_str(),
                       authenticationSource.c_str());
}

void Disconnect() { sdk.TwitterDisconnect(); }

State GetState() { return State(sdk.TwitterGetState()); }

KestrelTextMap GetParameters() {
    return MarshalUtility::ConvertMapToDictionary(sdk.TwitterGetParameters(),
                                                  MarshalUtility::MarshalType::ReturnValue);
}

}  // namespace KestrelBridge_TwitterConnectorService

namespace KestrelBridge_KakaoConnectorService {

void Connect(const std::string& kakaoToken, [[maybe_unused]] const std::string& kakaoTokenSecret) {
    // Three arguments select the overload below, which the header has already declared, so this
    // does not call itself. The sources stay empty: a caller that has them must use that overload
    // directly.
    Connect(kakaoToken, {}, {});
}

void Connect(const std::string& kakaoToken, const OptionalText& registrationSource,
             const OptionalText& authenticationSource) {
    sdk.KakaoConnect(kakaoToken.c_str(), registrationSource.c_str(), authenticationSource.c_str());
}

void Disconnect() { sdk.KakaoDisconnect(); }

State GetState() { return State(sdk.KakaoGetState()); }

KestrelTextMap GetParameters() {
    return MarshalUtility::ConvertMapToDictionary(sdk.KakaoGetParameters(),
                                                  MarshalUtility::MarshalType::ReturnValue);
}

}  // namespace KestrelBridge_KakaoConnectorService

namespace KestrelBridge_LineConnectorService {

void Connect(const std::string& lineToken, const OptionalText& registrationSource,
             const OptionalText& authenticationSource) {
    sdk.LineConnect(lineToken.c_str(), registrationSource.c_str(), authenticationSource.c_str());
}

void Disconnect() { sdk.LineDisconnect(); }

State GetState() { return State(sdk.LineGetState()); }

KestrelTextMap GetParameters() {
    return MarshalUtility::ConvertMapToDictionary(sdk.LineGetParameters(),
                                                  MarshalUtility::MarshalType::ReturnValue);
}

}  // namespace KestrelBridge_LineConnectorService

namespace KestrelBridge_GameCenterConnectorService {

// The first five parameters have the same type, so the compiler does not notice if two of them are
// swapped.
void Connect(const std::string& gcPid, const std::string& salt, const std::string& signature,
             const std::string& timestamp, const std::string& publicKeyUrl,
             const OptionalText& registrationSource, const OptionalText& authenticationSource) {
    sdk.GameCenterConnect(gcPid.c_str(), salt.c_str(), signature.c_str(), timestamp.c_str(),
                          publicKeyUrl.c_str(), registrationSource.c_str(), authenticationSource.c_str());
}

void Disconnect() { sdk.GameCenterDisconnect(); }

State GetState() { return State(sdk.GameCenterGetState()); }

KestrelTextMap GetParameters() {
    return MarshalUtility::ConvertMapToDictionary(sdk.GameCenterGetParameters(),
                                                  MarshalUtility::MarshalType::ReturnValue);
}

}  // namespace KestrelBridge_GameCenterConnectorService

namespace KestrelBridge_GoogleConnectorService {

namespace {

using NativeAuthCodeCallback = Larkhill::Action<const std::string&, AuthCodeRequest>;

// Adapts the game's callback to the form the SDK calls, in which the second argument is the native
// request. The result is an untyped pointer, so it must be passed together with
// Receive<NativeAuthCodeCallback> and no other instance of Receive.
void* KeepForAuthCodes(ServerAuthCodeCallback callback) {
    NativeAuthCodeCallback onRequest = [callback](const std::string& serverClientId,
                                                  AuthCodeRequest request) {
        // Captures `request` by value, so that the game can still answer after `onRequest` has
        // returned.
        callback(serverClientId, [request](const JsonNode& data, const KestrelErrorHandle& error) {
            // A null error cannot be dereferenced, so Wrap(nullptr) supplies an object in its
            // place. The text from ToString is a temporary that lives until this call ends, which
            // keeps the C pointer valid for its duration.
            sdk.SocialConnectorGoogle_RequestCallback_Invoke(
                request.native, data.ToString().c_str(),
                Hold(*(error ? error : KestrelBridge_Error::Wrap(nullptr))));
        });
    };
    return Keep(onRequest);
}

}  // namespace

StateChangedListener AddStateChangedListener(StateChangedCallback callback) {
    return {sdk.SocialConnectorGoogle_addStateChangedListener(Receive<StateChangedCallback>, Keep(callback))};
}

void RemoveStateChangedListener(StateChangedListener& listener) {
    // Clears the caller's pointer before the removal, so a second call with the same object does
    // nothing, as does a call with a default one. A copy of the struct would still hold the old
    // pointer.
    if (auto* native = std::exchange(listener.listener, nullptr))
        sdk.SocialConnectorGoogle_removeStateChangedListener(native);
}

void Connect(const KestrelTextMap& parameters, const OptionalText& registrationSource,
             const OptionalText& authenticationSource) {
    sdk.SocialConnectorGoogle_connectBase(MarshalUtility::ConvertDictionaryToMap(parameters),
                                          registrationSource.c_str(), authenticationSource.c_str());
}

void Connect(ServerAuthCodeCallback callback) {
    sdk.SocialConnectorGoogle_connect(Receive<NativeAuthCodeCallback>, KeepForAuthCodes(std::move(callback)));
}

void Connect(ServerAuthCodeCallback callback, const OptionalText& registrationSource,
             const OptionalText& authenticationSource) {
    sdk.SocialConnectorGoogle_connectWithSources(Receive<NativeAuthCodeCallback>,
                                                 KeepForAuthCodes(std::move(callback)),
                                                 registrationSource.c_str(), authenticationSource.c_str());
}

void Disconnect() { sdk.SocialConnectorGoogle_disconnect(); }

State GetState() { return State(sdk.SocialConnectorGoogle_getState()); }

KestrelTextMap GetParameters() {
    return MarshalUtility::ConvertMapToDictionary(sdk.SocialConnectorGoogle_getParameters(),
                                                  MarshalUtility::MarshalType::ReturnValue);
}

void RequestServerAuthCode(const std::string& serverClientId, RequestCallback callback) {
    // Declared as RequestCallback rather than auto, so that the type given to Keep is the one that
    // Receive is told to expect.
    RequestCallback onAnswer = [callback = std::move(callback)](const JsonNode& data,
                                                                const KestrelErrorHandle& error) mutable {
        // Only the data is replaced; the error passes through unchanged. An answer such as [1]
        // with a null error therefore arrives as null data without an error, and the game has to
        // check both.
        callback(data.GetKind() == JsonNode::Kind::Object ? data : JsonNode(), error);
    };
    sdk.SocialConnectorGoogle_requestServerAuthCode(serverClientId.c_str(), Receive<RequestCallback>,
                                                    Keep(onAnswer));
}

}  // namespace KestrelBridge_GoogleConnectorService

}  // namespace Tallow
