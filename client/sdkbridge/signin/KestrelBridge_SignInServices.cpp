#include "client/sdkbridge/signin/KestrelBridge_SignInServices.h"

#include "client/sdkbridge/core/Receive.h"

namespace Tallow {

namespace KestrelBridge_Facebook2 {

State GetState() { return State(sdk.Facebook2_getState()); }

StateChangedListener AddStateChangedListener(StateChangedCallback callback) {
    return {sdk.Facebook2_addStateChangedListener(Receive<StateChangedCallback>, Keep(callback))};
}

void RemoveStateChangedListener(StateChangedListener& listener) {
    if (auto* native = std::exchange(listener.listener, nullptr))
        sdk.Facebook2_removeStateChangedListener(native);
}

void Login(const std::vector<std::string>& permissions, RequestCallback callback) {
    sdk.Facebook2_login(MarshalUtility::ConvertArrayToPtr(permissions), Receive<RequestCallback>,
                        Keep(callback));
}

void Logout() { sdk.Facebook2_logout(); }

std::string GetUserId() { return MarshalUtility::ReadText(sdk.Facebook2_getUserId()); }

std::string GetAccessToken() { return MarshalUtility::ReadText(sdk.Facebook2_getAccessToken()); }

std::string GetTokenInfo() { return MarshalUtility::ReadText(sdk.Facebook2_getTokenInfo()); }

void RequestUserInfo(const KestrelTextMap& parameters, RequestCallback callback) {
    sdk.Facebook2_requestUserInfo(MarshalUtility::ConvertDictionaryToMap(parameters),
                                  Receive<RequestCallback>, Keep(callback));
}

void RequestFriends(const KestrelTextMap& parameters, RequestCallback callback) {
    sdk.Facebook2_requestFriends(MarshalUtility::ConvertDictionaryToMap(parameters), Receive<RequestCallback>,
                                 Keep(callback));
}

std::vector<std::string> GetPermissions() {
    return MarshalUtility::ConvertPtrToStringArray(sdk.Facebook2_getPermissions(),
                                                   MarshalUtility::MarshalType::ReturnValue);
}

bool IsDataAccessExpired() { return sdk.Facebook2_isDataAccessExpired() != 0; }

void ReauthorizeDataAccess() { sdk.Facebook2_reauthorizeDataAccess(); }

}  // namespace KestrelBridge_Facebook2

namespace KestrelBridge_Facebook {

std::string GetAccessToken() { return MarshalUtility::ReadText(sdk.Facebook_getAccessToken()); }

double GetExpirationDate() { return sdk.Facebook_getExpirationDate(); }

std::string GetApplicationId() { return MarshalUtility::ReadText(sdk.Facebook_getApplicationId()); }

bool HasOpenSession() { return sdk.Facebook_hasOpenSession() != 0; }

void RefreshToken() { sdk.Facebook_refreshToken(); }

void Login(const std::vector<std::string>& permissions, FacebookCallback callback) {
    sdk.Facebook_login(MarshalUtility::ConvertArrayToPtr(permissions), Receive<FacebookCallback>,
                       Keep(callback));
}

void Logout() { sdk.Facebook_logout(); }

}  // namespace KestrelBridge_Facebook

namespace KestrelBridge_GoogleService {

State GetState() { return State(sdk.GoogleService_getState()); }

void Login(const std::vector<std::string>& scopes, RequestCallback callback) {
    sdk.GoogleService_login(MarshalUtility::ConvertArrayToPtr(scopes), Receive<RequestCallback>,
                            Keep(callback));
}

void Logout() { sdk.GoogleService_logout(); }

void RequestServerAuthCode(const std::string& serverClientId, RequestCallback callback) {
    sdk.GoogleService_requestServerAuthCode(serverClientId.c_str(), Receive<RequestCallback>, Keep(callback));
}

void RequestUserInfo(RequestCallback callback) {
    sdk.GoogleService_requestUserInfo(Receive<RequestCallback>, Keep(callback));
}

}  // namespace KestrelBridge_GoogleService

namespace KestrelBridge_Apple {

State GetState() { return State(sdk.Apple_getState()); }

void Login(RequestCallback callback) { sdk.Apple_login(Receive<RequestCallback>, Keep(callback)); }

void Logout() { sdk.Apple_logout(); }

std::string GetUserId() { return MarshalUtility::ReadText(sdk.Apple_getUserId()); }

}  // namespace KestrelBridge_Apple

}  // namespace Tallow
