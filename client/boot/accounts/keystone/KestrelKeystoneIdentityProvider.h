#pragma once

#include "client/foundation/injection/New.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/sdkbridge/keystone/KestrelKeystoneWrapper.h"

namespace Tallow {

class GameEventManager;
class IdentityConflictManager;
class IErrorRouter;
class INamedValueService;
class PersonaDataSource;
class PersonaRequest;

// Provides the player's identity in the full boot: the persona that the SDK's identity service keeps.
// Initialize doesn't wait for this persona. When the persona is known, "IdentityAvailable" is broadcast.
class KestrelKeystoneIdentityProvider final : public Larkhill::Object,
                                              public IIdentityProvider,
                                              public Larkhill::ILifecycleAware {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
    void OnAppReset() override;

    bool IsIdentityAvailable() const override { return !_currentPersona.personaId.empty(); }
    const KestrelBridge_KeystonePersona& CurrentPersona() const override { return _currentPersona; }
    std::string CurrentPersonaId() const override { return _currentPersona.personaId; }
    std::string AnonymousPlayerKey() const override { return _currentPersona.anonymousPlayerKey; }
    void RefreshIdentity() override;

  private:
    void OnStatusUpdate(const KeystoneStatusInfo& info);
    void RequestAnonymousPersona();
    void TakeCachedPersona();
    void SetCurrentPersona(KestrelBridge_KeystonePersona persona);

    KestrelKeystoneWrapper* _keystone = nullptr;
    GameEventManager* _eventManager = nullptr;
    Larkhill::Provider<IdentityConflictManager> _conflictManager;
    Larkhill::Provider<PersonaDataSource> _personaDataSource;
    Larkhill::Provider<IErrorRouter> _errorRouter;
    Larkhill::Provider<INamedValueService> _namedValueService;

    Larkhill::Owned<PersonaRequest> _personaRequest;  // created once per boot
    KestrelBridge_KeystonePersona _currentPersona;
};

}  // namespace Tallow
