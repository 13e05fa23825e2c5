/*
 * Declares the calls that sign the player in and out, with one namespace for each platform
 * interface and one that holds only error domains and codes for Google. The getters return their
 * value directly, while Login and the Request functions answer through a callback whose last
 * parameter is an error handle. Names such as State, Login and RequestCallback recur with other
 * values or signatures, so code that uses several of these namespaces has to qualify them.
 */
#pragma once

#include "client/foundation/events/Action.h"
#include "client/sdkbridge/core/JsonNode.h"
#include "client/sdkbridge/core/KestrelBridge_Error.h"
#include "client/sdkbridge/core/KestrelValue.h"

struct KestrelNativeStateListener;

// Signs the player in with accounts of other platforms, such as Facebook. The SDK runs the whole sign-in
// itself.
namespace Tallow {

namespace KestrelBridge_Facebook2 {

enum class State : int32_t { LOGGED_IN, LOGGED_OUT };
inline constexpr const char* LIMITED_LOGIN = "LIMITED_LOGIN";  // the name of a permission
// Holds a bare pointer and has no destructor, so the listener is not removed when this struct goes
// out of scope. Keep the returned value and pass it to RemoveStateChangedListener.
struct StateChangedListener {
    KestrelNativeStateListener* listener = nullptr;
};
using StateChangedCallback = Larkhill::Action<State>;
using RequestCallback = Larkhill::Callback<const JsonNode&, const KestrelErrorHandle&>;

State GetState();
StateChangedListener AddStateChangedListener(StateChangedCallback callback);
void RemoveStateChangedListener(StateChangedListener& listener);
void Login(const std::vector<std::string>& permissions, RequestCallback callback);
void Logout();
std::string GetUserId();
std::string GetAccessToken();
std::string GetTokenInfo();
void RequestUserInfo(const KestrelTextMap& parameters, RequestCallback callback);
void RequestFriends(const KestrelTextMap& parameters, RequestCallback callback);
std::vector<std::string> GetPermissions();
bool IsDataAccessExpired();
void ReauthorizeDataAccess();

}  // namespace KestrelBridge_Facebook2

// The older version of KestrelBridge_Facebook2.
namespace KestrelBridge_Facebook {

inline constexpr const char* LIMITED_LOGIN = "LIMITED_LOGIN";  // the name of a permission
using FacebookCallback = Larkhill::Callback<bool /* success */, const KestrelErrorHandle&>;

std::string GetAccessToken();
double GetExpirationDate();
std::string GetApplicationId();
bool HasOpenSession();
void RefreshToken();
void Login(const std::vector<std::string>& permissions, FacebookCallback callback);
void Logout();

}  // namespace KestrelBridge_Facebook

namespace KestrelBridge_GoogleError {

inline constexpr const char* KESTREL_GOOGLE_ERROR_DOMAIN = "KestrelGoogleError";
inline constexpr const char* GOOGLE_COMMON_STATUS_CODES_ERROR_DOMAIN = "GoogleCommonStatusCodesError";
inline constexpr const char* GOOGLE_GAMES_ACITIVTY_RESULT_CODES_ERROR_DOMAIN =
    "GoogleGamesAcitivytResultCodesError";
inline constexpr const char* GOOGLE_API_CONNECTION_RESULT_ERROR_DOMAIN = "GoogleApiConnectionResultError";

// The account codes run from 10000 to 10003. The explicit 10010 starts a second run, which ends
// with GET_SERVER_AUTH_CODE_FAIL at 10012. A code inserted within a run would shift those after
// it.
enum class Code : int32_t {
    ACCOUNT_LOGIN_REQUIRED = 10000,
    ACCOUNT_ALREADY_LOGGED_IN,
    ACCOUNT_LOGIN_CANCELLED,
    ACCOUNT_LOGIN_FAILED,
    INVALID_PLAYER_ID_FROM_GOOGLE = 10010,
    GET_USER_INFO_FAIL,
    GET_SERVER_AUTH_CODE_FAIL,
};

}  // namespace KestrelBridge_GoogleError

namespace KestrelBridge_GoogleService {

// LOGGED_IN is 2 here but 0 in the Facebook and Apple enums, so a number that stands for one State
// must not be cast to another.
enum class State : int32_t { INITIALIZING, DISABLED, LOGGED_IN, LOGGED_OUT };
using RequestCallback = Larkhill::Callback<const JsonNode&, const KestrelErrorHandle&>;

State GetState();
void Login(const std::vector<std::string>& scopes, RequestCallback callback);
void Logout();
void RequestServerAuthCode(const std::string& serverClientId, RequestCallback callback);
void RequestUserInfo(RequestCallback callback);

}  // namespace KestrelBridge_GoogleService

namespace KestrelBridge_Apple {

enum class State : int32_t { LOGGED_IN, LOGGED_OUT };
using RequestCallback = Larkhill::Callback<const KestrelErrorHandle&>;

State GetState();
void Login(RequestCallback callback);
void Logout();
std::string GetUserId();

}  // namespace KestrelBridge_Apple

}  // namespace Tallow
