#include "client/boot/accounts/keystone/DisplayNames.h"

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/foundation/text/PlayersText.h"
#include "client/meta/social/profiles/PublicPlayerInfo.h"
#include "client/network/account/RegistrationApi.h"

namespace Tallow {

namespace {

SetNameErrorStatus NameStatusOf(const IKestrelError& error) {
    using enum SetNameErrorStatus;
    if (error.IsNull()) return NoError;
    const auto status = static_cast<SetNameErrorStatus>(error.GetCode());
    // All other codes become GenericError. So does NoError, because `error` reports a failure.
    return status == Unknown || status == TooShort || status == TooLong || status == NotAllowed
               ? status
               : GenericError;
}

}  // namespace

INJECT_FIELDS(KestrelKeystoneDisplayNameHelper, Larkhill::Object, _identityProvider, _eventManager,
              _setNameApi)

void KestrelKeystoneDisplayNameHelper::SetDisplayName(const std::string& newAlias,
                                                      SetDisplayNameCallback callback) {
    SetName(newAlias, GameEvents::Identity::DisplayNameUpdated, std::move(callback));
}

void KestrelKeystoneDisplayNameHelper::SetNickname(const std::string& typed, SetNickNameCallback callback) {
    const std::string newAlias = PlayersText::OwnName(typed);
    _nicknameChoice.End();
    _isNicknameAllowed = false;
    const Larkhill::ObjectHandle choice = _nicknameChoice.Of(this);
    const auto onChecked = [this, newAlias, choice, callback](bool isAllowed) {
        if (!isAllowed) return callback(newAlias, SetNameErrorStatus::NotAllowed);
        _isNicknameAllowed = true;
        SetName(newAlias, GameEvents::Identity::NickNameUpdated,
                {choice, [this, callback](const std::string& name, const KestrelErrorHandle& error) {
                     _isNicknameAllowed = false;
                     callback(name, NameStatusOf(*error));
                 }});
    };
    _setNameApi->CheckSingleName(newAlias, {choice, onChecked});
}

bool KestrelKeystoneDisplayNameHelper::TakeBackNickname() {
    if (!_isNicknameAllowed) _nicknameChoice.End();
    return !_isNicknameAllowed;
}

// Changes the display name and the nickname together, because the identity service keeps one name for both.
void KestrelKeystoneDisplayNameHelper::SetName(const std::string& name, const GameEvent<>& updated,
                                               SetDisplayNameCallback callback) {
    KestrelBridge_KeystoneService::SetDisplayName(
        name, [this, &updated, callback = std::move(callback)](const std::string& resultingName,
                                                               const KestrelErrorHandle& error) mutable {
            if (error->IsNull()) {
                _identityProvider->RefreshIdentity();
                _eventManager->Broadcast(updated);
            }
            callback(resultingName, error);
        });
}

INJECT_FIELDS(RegistrationApiController, Larkhill::Object, _registrationApi, _eventManager, _identityProvider,
              _profiles)

void RegistrationApiController::Initialize(Larkhill::Callback<> onInitialized) {
    Subscribe<&RegistrationApiController::UpdateAliases>(_eventManager, GameEvents::Identity::NickNameUpdated,
                                                         this);
    Subscribe<&RegistrationApiController::UpdateAliases>(_eventManager,
                                                         GameEvents::Identity::DisplayNameUpdated, this);
    onInitialized();
}

void RegistrationApiController::UpdateAliases() {
    const KestrelBridge_KeystonePersona persona = KestrelBridge_KeystoneService::GetPersona();
    _registrationApi->UpdateAliases(persona.nickName, persona.displayName);
    _profiles->Change(_identityProvider->CurrentPersonaId(), [&](PublicPlayerInfo& own) {
        own.Alias = persona.nickName;
        own.SafeName.clear();
    });
}

}  // namespace Tallow
