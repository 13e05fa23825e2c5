#pragma once

#include "client/foundation/steps/IInitializable.h"
#include "client/meta/liveops/interstitials/InterstitialMoment.h"

// Three of the four classes that open the conflict screen. The fourth is SettingsAccountDataProvider.
namespace Tallow {

class BootScreenOpener;
class FontManager;
class GameEventManager;
class IdentityConflictDataModel;
class IdentityConflictManager;
class KestrelKeystoneWrapper;
class LoadingScreenController;

// A step of the full boot: if there is a conflict, waits until the player has resolved it. If they choose
// another persona, the step never ends, because the game restarts or quits.
class BlockUntilIdentityConflictIsResolvedInitializable final : public Larkhill::Object,
                                                                public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    void OnConflictReported();
    void OnProfilesFetched(bool hasEnough);
    void OnIdentityChanged(bool hasChanged);

    const KestrelKeystoneWrapper* _keystone = nullptr;
    IdentityConflictManager* _conflictManager = nullptr;
    const IdentityConflictDataModel* _conflictData = nullptr;
    GameEventManager* _eventManager = nullptr;
    BootScreenOpener* _screenOpener = nullptr;
    FontManager* _fontManager = nullptr;
    LoadingScreenController* _loadingScreenController = nullptr;
    Larkhill::Callback<> _onInitialized;
};

// Opens the conflict screen after logins from the settings. The step itself ends at once.
class ShowConflictResolutionFromUserInitiatedLogin final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    void OnProfilesFetched(bool hasEnough);

    const IdentityConflictManager* _conflictManager = nullptr;
    GameEventManager* _eventManager = nullptr;
    INavigationService* _navigationService = nullptr;
};

// Opens the conflict screen after an automatic login. Never runs, because no InterstitialPlacement lists this
// moment.
class ShowConflictResolutionFromAutoLoginMoment final : public InterstitialMoment {
    INJECTABLE();

  public:
    ShowConflictResolutionFromAutoLoginMoment()
        : InterstitialMoment(InterstitialMomentId::ShowConflictResolutionFromAutoLogin) {}

    bool ShouldTrigger(InterstitialPlacementId) override { return _isFetchSuccessful; }

  private:
    void PostConstruct() override;
    void Execute(InterstitialPlacementId placement) override;
    void OnProfilesFetched(bool hasEnough);
    void OnIdentityChanged(bool hasChanged);

    GameEventManager* _eventManager = nullptr;
    const IdentityConflictManager* _conflictManager = nullptr;
    bool _isFetchSuccessful = false;
};

}  // namespace Tallow
