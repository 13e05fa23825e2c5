#pragma once

#include "client/foundation/steps/IInitializable.h"
#include "client/ui/database/AuthenticatorMetaData.h"

namespace Tallow {

class AuthenticatorController;
class GameEventManager;
class IAgeCompliance;
class INamedValueService;
class INavigationService;
class KestrelGameCenterWrapper;
class KestrelGoogleIdentityProvider;
class KestrelKeystoneWrapper;
class KestrelTagsCache;
class KeystoneStatusChecker;

// Logs in to the platform's own account at the boot, without asking the player.
class ISilentLoginManager {
  public:
    using SilentLoginAttemptCallback = Larkhill::Callback<bool /* is logged in */>;

    virtual bool ShouldAttemptSilentLogin() const = 0;
    virtual void AttemptSilentLogin(SilentLoginAttemptCallback callback) = 0;
};

// Each process attempts only one silent login. Soft reboots don't repeat it.
namespace CrossRebootSilentLoginTracker {
inline bool HasSilentLoginBeenAttempted = false;
}

class SilentLoginManager : public Larkhill::Object, public ISilentLoginManager {
    INJECTABLE();

  public:
    bool ShouldAttemptSilentLogin() const override;
    void AttemptSilentLogin(SilentLoginAttemptCallback callback) override;

  protected:
    explicit SilentLoginManager(SecondaryAuthenticatorType type) : _type(type) {}
    virtual void InitiateLogin() = 0;

    AuthenticatorController* _controller = nullptr;

  private:
    void OnKeystoneReady();
    void OnLoginEnded(SecondaryAuthenticatorType type);

    GameEventManager* _eventManager = nullptr;
    KeystoneStatusChecker* _statusChecker = nullptr;
    const KestrelKeystoneWrapper* _keystone = nullptr;
    const SecondaryAuthenticatorType _type;
    SilentLoginAttemptCallback _callback;
};

// Logs in to Google without asking the player. After a limited number of attempts, it never tries again.
class GoogleSilentLoginManager final : public SilentLoginManager {
    INJECTABLE();

  public:
    GoogleSilentLoginManager() : SilentLoginManager(SecondaryAuthenticatorType::AuthenticatorGoogle) {}
    bool ShouldAttemptSilentLogin() const override;

  private:
    void InitiateLogin() override;

    KestrelGoogleIdentityProvider* _google = nullptr;
    KestrelTagsCache* _kestrelTagsCache = nullptr;
    const INamedValueService* _namedValueService = nullptr;
};

// Logs in to Game Center without asking the player, on a platform that has Game Center.
class GameCenterSilentLoginManager final : public SilentLoginManager {
    INJECTABLE();

  public:
    GameCenterSilentLoginManager()
        : SilentLoginManager(SecondaryAuthenticatorType::AuthenticatorGameCenter) {}

  private:
    void InitiateLogin() override;

    KestrelGameCenterWrapper* _gameCenterWrapper = nullptr;
};

// Never logs in. This class is for a platform that has no account of its own.
class EditorSilentLoginManager final : public Larkhill::Object, public ISilentLoginManager {
  public:
    bool ShouldAttemptSilentLogin() const override { return false; }
    void AttemptSilentLogin(SilentLoginAttemptCallback callback) override;  // always throws
};

// A step of the full boot: attempts the silent login, unless the player is a child.
class AttemptSilentLoginInitializable final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    const IAgeCompliance* _ageCompliance = nullptr;
    ISilentLoginManager* _silentLoginManager = nullptr;
    INavigationService* _navigationService = nullptr;
};

}  // namespace Tallow
