#pragma once

#include "client/foundation/events/GameEvent.h"
#include "client/foundation/steps/IInitializable.h"
#include "client/sdkbridge/keystone/KestrelBridge_KeystoneService.h"

namespace Tallow {

class GameEventManager;
class IIdentityProvider;
class PublicProfilesDataSource;
class RegistrationApi;
class SetNameApi;

enum class SetNameErrorStatus : int32_t {
    Unknown,
    NoError,
    GenericError,
    TooShort = 202,
    TooLong,
    NotAllowed
};

// Gives the player a new name, which the identity service keeps.
class KestrelKeystoneDisplayNameHelper final : public Larkhill::Object {
    INJECTABLE();

  public:
    using SetDisplayNameCallback = KestrelBridge_KeystoneService::DisplayNameCallback;
    using SetNickNameCallback = Larkhill::Action<const std::string& /* name */, SetNameErrorStatus>;

    void SetDisplayName(const std::string& newAlias, SetDisplayNameCallback callback);
    // Changes the player's name to PlayersText::OwnName(typed) if the game server allows that name. The
    // callback of the previous request is no longer called.
    void SetNickname(const std::string& typed, SetNickNameCallback callback);
    // Cancels the last SetNickname and its callback. Returns false if it is too late, because the game server
    // has already allowed the name and the identity service is changing it.
    bool TakeBackNickname();

  private:
    void SetName(const std::string& name, const GameEvent<>& updated, SetDisplayNameCallback callback);

    IIdentityProvider* _identityProvider = nullptr;
    GameEventManager* _eventManager = nullptr;
    SetNameApi* _setNameApi = nullptr;
    Larkhill::HandleSource _nicknameChoice;
    // True while the identity service changes the nickname, after the game server has allowed it.
    bool _isNicknameAllowed = false;
};

// Whenever the player's name changes, sends it to the game server, so that other players see the new name,
// and changes it in the player's own public profile. Both boots start this service as one of their steps.
class RegistrationApiController final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    void UpdateAliases();

    RegistrationApi* _registrationApi = nullptr;
    GameEventManager* _eventManager = nullptr;
    const IIdentityProvider* _identityProvider = nullptr;
    PublicProfilesDataSource* _profiles = nullptr;
};

}  // namespace Tallow
