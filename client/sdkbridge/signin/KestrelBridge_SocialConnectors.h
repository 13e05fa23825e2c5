#pragma once

#include "client/foundation/events/Action.h"
#include "client/sdkbridge/core/JsonNode.h"
#include "client/sdkbridge/core/KestrelBridge_Error.h"
#include "client/sdkbridge/core/KestrelValue.h"

struct KestrelNativeStateListener;

// Links the player to accounts on other platforms, such as Facebook. Connect passes the credentials of such
// an account to the SDK, but does not return whether the SDK has accepted them. If it has, the state becomes
// CONNECTED.
namespace Tallow {

namespace KestrelBridge_SocialConnectorBase {

enum class State : int32_t { CONNECTED, DISCONNECTED };
struct StateChangedListener {
    KestrelNativeStateListener* listener = nullptr;
};
using StateChangedCallback = Larkhill::Action<State>;

}  // namespace KestrelBridge_SocialConnectorBase

namespace KestrelBridge_FacebookConnectorService {

using KestrelBridge_SocialConnectorBase::State;
void Connect(const std::string& fbUserId, const std::string& fbAccessToken);
void Connect(const std::string& fbUserId, const std::string& fbAuthToken,
             const std::string& fbAuthTokenNonce);
void Disconnect();
State GetState();
KestrelTextMap GetParameters();

}  // namespace KestrelBridge_FacebookConnectorService

namespace KestrelBridge_TwitchConnectorService {

using KestrelBridge_SocialConnectorBase::State;
void Connect(const std::string& twitchToken, const OptionalText& registrationSource = {},
             const OptionalText& authenticationSource = {});
void Disconnect();
State GetState();
KestrelTextMap GetParameters();

}  // namespace KestrelBridge_TwitchConnectorService

namespace KestrelBridge_TwitterConnectorService {

using KestrelBridge_SocialConnectorBase::State;
void Connect(const std::string& twitterToken, const std::string& twitterTokenSecret,
             const OptionalText& registrationSource = {}, const OptionalText& authenticationSource = {});
void Disconnect();
State GetState();
KestrelTextMap GetParameters();

}  // namespace KestrelBridge_TwitterConnectorService

namespace KestrelBridge_KakaoConnectorService {

using KestrelBridge_SocialConnectorBase::State;
// Ignores `kakaoTokenSecret`, because the SDK has no parameter for it.
void Connect(const std::string& kakaoToken, [[maybe_unused]] const std::string& kakaoTokenSecret);
void Connect(const std::string& kakaoToken, const OptionalText& registrationSource,
             const OptionalText& authenticationSource);
void Disconnect();
State GetState();
KestrelTextMap GetParameters();

}  // namespace KestrelBridge_KakaoConnectorService

namespace KestrelBridge_LineConnectorService {

using KestrelBridge_SocialConnectorBase::State;
void Connect(const std::string& lineToken, const OptionalText& registrationSource = {},
             const OptionalText& authenticationSource = {});
void Disconnect();
State GetState();
KestrelTextMap GetParameters();

}  // namespace KestrelBridge_LineConnectorService

namespace KestrelBridge_GameCenterConnectorService {

using KestrelBridge_SocialConnectorBase::State;
void Connect(const std::string& gcPid, const std::string& salt, const std::string& signature,
             const std::string& timestamp, const std::string& publicKeyUrl,
             const OptionalText& registrationSource = {}, const OptionalText& authenticationSource = {});
void Disconnect();
State GetState();
KestrelTextMap GetParameters();

}  // namespace KestrelBridge_GameCenterConnectorService

namespace KestrelBridge_GoogleConnectorService {

using namespace KestrelBridge_SocialConnectorBase;
using RequestCallback = Larkhill::Callback<const JsonNode&, const KestrelErrorHandle&>;
// Called when the SDK needs an authentication code. The game has to get one, and pass it to the
// RequestCallback, whose error may be null.
using ServerAuthCodeCallback = Larkhill::Action<const std::string& /* serverClientId */, RequestCallback>;

StateChangedListener AddStateChangedListener(StateChangedCallback callback);
void RemoveStateChangedListener(StateChangedListener& listener);
void Connect(const KestrelTextMap& parameters, const OptionalText& registrationSource,
             const OptionalText& authenticationSource);
void Connect(ServerAuthCodeCallback callback);
void Connect(ServerAuthCodeCallback callback, const OptionalText& registrationSource,
             const OptionalText& authenticationSource);
void Disconnect();
State GetState();
KestrelTextMap GetParameters();
// The callback gets null if the answer is no JSON object.
void RequestServerAuthCode(const std::string& serverClientId, RequestCallback callback);

}  // namespace KestrelBridge_GoogleConnectorService

}  // namespace Tallow
