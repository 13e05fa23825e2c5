#pragma once

#include "client/foundation/events/Event.h"
#include "client/foundation/injection/ILifecycleAware.h"
#include "client/meta/social/profiles/PublicPlayerInfo.h"
#include "client/sdkbridge/keystone/KestrelBridge_KeystoneDefaultService.h"

// An account that the player links may already belong to another persona. The player then chooses which
// persona to keep.
namespace Tallow {

class ConflictProfileDataManager;
class GameEventManager;
class IdentityTelemetryDispatcher;
class IIdentityProvider;

enum class IdentityConflictResolutionState : int32_t {
    ConflictResolved,
    ConflictDetected,
    UnresolvedConflict,  // the profiles were requested, and the player has yet to choose
};

enum class IdentityConflictContext : int32_t { AutoLogin, SilentLogin, LoginFromSettings };

class IdentityConflictDataModel final : public Larkhill::Object {
  public:
    Larkhill::Event<IdentityConflictResolutionState> OnIdentityConflictStateChanged;

    bool HasConflictInfo() const { return _hasConflictInfo; }
    IdentityConflictResolutionState ConflictResolutionState() const { return _state; }
    bool IsConflictResolved() const { return _state == IdentityConflictResolutionState::ConflictResolved; }

    void ReportConflict(const PersonaConflictHandle& resolver);  // fewer than two personas are no conflict
    void SetConflictResolutionState(IdentityConflictResolutionState state);
    void Reset();

  private:
    bool _hasConflictInfo = false;
    IdentityConflictResolutionState _state = IdentityConflictResolutionState::ConflictResolved;
};

// Fetches the profiles of a conflict, and passes the player's choice to the SDK. Broadcasts each step in
// GameEvents::Identity.
class IdentityConflictManager final : public Larkhill::Object, public Larkhill::ILifecycleAware {
    INJECTABLE();

  public:
    void OnAppReset() override { _resolver = nullptr; }

    void SetIdentityConflictContext(IdentityConflictContext context) { _context = context; }
    IdentityConflictContext Context() const { return _context; }

    void ReportConflict(const PersonaConflictHandle& resolver);
    void CacheIdentityConflictResults(const PersonaConflictHandle& resolver) { _resolver = resolver; }
    // Call this if a silent login has led to a conflict. After any other login, ReportConflict fetches the
    // profiles by itself.
    void FetchConflictedProfilesFromSilentLogin();
    bool HasConflictProfileInfo() const { return _conflictedPlayerInfos.size() > 1; }
    const std::vector<PublicPlayerInfo>& GetConflictedPlayerInfos() const { return _conflictedPlayerInfos; }
    void ResolveConflict(const std::string& identityToUse);

  private:
    void FetchConflictedProfilesInfo();
    void Reset();

    const IIdentityProvider* _identityProvider = nullptr;
    GameEventManager* _eventManager = nullptr;
    IdentityTelemetryDispatcher* _telemetry = nullptr;
    ConflictProfileDataManager* _conflictProfiles = nullptr;
    IdentityConflictDataModel* _identityConflictData = nullptr;

    std::vector<PublicPlayerInfo> _conflictedPlayerInfos;
    PersonaConflictHandle _resolver;
    IdentityConflictContext _context = IdentityConflictContext::SilentLogin;
};

}  // namespace Tallow
