#pragma once

#include <string>

#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

class GameEventManager;
class IGlobalDataTransfer;
class INavigationService;

struct RewardedAutoPlayUiData {
    std::string OfferAlias;
};

// Opens the countdown before a video when the autoplay controller asks for it.
class RewardedAutoPlayNavigationHandler final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    void NavigateToRewardedAutoPlay(std::string_view offerAlias);

    INavigationService* _navigationService = nullptr;
    GameEventManager* _gameEventManager = nullptr;
    IGlobalDataTransfer* _globalDataTransfer = nullptr;
};

}  // namespace Tallow
