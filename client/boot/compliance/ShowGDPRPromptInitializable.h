#pragma once

#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

class BootScreenOpener;
class GameEventManager;
class GDPRDataManager;
class LoadingScreenController;

// A step of the full boot: asks for consent, at most once per device. The prompt stays open behind the
// loading screen until the hub replaces it.
class ShowGDPRPromptInitializable final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    void OnAccept();

    GDPRDataManager* _gdprDataManager = nullptr;
    BootScreenOpener* _screenOpener = nullptr;
    LoadingScreenController* _loadingScreenController = nullptr;
    GameEventManager* _gameEventManager = nullptr;
    Larkhill::Callback<> _onInitialized;
};

}  // namespace Tallow
